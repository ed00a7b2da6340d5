namespace Vexal.UI;

/// <summary>Countdown of the time in which drops can be picked up.</summary>
public class DungeonPickUpItemCoolDownWin : DungeonTimeWindow
{
    protected override DateTime GetEndTime() => Model.GetCoolDownEndTime(DungeonCoolDownType.PickUpTime);
    protected override bool ShowsType(DungeonCoolDownType type) => type == DungeonCoolDownType.PickUpTime;
    protected override string Format(int seconds) => seconds.ToString();
}
