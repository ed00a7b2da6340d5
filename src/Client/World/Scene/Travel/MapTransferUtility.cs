public enum E_MapTransferDoType { None, DaZuo, Npc, Fight }

/// <summary>Takes the hero where the player wants him: to somebody, to a place, to another map.</summary>
public partial class MapTransferUtility : SingletonMonobehaviour<MapTransferUtility>
{
    int m_MapID;
    bool m_SwitchMapFinished = true;

    /// <summary>What the present trip is for, and whom it goes to.</summary>
    public E_MapTransferDoType MapTransferDoType { get; set; }
    public int NpcID { get; set; }
    /// <summary>A trip to the same boss soon after the last one walks.</summary>
    public int lastMoveToWorldBossNpcID;
    public float lastMoveToWorldBossTime;

    public void MoveToNPC(int npcID, int sid, bool direct) => (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);

    /// <summary>The hero is on this map now: was it where the trip led?</summary>
    public void CheckMap(int mapID, bool force) => m_SwitchMapFinished |= force || mapID == m_MapID;

    /// <summary>Ends the trip, unless it is between two maps.</summary>
    public void Clear()
    {
        if (m_SwitchMapFinished) (NpcID, MapTransferDoType) = (0, E_MapTransferDoType.None);
    }

    /// <summary>The hero has come to the end of his way.</summary>
    public void OnHeroStopPathFind() { }
}
