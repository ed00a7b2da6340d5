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

    /// <summary>To the nearest of that kind: to talk, or to fight until the player steers again.</summary>
    public void MoveToNPC(int npcID, int sid, bool direct)
    {
        (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);
        if (PlayerDatas.Instance.hero is not { } hero) return;
        switch (GAMgr.Instance.GetAll().Where(one => IdOf(one) == npcID).MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos)))
        {
            case GActorNpcNoFight person: hero.TalkTo(person); break;
            case GActorNpcFight foe:
                hero.LockTarget = hero.SelectTarget = foe;
                hero.Behaviour.StartHandupAI();
                Clear();
                break;
            default: SysNotifyMgr.Instance.ShowTip("Map_Delivery"); return;
        }
        StartedToSomebody();
    }

    static int IdOf(GActor actor) => (actor as GActorNpcNoFight)?.NpcConfig?.NPCID ?? (actor as GActorNpcFight)?.NpcConfig?.NPCID ?? 0;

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
