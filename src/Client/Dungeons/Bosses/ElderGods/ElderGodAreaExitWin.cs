namespace Vexal.UI;

/// <summary>Result window after the hero has been expelled from the elder god area.</summary>
public class ElderGodAreaExitWin : DungeonEndWin
{
    protected override int EndedMap => MapIds.ElderGods;
    protected override void Display() => m_ContainerPoivt.Active = true;
}
