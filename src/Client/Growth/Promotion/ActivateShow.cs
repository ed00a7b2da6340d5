using Vexal.UI;

/// <summary>What the window shows that celebrates a step: what was before, what is now, and the skills that came with it.</summary>
public static class ActivateShow
{
    public enum ActivateFunc { Realm, GodWeapon, Stove, SablecrestSkill }
    public readonly record struct PropertyCompare(int key, int beforeValue, int currentValue);

    const string StepTitle = "UI_JH_3", SkillTitle = "UI_JH_6", WeaponTitle = "UI_JH_12", Celebration = "RealmPropertyUpWin";

    public static ActivateFunc activateType { get; private set; }
    public static int fightPower { get; private set; }
    public static string titleIconKey { get; private set; } = "";
    public static int currentLv { get; private set; }
    /// <summary>0 for something that has only now come to life.</summary>
    public static int beforeLv { get; private set; }
    public static int godWeaponType { get; private set; }
    public static int godWeaponStage { get; set; }
    public static int treasureSoulId { get; set; }
    public static readonly List<int> skills = [];
    public static readonly List<PropertyCompare> propertyCompares = [];
    public static readonly Dictionary<int, int> lastPropertyDict = [], currentPropertyDict = [];

    /// <summary>A skill flies to its place in the list, and arrives.</summary>
    public static event Action<ActivateFunc, int>? prepareFlySkillEvent;
    public static event Action<ActivateFunc>? complelteFlySkillEvent;

    static void Compare((int[] types, int[] values)? before, (int[] types, int[] values)? after)
    {
        propertyCompares.Clear();
        lastPropertyDict.Clear();
        currentPropertyDict.Clear();
        if (before is { } old) foreach (var (type, value) in old.types.Zip(old.values)) lastPropertyDict[type] = value;
        if (after is { } now)
            foreach (var (type, value) in now.types.Zip(now.values))
            {
                currentPropertyDict[type] = value;
                if (!lastPropertyDict.TryGetValue(type, out int was) || was < value) propertyCompares.Add(new(type, was, value));
            }
        fightPower = UIHelper.GetFightPower(currentPropertyDict) - UIHelper.GetFightPower(lastPropertyDict);
    }

    static void Show()
    {
        if (UILoader.HasWindow(Celebration))
        {
            if (!WindowCenter.Instance.IsOpen(Celebration)) WindowCenter.Instance.Open(Celebration);
            return;
        }
        // Until there is more to see, a skill is there at once.
        PrepareSkillFly();
        CompleteSkillFly();
    }

    public static void RealmActivate(int lv)
    {
        (activateType, beforeLv, currentLv, titleIconKey) = (ActivateFunc.Realm, lv - 1, lv, StepTitle);
        Compare(Of(lv - 1), Of(lv));
        Show();

        static (int[], int[])? Of(int realm) => RealmConfig.Get(realm) is { } row ? (row.AddAttrType, row.AddAttrNum) : null;
    }

    public static void GodWeaponActivate(int type, int lv, int beforeLv)
    {
        var weapons = ModelCenter.Instance.GetModel<MagicianModel>();
        (activateType, godWeaponType, currentLv, ActivateShow.beforeLv) = (ActivateFunc.GodWeapon, type, lv, beforeLv);
        skills.Clear();
        if (beforeLv == 0 && weapons.TryGetGodWeaponSkills(type, out var all)) skills.AddRange(all.Values);
        else if (weapons.TryGetUnlockSkill(type, beforeLv, lv, out int learned)) skills.Add(learned);
        Compare(Of(beforeLv), Of(lv));
        if (beforeLv > 0) fightPower += skills.Sum(static skill => SkillConfig.Get(skill)?.FightPower ?? 0);
        else if (weapons.TryGetExteriorPower(type, out int look)) fightPower += look;
        titleIconKey = beforeLv > 0 ? SkillTitle : WeaponTitle;
        Show();

        (int[], int[])? Of(int level) => GodWeaponConfig.GetConfig(type, level) is { } row ? (row.AttrType, row.AttrNum) : null;
    }

    public static void SablecrestSkillUnlock(int skillId)
    {
        (activateType, titleIconKey, fightPower) = (ActivateFunc.SablecrestSkill, SkillTitle, SkillConfig.Get(skillId)?.FightPower ?? 0);
        skills.Clear();
        skills.Add(skillId);
        Show();
    }

    public static void PrepareSkillFly() => Signals.RaiseEach(prepareFlySkillEvent, activateType, skills.FirstOrDefault());
    public static void CompleteSkillFly() => Signals.RaiseEach(complelteFlySkillEvent, activateType);
}
