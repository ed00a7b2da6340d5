using Vexal.UI;

/// <summary>
/// Celebrates what has just woken or grown: a realm, a god weapon, a crest. It holds what the window shows of it, and tells the window in
/// which the skill lives when its icon sets out and when it has arrived.
/// </summary>
public static partial class ActivateShow
{
    public enum ActivateFunc { Realm, GodWeapon, Stove, SablecrestSkill }

    /// <summary>A property before and after.</summary>
    public readonly record struct PropertyCompare(int key, int beforeValue, int currentValue);

    const string Risen = "UI_JH_3", Learned = "UI_JH_6";

    public static ActivateFunc activateType { get; private set; }
    public static int fightPower { get; private set; }
    public static string titleIconKey { get; private set; } = "";
    /// <summary>The level reached, and the one before; 0 for what has only now woken.</summary>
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
        (activateType, beforeLv, currentLv, titleIconKey) = (ActivateFunc.Realm, lv - 1, lv, Risen);
        var (before, after) = (RealmConfig.Get(lv - 1), RealmConfig.Get(lv));
        Compare(before?.AddAttrType, before?.AddAttrNum, after?.AddAttrType, after?.AddAttrNum);
        Open();
    }

    public static void SablecrestSkillUnlock(int skillId)
    {
        (activateType, titleIconKey, fightPower) = (ActivateFunc.SablecrestSkill, Learned, SkillConfig.Get(skillId)?.FightPower ?? 0);
        skills.Clear();
        skills.Add(skillId);
        Open();
    }

    static void Open() { if (!WindowCenter.Instance.IsOpen<RealmPropertyUpWin>()) WindowCenter.Instance.Open<RealmPropertyUpWin>(); }

    /// <summary>What rose or is new, and how much stronger all of it makes the hero.</summary>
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

    /// <summary>The icon is about to fly; it has arrived.</summary>
    public static void PrepareSkillFly() => Signals.RaiseEach(prepareFlySkillEvent, activateType, skills.FirstOrDefault());
    public static void CompleteSkillFly() => Signals.RaiseEach(complelteFlySkillEvent, activateType);
}
