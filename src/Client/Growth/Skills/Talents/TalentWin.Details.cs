namespace Vexal.UI;

// Details of the selected talent: current and next effect, and the conditions for the next point.
public partial class TalentWin
{
    const int Active = 1;

    UIRect m_ContainerSelectSkill, m_ContainerUnActive, m_ContainerActive, m_ContainerBetter, m_ContainerMax;
    ImageEx? m_SelectSkillIcon;
    Label? m_SelectSkillLevel, m_SelectSkillName, m_SelectSkillEffect, m_SelectNextEffect;
    Label?[] m_SelectConditions = [];

    void DisplaySelectSkill()
    {
        bool known = Model.TryGetTalent(Model.selectSkill, out var talent);
        m_ContainerSelectSkill.SetActive(known);
        DisplayConditions();
        if (talent is null) return;
        bool isMaxLevel = talent.level >= talent.maxLevel;
        m_SelectSkillIcon.SetSprite(talent.GetSkillConfig(talent.level)?.IconName ?? "");
        m_SelectSkillName.Write(talent.GetSkillConfig(talent.level)?.SkillName);
        m_SelectSkillLevel.Write(Language.Get("TalentLevel", talent.level, talent.maxLevel),
            UIHelper.GetUIColor(isMaxLevel ? TextColType.Green : TextColType.NavyBrown, true));
        m_ContainerUnActive.SetActive(talent.level == 0);
        m_ContainerActive.SetActive(talent.level > 0);
        m_ContainerBetter.SetActive(!isMaxLevel);
        m_ContainerMax.SetActive(isMaxLevel);
        if (talent.level > 0) m_SelectSkillEffect.Write(UIHelper.ReplaceNewLine(talent.GetSkillConfig(talent.level)?.Description ?? ""));
        if (!isMaxLevel) m_SelectNextEffect.Write(UIHelper.ReplaceNewLine(talent.GetSkillConfig(talent.level + 1)?.Description ?? ""));
        m_AddPointBtnText.Write(Language.Get(isMaxLevel ? "TalentHighestLevel" : "TalentLevelUp"));
    }

    void DisplayConditions()
    {
        var lines = Model.TryGetTalent(Model.selectSkill, out var talent) && talent.level < talent.maxLevel ? GetConditions(talent).ToArray() : [];
        for (int i = 0; i < m_SelectConditions.Length; i++)
        {
            m_SelectConditions[i].SetActive(i < lines.Length);
            if (i < lines.Length) m_SelectConditions[i].Write(lines[i]);
        }
        DisplayAddPointDot();
    }

    /// <summary>The button can be pressed at any time. If it looks disabled, it then says what is missing.</summary>
    void DisplayAddPointDot()
    {
        m_AddPointDot.Active = Model.SatisfyLevelUp(Model.selectSkill, out _);
        m_AddPoint.LooksDisabled = !m_AddPointDot.Active;
    }

    static string ColourByState(bool met, string text) => UIHelper.AppendColor(met ? TextColType.Green : TextColType.Red, text);
    static string ColourByState(int have, int need) => ColourByState(have >= need, $"{have}/{need}");

    static IEnumerable<string> GetConditions(TalentSkill talent)
    {
        var next = talent.GetSkillConfig(talent.level + 1);
        int series = TalentHelper.RequireTalentSeries(next), points = TalentHelper.RequireTalentSeriesPoint(next);
        int property = TalentHelper.RequireProperty(next), value = TalentHelper.RequirePropertyValue(next);
        if (points > 0 && talent.GetTalentConfig(talent.level) is { } row)
        {
            int spent = Model.GetSeriesPoint(row.type, series);
            var text = Language.Get("TalentSeriesPoints", Language.Get($"TalentSeries_{series}"), points);
            yield return Language.Get("TalentSeriesCondition") + ColourByState(spent >= points, spent < points ? $"{text} ({spent}/{points})" : text);
        }
        if (property > 0)
            yield return Language.Get("TalentPropertyCondition", PlayerPropertyConfig.Get(property)?.Name ?? "")
                + ColourByState(UIHelper.GetPropertyValue(property), value);
        if (next is not { LearnSkillReq: > 0 and var requiredSkill } || SkillConfig.Get(requiredSkill) is not { } requiredRow) yield break;
        if (requiredRow.FuncType == Active)
            yield return Language.Get("TalentPreTreasureSkillCondition")
                + ColourByState(TalentModel.HasLearned(requiredSkill), $"{requiredRow.SkillName}（{SkillSource.GetSourceName(requiredSkill)}）");
        else if (Model.TryGetTalent(requiredSkill, out var requiredTalent))
            yield return Language.Get("TalentPreSkillCondition")
                + ColourByState(requiredTalent.level >= next.LearnSkillLV, $"{requiredRow.SkillName} {requiredTalent.level}/{next.LearnSkillLV}");
    }
}
