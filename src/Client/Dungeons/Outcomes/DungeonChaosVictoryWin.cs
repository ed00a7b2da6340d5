namespace Vexal.UI;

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
