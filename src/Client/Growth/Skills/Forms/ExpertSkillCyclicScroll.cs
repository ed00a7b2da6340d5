using System.Collections;

namespace Vexal.UI;

/// <summary>The levels of an expert skill in a vertical list. It scrolls to the level that was activated last.</summary>
public class ExpertSkillCyclicScroll : Component
{
    const float MaxScrollError = 0.01f, FirstSpeed = 10;
    const double CloseDelaySeconds = 1.5;

    ScrollArea m_Scroller;
    Routine? m_CacheRoutine;
    UIRect m_Content;
    List<ExpertSkillConditionCell> m_ConditionCells = [];
    float m_Elasticity = 0.1f, speed, targetNormalizedY;
    bool autoLerp;
    int tempHeight;

    static TreasureSkillModel Model => TreasureSkillModel.Instance;

    public void Display(int skillId, int maxLevel)
    {
        CreateElements(maxLevel);
        for (int i = 0; i < m_ConditionCells.Count; i++)
        {
            m_ConditionCells[i].SetActive(i < maxLevel);
            if (i < maxLevel) m_ConditionCells[i].Display(skillId, i + 1);
        }
        ScrollToTop();
    }

    /// <summary>Scrolls to a level after the wait. A newer call replaces the previous one.</summary>
    public void ScrollToLevel(int level, Wait? wait = null)
    {
        StopRoutine(m_CacheRoutine);
        m_CacheRoutine = StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return wait;
            MoveToCenter(level);
        }
    }

    void ScrollToTop()
    {
        if (m_Scroller.IfAlive() is not { } view) return;
        (tempHeight, view.VerticalPosition, autoLerp) = ((int)(m_Content.IfAlive()?.Height ?? 0), 1, false);
    }

    void CreateElements(int count)
    {
        if (m_ConditionCells.Count == 0 || m_Content.IfAlive() is not { } content) return;
        while (m_ConditionCells.Count < count)
        {
            var copy = m_ConditionCells[0].Owner.Copy(content.At);
            copy.At.SetParentEx(content.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            m_ConditionCells.Add(copy.Get<ExpertSkillConditionCell>()!);
        }
    }

    /// <summary>Scrolls until the given number of levels lies above the upper third of the view.</summary>
    public void MoveToCenter(int index)
    {
        if (m_Scroller.IfAlive() is not { } view || m_Content.IfAlive() is not { } content) return;
        float before = m_ConditionCells.Take(index).Sum(static cell => cell.Get<UIRect>()!.Height);
        float viewHeight = (view.View.IfAlive() ?? view.Get<UIRect>()!).Height, scrollLength = content.Height - viewHeight;
        (targetNormalizedY, speed, autoLerp) =
            (scrollLength <= 0 ? 1 : Math.Clamp(1 - (before - viewHeight / 3) / scrollLength, 0, 1), FirstSpeed, true);
    }

    protected override void OnLateStep()
    {
        if (m_Content.IfAlive() is { } content && (int)content.Height != tempHeight) ScrollToTop();
        if (autoLerp && m_Scroller.IfAlive() is { } view)
        {
            autoLerp = MathF.Abs(view.VerticalPosition - targetNormalizedY) > MaxScrollError;
            if (autoLerp) view.VerticalPosition = Smoothing.Damp(view.VerticalPosition, targetNormalizedY, ref speed, m_Elasticity, Clocks.Step);
        }
        if (Model.CloseExpertSkillSelectWinTime == 0 || Clocks.ExactReal - Model.CloseExpertSkillSelectWinTime <= CloseDelaySeconds) return;
        WindowCenter.Instance.Close<ExpertSkillSelectWin>();
        Model.CloseExpertSkillSelectWinTime = 0;
    }

    public void Dispose()
    {
        StopRoutine(m_CacheRoutine);
        foreach (var cell in m_ConditionCells) cell.Dispose();
    }
}

/// <summary>One level of an expert skill with its effect and the reiki root points that it needs.</summary>
public class ExpertSkillConditionCell : Component
{
    Label m_Condition, m_Description;
    Picture m_Line;
    UIEffect m_Effect;
    int skillId, level;

    static TreasureSkillModel Model => TreasureSkillModel.Instance;

    public void Display(int skill, int shownLevel)
    {
        (skillId, level) = (skill, shownLevel);
        Dispose();
        Model.expertActiveRefresh += ExpertActiveRefresh;
        if (SkillConfig.Get(skill + shownLevel - 1) is not { } row) return;
        Model.TryGetExpertActiveLevel(skill, out int activeLevel);
        bool learned = Model.ContainsSkill(skill, out int owner) && Model.TryGetSkill(owner, out var main) && main.level > 0;
        int root = TalentHelper.RequireProperty(row), need = TalentHelper.RequirePropertyValue(row);
        bool ready = learned && UIHelper.GetPropertyValue(root) >= need, active = activeLevel >= shownLevel;
        string points = UIHelper.AppendColor(ready ? TextColType.DarkGreen : TextColType.Red, $"{UIHelper.GetPropertyValue(root)}");
        string condition =
            Language.Get("ExpertForm_Needs", SkillExpertBehaviour.GetLevelName(shownLevel), PlayerPropertyConfig.Get(root)?.Name, points, need);
        if (!active && ready) condition += UIHelper.AppendColor(TextColType.DarkGreen, Language.Get("SkillTip1"));
        bool inOwnWindow = WindowCenter.Instance.IsOpen<ExpertSkillSelectWin>();
        var (conditionColour, textColour) = inOwnWindow ? (UIHelper.s_Gold, UIHelper.s_LightYellow) : (UIHelper.s_BrightDanLV4, UIHelper.s_NavyBrown);
        m_Condition.Write(condition, active ? conditionColour : UIHelper.s_BrightWhiteColor);
        m_Description.Write(UIHelper.ReplaceNewLine(row.Description), active ? textColour : UIHelper.s_BrightWhiteColor);
        m_Line.SetActive(shownLevel < row.SkillMaxLV);
    }

    public void Dispose() => Model.expertActiveRefresh -= ExpertActiveRefresh;

    void ExpertActiveRefresh(int id)
    {
        if (id != skillId) return;
        if (Model.TryGetExpertActiveLevel(id, out int activeLevel) && activeLevel == level) m_Effect.IfAlive()?.Play();
        Display(skillId, level);
    }
}
