namespace Vexal.UI;

/// <summary>The night of the guards is over: how long it was, and what each has done for it.</summary>
public abstract class DungeonGuardSkyEndWin : DungeonVictoryWin
{
    TreeObject m_ContainerDamageRank, m_ContainerScoreExp;
    Label m_Rank, m_ScoreText;

    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        DrawPassTime();
        DrawPassGrade();
        DrawGetExp(true);
        DrawRank();
        DrawScoreExp();
    }

    void DrawRank()
    {
        m_ContainerDamageRank.Active = true;
        m_Rank.Text = Result.rank == 0 ? Language.Get("FamilyMatchUnBeOnList") : Language.Get("GuardSkyRank", Result.rank);
    }

    void DrawScoreExp()
    {
        m_ContainerScoreExp.Active = true;
        m_ScoreText.Text = UIHelper.ReplaceLargeNum(Result.totalScoreExp);
    }
}

public class DungeonGuardSkySettleWin : DungeonGuardSkyEndWin;

public class DungeonGuardSkyDefeatWin : DungeonGuardSkyEndWin;
