/// <summary>Bosses with many hunters stand on several lines at once; the client hides from the player that he changes lines.</summary>
public partial class BossFakeLineUtility : Singleton<BossFakeLineUtility>
{
    int m_MakeFakeLineTimes;

    /// <summary>The player sees the line that he came from.</summary>
    public bool showFakeLine { get; set; }
    /// <summary>For how many arrivals on a map the line is hidden.</summary>
    public int makeFakeLineTimes { get => m_MakeFakeLineTimes; set => m_MakeFakeLineTimes = Math.Max(0, value); }

    /// <summary>The boss that the hero hunts on a line that he does not see.</summary>
    public int recordBossId { get; set; }
    public void ClearBossRecord() => recordBossId = 0;
    [StandIn("lines of the great beasts")] public void RecordBossKillTime(int npcId, DateTime time) { }
    [StandIn("lines of the great beasts")] public void RecordSawBoss(int npcId, int lineId) { }
    [StandIn("lines of the great beasts")] public void RecordSawStone(int npcId, int lineId) { }
}
