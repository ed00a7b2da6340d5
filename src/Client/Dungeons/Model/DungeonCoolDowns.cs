/// <summary>State of the fight in the current dungeon.</summary>
public enum DungeonFightStage { None, Prepare, Normal, PickUp, ExitPrepare, ElderGodAreaNearDead }

/// <summary>The countdowns that the server sends for a dungeon.</summary>
public enum DungeonCoolDownType
{
    LeaveMap, WaitStart, FightStart, FlagTake, NextRound,
    FBAddTime = 6, ElderGodAreaDeadTime, PickUpTime, WaitPlayer, PlayerLeave,
}

/// <summary>Waiting time of a dungeon after each entry.</summary>
public class DungeonEnterCoolDown
{
    public int mapId;
    /// <summary>In seconds.</summary>
    public int duration;
    /// <summary>Price for ending the waiting time at once, in diamonds.</summary>
    public int clearCoolDownCost;
    /// <summary>From this level on there is no waiting time; 0 if every level has to wait.</summary>
    public int level;
    public DateTime endCoolDownTime;

    public void SetEnterTime(uint tick) => endCoolDownTime = TimeUtility.GetTime(tick).AddSeconds(duration);
    public int suplursSeconds => Math.Max(0, (int)(endCoolDownTime - TimeUtility.ServerNow).TotalSeconds);
}
