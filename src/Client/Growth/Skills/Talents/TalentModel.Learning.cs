namespace Vexal.UI;

// Conditions for spending a point on a talent.
public partial class TalentModel
{
    const int Active = 1;
    enum LevelUpError { None, MaxLevel, Points, SeriesPoints, Talent, Property, Treasure }

    public bool SatisfyLevelUp(int talentId, out int error)
    {
        error = TryGetTalent(talentId, out var talent) ? (int)CheckLevelUp(talent) : 0;
        return error == 0;
    }

    LevelUpError CheckLevelUp(TalentSkill talent)
    {
        if (talent.level >= talent.maxLevel) return LevelUpError.MaxLevel;
        if (talentPoint < 1) return LevelUpError.Points;
        var next = talent.GetSkillConfig(talent.level + 1);
        int points = TalentHelper.RequireTalentSeriesPoint(next), property = TalentHelper.RequireProperty(next);
        int kind = talent.GetTalentConfig(talent.level)?.type ?? 0;
        if (points > 0 && GetSeriesPoint(kind, TalentHelper.RequireTalentSeries(next)) < points) return LevelUpError.SeriesPoints;
        if (next is { LearnSkillReq: > 0 and var requiredSkill })
        {
            if (SkillConfig.Get(requiredSkill) is { FuncType: Active }) { if (!HasLearned(requiredSkill)) return LevelUpError.Treasure; }
            else if (TryGetTalent(requiredSkill, out var requiredTalent) && requiredTalent.level < next.LearnSkillLV) return LevelUpError.Talent;
        }
        return property > 0 && UIHelper.GetPropertyValue(property) < TalentHelper.RequirePropertyValue(next) ? LevelUpError.Property
            : LevelUpError.None;
    }

    /// <summary>Returns whether the hero has learned the skill at this level or a higher one.</summary>
    internal static bool HasLearned(int skill) =>
        SkillConfig.Get(skill) is { } row && PlayerDatas.Instance.skill.GetSkillBySkillTypeID(row.SkillTypeID) is { } learned && learned.id >= skill;

    public void ProcessLevelUpError(int talentId, int error)
    {
        var notice = (LevelUpError)error switch
        {
            LevelUpError.MaxLevel => "TalentHighestLevel",
            LevelUpError.Points => "LackTalentPoint",
            LevelUpError.SeriesPoints => "LackTalentSeriesPoint",
            LevelUpError.Talent => "PreTalentLevelLimit",
            LevelUpError.Property => "TalentRequirePropertyLimit",
            _ => null,
        };
        if (notice is not null) SysNotifyMgr.Instance.ShowTip(notice);
        else if ((LevelUpError)error == LevelUpError.Treasure && TryGetTalent(talentId, out var talent)
            && talent.GetSkillConfig(talent.level + 1) is { } next)
            SysNotifyMgr.Instance.ShowTip("PreTreasureSkillLimit", SkillSource.GetSourceName(next.LearnSkillReq));
    }

    /// <summary>Lit if the player can spend a point on a talent of the hero's own job.</summary>
    void UpdateRedpoint()
    {
        bool canSpendPoint = FuncOpen.Instance.IsFuncOpen(Function) && talentPoint > 0 && talentTreeDict.TryGetValue(1 << Job, out var tree)
            && tree.talentSeriesDict.Values.Any(seriesList =>
            seriesList.Exists(series => series.talentSkills.Exists(id => SatisfyLevelUp(id, out _))));
        talentRedpoint.IsOn = canSpendPoint;
    }

    void OnFuncStateChange(int id) { if (id == Function) UpdateRedpoint(); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.CDBPlayerRefresh_TalentPoint) Signals.RaiseEach(talentPointUpdate);
        else if (type is not (PlayerDataType.STR or PlayerDataType.PNE or PlayerDataType.PHY or PlayerDataType.CON)
            and not (>= PlayerDataType.CDBPlayerRefresh_Mater and <= PlayerDataType.CDBPlayerRefresh_Earth)) return;
        UpdateRedpoint();
    }
}
