using Vexal.UI;

/// <summary>
/// Data for the window that celebrates a new realm, god weapon or skill. Its events let other windows show the new skill's icon flying to its
/// place.
/// </summary>
public static partial class ActivateShow
{
    public enum ActivateFunc { Realm, GodWeapon, Stove, SablecrestSkill }

    /// <summary>An attribute before and after the change.</summary>
    public readonly record struct PropertyCompare(int key, int beforeValue, int currentValue);

    const string LevelUpTitleIcon = "UI_JH_3", SkillTitleIcon = "UI_JH_6";

    public static ActivateFunc activateType { get; private set; }
    public static int fightPower { get; private set; }
    public static string titleIconKey { get; private set; } = "";
    /// <summary>The new level and the previous one. The previous level is 0 if something was just unlocked.</summary>
    public static int currentLv { get; private set; }
    public static int beforeLv { get; private set; }
    public static int godWeaponType { get; private set; }
    public static List<int> skills { get; } = [];
    public static List<PropertyCompare> propertyCompares { get; } = [];
    public static Dictionary<int, int> lastPropertyDict { get; } = [];
    public static Dictionary<int, int> currentPropertyDict { get; } = [];

    public static event Action<ActivateFunc, int>? prepareFlySkillEvent;
    public static event Action<ActivateFunc>? complelteFlySkillEvent;

    public static void RealmActivate(int lv)
    {
        activateType = ActivateFunc.Realm;
        beforeLv = lv - 1;
        currentLv = lv;
        titleIconKey = LevelUpTitleIcon;
        var (before, after) = (RealmConfig.Get(lv - 1), RealmConfig.Get(lv));
        Compare(before?.AddAttrType, before?.AddAttrNum, after?.AddAttrType, after?.AddAttrNum);
        Open();
    }

    public static void SablecrestSkillUnlock(int skillId)
    {
        (activateType, titleIconKey, fightPower) = (ActivateFunc.SablecrestSkill, SkillTitleIcon, SkillConfig.Get(skillId)?.FightPower ?? 0);
        skills.Clear();
        skills.Add(skillId);
        Open();
    }

    static void Open() { if (!WindowCenter.Instance.IsOpen<RealmPropertyUpWin>()) WindowCenter.Instance.Open<RealmPropertyUpWin>(); }

    /// <summary>Collects the attributes that are new or have risen, and the gain in fight power.</summary>
    static void Compare(int[]? oldTypes, int[]? oldValues, int[]? types, int[]? values)
    {
        propertyCompares.Clear();
        lastPropertyDict.Clear();
        currentPropertyDict.Clear();
        foreach (var (type, value) in (oldTypes ?? []).Zip(oldValues ?? [])) lastPropertyDict[type] = value;
        foreach (var (type, value) in (types ?? []).Zip(values ?? []))
        {
            bool isOld = lastPropertyDict.TryGetValue(type, out int old);
            if (!isOld || old < value) propertyCompares.Add(new(type, old, value));
            currentPropertyDict[type] = value;
        }
        fightPower = UIHelper.GetFightPower(currentPropertyDict) - UIHelper.GetFightPower(lastPropertyDict);
    }

    /// <summary>Tells other windows that the icon of the new skill starts to fly.</summary>
    public static void PrepareSkillFly() => Signals.RaiseEach(prepareFlySkillEvent, activateType, skills.FirstOrDefault());
    /// <summary>Tells other windows that the icon has arrived.</summary>
    public static void CompleteSkillFly() => Signals.RaiseEach(complelteFlySkillEvent, activateType);
}
