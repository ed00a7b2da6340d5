namespace Vexal.UI;

/// <summary>Countdown until the dungeon fight starts.</summary>
public class DungeonBeginCoolDownWin : DungeonTimeWindow
{
    protected override DateTime GetEndTime() => Model.GetCoolDownEndTime(DungeonCoolDownType.WaitStart);
    protected override bool ShowsType(DungeonCoolDownType type) => type == DungeonCoolDownType.WaitStart;
    protected override string Format(int seconds) => seconds.ToString();
}
