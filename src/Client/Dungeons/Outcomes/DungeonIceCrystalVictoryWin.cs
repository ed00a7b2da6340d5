namespace Vexal.UI;

/// <summary>The ice vein's result only shows the time and the items.</summary>
public class DungeonIceCrystalVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DrawItemRewards();
    }
}
