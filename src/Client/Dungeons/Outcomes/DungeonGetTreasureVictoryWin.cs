namespace Vexal.UI;

/// <summary>Result of a dungeon in which the hero gets a treasure (magic weapon).</summary>
public class DungeonGetTreasureVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        DrawGetExp(false);
        DrawPassTime();
    }
}
