namespace Vexal.UI;

/// <summary>Countdown of the time that is left for the fight. It is hidden while drops can be picked up.</summary>
public class DungeonEndCoolDownWin : DungeonTimeWindow
{
    /// <summary>
    /// The grade window must cover this window's icon. After a reconnect it is created first and would be behind, so this window moves to its
    /// position.
    /// </summary>
    protected override void OnActived()
    {
        base.OnActived();
        if (WindowCenter.Instance.Get(nameof(DungeonGradeWin)).IfAlive() is { } grade && grade.At.Order < At.Order) At.Order = grade.At.Order;
    }

    protected override DateTime GetEndTime() =>
        IsRunning(DungeonCoolDownType.PickUpTime) ? TimeUtility.ServerNow : Model.GetCoolDownEndTime(DungeonCoolDownType.FightStart);
    protected override bool ShowsType(DungeonCoolDownType type) => type is DungeonCoolDownType.PickUpTime or DungeonCoolDownType.FightStart;
    protected override string Format(int seconds) => TimeUtility.SecondsToHMS(seconds);
}
