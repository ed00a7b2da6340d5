namespace Vexal.UI;

/// <summary>Result of a dungeon without money and kill statistics: time, experience, grade, items and assist coins.</summary>
public class DungeonChaosVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DrawGetExp(false);
        DrawPassGrade();
        DrawItemRewards();
        DrawGetXianYuanCoins();
    }
}
