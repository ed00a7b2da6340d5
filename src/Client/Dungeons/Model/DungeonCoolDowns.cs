/// <summary>How far the fight in the present dungeon is.</summary>
public enum DungeonFightStage { None, Prepare, Normal, PickUp, ExitPrepare, ElderGodAreaNearDead }

/// <summary>What the server counts down in a dungeon.</summary>
public enum DungeonCoolDownType
{
    LeaveMap, WaitStart, FightStart, FlagTake, NextRound,
    FBAddTime = 6, ElderGodAreaDeadTime, PickUpTime, WaitPlayer, PlayerLeave,
}

/// <summary>A dungeon that rests after each entry.</summary>
public class DungeonEnterCoolDown
{
    public int mapId;
    /// <summary>In seconds.</summary>
    public int duration;
    /// <summary>In diamonds, to end it at once.</summary>
    public int clearCoolDownCost;
    /// <summary>From this level on it rests no more; 0 for never.</summary>
    public int level;
    public DateTime endCoolDownTime;

    public void SetEnterTime(uint tick) => endCoolDownTime = TimeUtility.GetTime(tick).AddSeconds(duration);
    public int suplursSeconds => Math.Max(0, (int)(endCoolDownTime - TimeUtility.ServerNow).TotalSeconds);
}
