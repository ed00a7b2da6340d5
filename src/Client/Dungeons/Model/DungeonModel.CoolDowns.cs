using Vexal.UI;

// Waiting times between two entries, and the countdowns during a dungeon.
public partial class DungeonModel
{
    readonly Dictionary<DungeonCoolDownType, DateTime> dungeonCoolDowns = [];

    /// <summary>Raised when a countdown in a dungeon has begun or ended.</summary>
    public event Action<DungeonCoolDownType>? dungeonCoolDownEvent;
    /// <summary>Raised when the countdown before a fight is over.</summary>
    public event Action? dungeonBeginCoolDownEndEvent;
    /// <summary>Raised when the server has sent the last entries, from which the waiting times are counted.</summary>
    public event Action? dungeonEnterCoolDownUpdate;

    public DungeonEnterCoolDown? GetEnterCoolDown(int dataMapId) => dungeonEnterDict.GetValueOrDefault(dataMapId);
    [PublicApi] public bool ContainsDungeonEnter(int dataMapId) => dungeonEnterDict.ContainsKey(dataMapId);

    public bool IsEnterCountDown(int dataMapId) => GetEnterCoolDown(dataMapId) is { } coolDown
        && (coolDown.level == 0 || Data.baseData.LV < coolDown.level) && coolDown.endCoolDownTime > TimeUtility.ServerNow;

    public DateTime GetCoolDownEndTime(DungeonCoolDownType type) => dungeonCoolDowns.GetValueOrDefault(type, TimeUtility.OriginalTime);

    public void UpdateEnterCoolDown(HA703_tagMCFBEnterTickList.tagMCFBEnterTick[] ticks)
    {
        foreach (var tick in ticks) GetEnterCoolDown((int)tick.MapID)?.SetEnterTime(tick.LastEnterTick);
        Signals.RaiseEach(dungeonEnterCoolDownUpdate);
    }

    public void UpdateCoolDown(int type, uint milliseconds) => UpdateCoolDown((DungeonCoolDownType)type, (int)milliseconds);

    public void UpdateCoolDown(DungeonCoolDownType type, int milliseconds)
    {
        var end = dungeonCoolDowns[type] = TimeUtility.ServerNow.AddMilliseconds(milliseconds);
        Signals.RaiseEach(dungeonCoolDownEvent, type);
        if (milliseconds != 0) UpdateFightStage(type);
        if (type == DungeonCoolDownType.WaitStart) Clock.AlarmAfter((end - TimeUtility.ServerNow).TotalSeconds, OnBeginCoolDownEnd);
    }

    /// <summary>Countdowns last as long as before when the server's clock was set.</summary>
    void MoveCountdowns(TimeSpan jump)
    {
        foreach (var (type, end) in dungeonCoolDowns.ToArray())
        {
            dungeonCoolDowns[type] = end + jump;
            if (end + jump > TimeUtility.ServerNow) Signals.RaiseEach(dungeonCoolDownEvent, type);
        }
    }

    /// <summary>Called when the hero stays in the dungeon for the next fight.</summary>
    internal void EndCountdowns()
    {
        UpdateCoolDown(DungeonCoolDownType.LeaveMap, 0);
        UpdateCoolDown(DungeonCoolDownType.FightStart, 0);
    }

    void UpdateFightStage(DungeonCoolDownType type)
    {
        dungeonFightStage = type switch
        {
            DungeonCoolDownType.LeaveMap => DungeonFightStage.ExitPrepare,
            DungeonCoolDownType.WaitStart or DungeonCoolDownType.WaitPlayer or DungeonCoolDownType.PlayerLeave => DungeonFightStage.Prepare,
            DungeonCoolDownType.FightStart => DungeonFightStage.Normal,
            DungeonCoolDownType.ElderGodAreaDeadTime => DungeonFightStage.ElderGodAreaNearDead,
            DungeonCoolDownType.PickUpTime => DungeonFightStage.PickUp,
            _ => dungeonFightStage,
        };
        if (type == DungeonCoolDownType.WaitPlayer) OpenIfClosed("CrossServerOneVsOneWaitPlayerCoolDownWin");
        if (type == DungeonCoolDownType.PlayerLeave) OpenIfClosed("CrossServerOneVsOnePlayerLeaveCoolDownWin");
    }

    void OnBeginCoolDownEnd() { if (MapUtility.IsDungeon(Data.baseData.MapID)) Signals.RaiseEach(dungeonBeginCoolDownEndEvent); }

    static void OpenIfClosed(string window) { if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window); }
}
