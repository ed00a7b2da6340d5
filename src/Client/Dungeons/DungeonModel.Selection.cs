/// <summary>How far the fight in the present dungeon is.</summary>
public enum DungeonFightStage { None, Prepare, Normal, PickUp, ExitPrepare, ElderGodAreaNearDead }

// Which dungeon the entrance windows are about, and how far the present one is.
public partial class DungeonModel
{
    /// <summary>The one that the hero wants to enter, or is in.</summary>
    public Dungeon currentDungeon { get; set; }
    public Dungeon selectedTrialDungeon { get; set; }

    public event Action<Dungeon>? kylinDifficultySelectedEvent;
    public event Action<DungeonFightStage>? dungeonFightStageChangeEevent;

    /// <summary>The difficulty chosen for a dungeon that has several.</summary>
    public Dungeon selectedKylinDungeon
    {
        get;
        set => Signals.Change(ref field, value, kylinDifficultySelectedEvent);
    }

    public DungeonFightStage dungeonFightStage
    {
        get;
        set => Signals.Change(ref field, value, dungeonFightStageChangeEevent);
    }
}
