namespace Vexal.UI;

// The ultimate skill (XP skill) of the hero's job, and the skills for auto-play.
public partial class SkillModel
{
    const string EmptyCell = "***";

    /// <summary>Implemented by the script that manages the skills for auto-play.</summary>
    public interface ISkillMatch
    {
        List<int>? GetSkills();
        event Action onSkillMatchPageUpdate;
    }

    static ISkillMatch? MatchScript => LuaUtility.Global.Get<ISkillMatch>("SkillMatchModel");

    /// <summary>Skills for auto-play in their order of use. Null means that all learned skills are used.</summary>
    public List<int>? GetSkillMatchs() => MatchScript?.GetSkills();
    void RaiseMatchUpdate() => Signals.RaiseEach(onSkillMatchPageUpdate);

    /// <summary>Whether the player should check the auto-play skills, because the reiki roots have changed. Saved on the device.</summary>
    public bool skillMatchRedpointable
    {
        get => LocalSave.GetBool(MatchKey);
        set
        {
            LocalSave.SetBool(MatchKey, value);
            UpdateSkillMatchRedpoint();
        }
    }

    static string MatchKey => $"SkillMatchRedpointable_{Hero.PlayerID}";
    public void UpdateSkillMatchRedpoint() => skillMatchRedpoint.IsOn = skillMatchRedpointable;

    public int GetXpSkillID()
    {
        int skill = xpSkillsDic.GetValueOrDefault(Hero.Job);
        return TreasureSkills.TryGetSkill(skill, out var treasureSkill) ? treasureSkill.GetSkillConfig(treasureSkill.level)?.SkillID ?? skill : skill;
    }

    public bool IsXpSkill(int skillId) =>
        SkillConfig.Get(skillId) is { } row && xpSkillsDic.TryGetValue(Hero.Job, out int kind) && row.SkillTypeID == kind;

    /// <summary>Read from the hero each time, because another hero has a different skill.</summary>
    public Skill? xpSkill => PlayerDatas.Instance.hero?.SkillMgr.Get(GetXpSkillID());

    public bool AutoUseXp() => QuickSetting.Instance.GetQuickSettingBool(QuickSetting.QuickSettingType.AutoUseXp, 0, true);

    public void SetAutoUseXp(bool auto)
    {
        if (auto == AutoUseXp()) return;
        QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.AutoUseXp, auto, 0);
        QuickSetting.Instance.SendPackage();
        Signals.RaiseEach(OnAutoUseXpEvent);
    }

    /// <summary>The ultimate skill has its own button, so it is removed from the skill bar and the skills behind it move up.</summary>
    [PublicApi] public void VerifyQuickSkillExistXp()
    {
        var (found, last) = (false, -1);
        foreach (var (pos, skill) in Learned.GetQuickSkills())
        {
            if (skill is null) continue;
            if (IsXpSkill(skill.id))
            {
                found = true;
                SetQuickSetting(pos, EmptyCell);
                continue;
            }
            last = pos;
            if (!found) continue;
            SetQuickSetting(pos - 1, QuickSetting.Instance.GetQuickSetting(QuickSetting.QuickSettingType.Skill, pos));
            SetQuickSetting(pos, EmptyCell);
        }
        if (!found) return;
        int free = GetActSkills().Find(id => Learned.GetSKillById(id) is not null && !IsXpSkill(id) && Learned.ContainsQuickSkill(id) < 0);
        if (last == QUICK_SKILL_COUNT - 1 && free > 0) SetQuickSetting(last, MathUtils.Convert10To64(free));
        QuickSetting.Instance.SendPackage();
        Learned.SetQuickSkills();
    }

    static void SetQuickSetting(int pos, string cell) => QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.Skill, cell, pos);
}
