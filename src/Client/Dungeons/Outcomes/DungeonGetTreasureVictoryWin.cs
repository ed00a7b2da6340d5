namespace Vexal.UI;

/// <summary>A treasure has come as far as it can.</summary>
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
