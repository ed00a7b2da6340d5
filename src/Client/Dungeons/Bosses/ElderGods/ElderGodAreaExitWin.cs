namespace Vexal.UI;

/// <summary>Somebody has woken, and the hero's visit is over.</summary>
public class ElderGodAreaExitWin : DungeonEndWin
{
    protected override int EndedMap => MapIds.ElderGods;
    protected override void Display() => m_ContainerPoivt.Active = true;
}
