namespace Vexal.UI;

/// <summary>How long the fight may last. While the drops are picked up, it stands still.</summary>
public class DungeonEndCoolDownWin : DungeonTimeWindow
{
    /// <summary>The badge of the grade covers the hourglass. After a reconnect the grade's window is created first and would lie below.</summary>
    protected override void OnActived()
    {
        base.OnActived();
        if (WindowCenter.Instance.Get(nameof(DungeonGradeWin)).Live() is { } grade && grade.At.Order < At.Order) At.Order = grade.At.Order;
    }

    protected override DateTime ReadEnd() =>
        IsRunning(DungeonCoolDownType.PickUpTime) ? TimeUtility.ServerNow : Model.GetCoolDownEndTime(DungeonCoolDownType.FightStart);
    protected override bool Concerns(DungeonCoolDownType type) => type is DungeonCoolDownType.PickUpTime or DungeonCoolDownType.FightStart;
    protected override string Write(int seconds) => TimeUtility.SecondsToHMS(seconds);
}
