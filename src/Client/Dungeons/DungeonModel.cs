/// <summary>The dungeons with their records.</summary>
public partial class DungeonModel : Vexal.UI.Model
{
    /// <summary>How the present dungeon stands.</summary>
    public DungeonMissionData mission;

    /// <summary>What there is to do, and how it ended: texts of JSON that differ from dungeon to dungeon.</summary>
    [StandIn("dungeons")] public void UpdateMission(string json) { }
    [StandIn("dungeons")] public void ProcessResult(string json) { }
    /// <summary>A countdown of that kind has so many milliseconds left.</summary>
    [StandIn("dungeons")] public void UpdateCoolDown(int type, uint milliseconds) { }
    /// <summary>The hero has lost the right to stay among the elder gods.</summary>
    [StandIn("dungeons")] public bool IsElderGodExpel() => false;
    /// <summary>Forgets what the last dungeon was about.</summary>
    [StandIn("dungeons")] public void ResetBufData() { }
}
