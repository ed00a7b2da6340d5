namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DemonJarModel : Model
{
    /// <summary>A challenge that ran by itself goes into the log.</summary>
    [StandIn("Dungeons/Bosses/DemonJar")] public void NoteAutomatic(DungeonResult won) { }
    [StandIn("Dungeons/Bosses/DemonJar")] public bool isDoubleAward { get; set; }
    [StandIn("Dungeons/Bosses/DemonJar")] public int GetBossIdByLine(int lineId) => DemonJarConfig.GetValues().FirstOrDefault(row => row.LineID == lineId)?.NPCID ?? 0;
    /// <summary>The one that the window shows, and whether it stays when another wakes.</summary>
    [StandIn("Dungeons/Bosses/DemonJar")] public int selectedBoss { get; set; }
    [StandIn("Dungeons/Bosses/DemonJar")] public bool lockSelectedBoss { get; set; }
    [StandIn("Dungeons/Bosses/DemonJar")] public int GetRecommendBoss() => 0;
    [StandIn("Dungeons/Bosses/DemonJar")] public bool oldDouble { get; set; }
    /// <summary>The hero goes for jars by himself.</summary>
    [StandIn("Dungeons/Bosses/DemonJar")] public bool autoChallenge => false;
    [StandIn("Dungeons/Bosses/DemonJar")] public int autoChallengeBoss { get; set; }
    [StandIn("Dungeons/Bosses/DemonJar")] public int GetSurplusTimes() => 0;
}
