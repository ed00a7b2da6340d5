namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DemonJarModel : Model
{
    /// <summary>A challenge that ran by itself goes into the log.</summary>
    [StandIn("bosses")] public void NoteAutomatic(DungeonResult won) { }
    [StandIn("bosses")] public bool isDoubleAward { get; set; }
    [StandIn("bosses")] public int GetBossIdByLine(int lineId) => DemonJarConfig.GetValues().FirstOrDefault(row => row.LineID == lineId)?.NPCID ?? 0;
    [StandIn("bosses")] public bool oldDouble { get; set; }
}
