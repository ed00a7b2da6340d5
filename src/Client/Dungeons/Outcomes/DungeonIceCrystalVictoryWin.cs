namespace Vexal.UI;

/// <summary>The vein pays in things.</summary>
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
