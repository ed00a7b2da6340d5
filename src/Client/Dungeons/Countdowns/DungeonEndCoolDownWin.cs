namespace Vexal.UI;

/// <summary>How long the fight may last. While the drops are picked up, it stands still.</summary>
public class DungeonEndCoolDownWin : DungeonTimeWindow
{
    protected override DateTime ReadEnd() =>
        IsRunning(DungeonCoolDownType.PickUpTime) ? TimeUtility.ServerNow : Model.GetCoolDownEndTime(DungeonCoolDownType.FightStart);
    protected override bool Concerns(DungeonCoolDownType type) => type is DungeonCoolDownType.PickUpTime or DungeonCoolDownType.FightStart;
    protected override string Write(int seconds) => TimeUtility.SecondsToHMS(seconds);
}
