namespace Vexal.UI;

/// <summary>Result of the dungeon in which players protect NPCs: duration, rank and experience. Victory and defeat show the same.</summary>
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
