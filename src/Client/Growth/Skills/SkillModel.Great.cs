namespace Vexal.UI;

// The great skill of the job, and what the hero does by himself.
public partial class SkillModel
{
    const string EmptyCell = "***";

    /// <summary>What a script answers for when it keeps the skills that the hero uses by himself.</summary>
    public interface ISkillMatch
    {
        List<int>? GetSkills();
        event Action onSkillMatchPageUpdate;
    }

    static ISkillMatch? Match => LuaUtility.Global.Get<ISkillMatch>("SkillMatchModel");

    /// <summary>In the order in which he uses them; none: whatever he has.</summary>
    public List<int>? GetSkillMatchs() => Match?.GetSkills();
    void RaiseMatchUpdate() => Signals.RaiseEach(onSkillMatchPageUpdate);

    /// <summary>The roots have been given anew: the player should look which skills he uses.</summary>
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
    public void UpdateSkillMatchRedpoint() => skillMatchRedpoint.Lit = skillMatchRedpointable;

    public int GetXpSkillID()
    {
        int skill = xpSkillsDic.GetValueOrDefault(Hero.Job);
        return Treasures.TryGetSkill(skill, out var raised) ? raised.GetSkillConfig(raised.level)?.SkillID ?? skill : skill;
    }

    public bool IsXpSkill(int skillId) =>
        SkillConfig.Get(skillId) is { } row && xpSkillsDic.TryGetValue(Hero.Job, out int kind) && row.SkillTypeID == kind;

    /// <summary>Asked anew each time: the next hero has another one.</summary>
    public Skill? xpSkill => PlayerDatas.Instance.hero?.SkillMgr.Get(GetXpSkillID());

    public bool AutoUseXp() => QuickSetting.Instance.GetQuickSettingBool(QuickSetting.QuickSettingType.AutoUseXp, 0, true);

    public void SetAutoUseXp(bool auto)
    {
        if (auto == AutoUseXp()) return;
        QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.AutoUseXp, auto, 0);
        QuickSetting.Instance.SendPackage();
        Signals.RaiseEach(OnAutoUseXpEvent);
    }

    /// <summary>The great skill has a button of its own: what stands behind it on the bar moves up.</summary>
    [Spare] public void VerifyQuickSkillExistXp()
    {
        var (found, last) = (false, -1);
        foreach (var (pos, skill) in Learned.GetQuickSkills())
        {
            if (skill is null) continue;
            if (IsXpSkill(skill.id))
            {
                found = true;
                Lay(pos, EmptyCell);
                continue;
            }
            last = pos;
            if (!found) continue;
            Lay(pos - 1, QuickSetting.Instance.GetQuickSetting(QuickSetting.QuickSettingType.Skill, pos));
            Lay(pos, EmptyCell);
        }
        if (!found) return;
        int free = GetActSkills().Find(id => Learned.GetSKillById(id) is not null && !IsXpSkill(id) && Learned.ContainsQuickSkill(id) < 0);
        if (last == QUICK_SKILL_COUNT - 1 && free > 0) Lay(last, MathUtils.Convert10To64(free));
        QuickSetting.Instance.SendPackage();
        Learned.SetQuickSkills();
    }

    static void Lay(int pos, string cell) => QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.Skill, cell, pos);
}
