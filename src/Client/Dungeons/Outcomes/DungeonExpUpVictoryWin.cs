namespace Vexal.UI;

/// <summary>Result of a dungeon that mainly gives experience. A better grade gives more of it.</summary>
public class DungeonExpUpVictoryWin : DungeonVictoryWin
{
    TreeObject m_ContainerLevelUp;
    Label m_BeforeLv, m_CurrentLv, m_GradePer, m_GradeExp;
    Picture m_GradeImg;

    /// <summary>Animation for a new best time.</summary>
    ScaleTween? m_NewRecordTween => m_Record.Get<ScaleTween>();
    /// <summary>Animation for the grade.</summary>
    ScaleTween? m_ShockTween => m_GradeImg.Get<ScaleTween>();

    protected override void Display()
    {
        m_ShockTween?.SetEndState();
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DrawGetExp(false);
        DrawNewRecord();
        DisplayLevelUp();
        DisplayGrade();
    }

    protected override void DrawNewRecord()
    {
        base.DrawNewRecord();
        m_Record.Text = Language.Get("Dungeon_NewRecord", Result.upPer);
        if (Result.upPer >= 1) m_NewRecordTween?.Play(() =>
        {
            m_ShockTween?.SetStartState();
            m_ShockTween?.Play();
        });
    }

    void DisplayLevelUp()
    {
        int level = PlayerDatas.Instance.baseData.LV;
        m_ContainerLevelUp.Active = Result.enterLV < level;
        (m_BeforeLv.Text, m_CurrentLv.Text) = (Result.enterLV.ToString(), level.ToString());
    }

    void DisplayGrade()
    {
        int grade = Result.grade;
        m_GradeBottom.Active = UIHelper.GetStar(grade) is { Length: > 0 };
        if (m_GradeBottom.Active) m_GradeImg.SetSprite("Remark_" + UIHelper.GetStar(grade));
        m_GradePer.SetActive(Result.totalGradeExp > 0);
        m_GradeExp.SetActive(Result.totalGradeExp > 0);
        if (Model.GetRewardRateWithGrade(MapIds.FairyLand, grade, out int rate)) m_GradePer.Text = Language.Get("ExpFBGradePer", rate);
        m_GradeExp.Text = UIHelper.ReplaceLargeNum(Result.totalGradeExp);
    }
}
