using Vexal.UI;

// Trips to an NPC, including those to other maps.
public partial class MapTransferUtility
{
    /// <summary>Sends the hero to the nearest NPC with this id, to talk, gather or fight.</summary>
    /// <param name="sid">Instance id of a certain NPC, or 0.</param>
    /// <param name="direct">True to ask the server at once for another map instead of walking there.</param>
    /// <param name="forQuest">True if the hero follows a quest. Otherwise the trip is the player's own wish, and quests don't interrupt it.</param>
    public void MoveToNPC(int npcID, int sid, bool direct, bool forQuest = false)
    {
        PrepareTrip(forQuest);
        StartTripToNpc(npcID, sid, direct);
    }

    /// <summary>Like <see cref="MoveToNPC"/>, but for trips that the player hasn't just requested. Open windows stay open.</summary>
    internal void StartTripToNpc(int npcID, int sid, bool direct = false)
    {
        StopMovetoNpc();
        CancelPlaceTrip();
        npcTrip = StartRoutine(CoMoveToNPC(npcID, (uint)sid, direct));
    }

    /// <summary>Closes large windows, so that the player sees the hero walk. Only the local map may stay open.</summary>
    void PrepareTrip(bool forQuest = false)
    {
        ForgetEarlierOrders();
        if (!forQuest) HeroControl.Instance.PauseQuests();
        var windows = Vexal.UI.WindowCenter.Instance;
        if (!windows.IsOpen<LocalMapWin>() && !StageLoad.Instance.isLoading) windows.CloseLargeWindows();
    }

    void _MoveToNPC(int npcID, uint sid)
    {
        if (npcID != NpcID) forceMove = false;
        if (sid != 0 && GAMgr.Instance.GetBySID(sid) is { } npc)
        {
            (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);
            StopFighting(true);
            MoveToExistNpc(npcID, npc);
            return;
        }
        if (NPCConfig.Get(npcID) is not { } row || Hero is not { } hero) return;
        (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);
        bool found = FindNpcLocation(npcID, out var location), isOnThisMap = location.mapId == Data.baseData.MapID;
        if (found && !isOnThisMap && Data.extersion.pkState == 1)
        {
            Tip("PK_Leave");
            Clear();
            return;
        }
        StopFighting(true);
        hero.LockTarget = null;
        // The hero is busy now. HeroControl starts the trip again when he stands still.
        if (IsBusy(hero) || StageLoad.Instance.isLoadingScene) return;
        var nearest = GAMgr.Instance.GetCloserNPC(hero.Pos, npcID);
        if (row.NPCType == (int)E_NpcType.Fight && nearest is GA_NpcFightBoss boss)
        {
            hero.MoveToPosition(boss.Pos, location.scope, false);
            hero.LockTarget = hero.SelectTarget = boss;
        }
        else if (found && IsBoss(npcID)) MoveToBoss(npcID, location, hero);
        else if (!found || isOnThisMap) MoveToExistNpc(npcID, nearest);
        else if (row.NPCType == (int)E_NpcType.OpenWorldMap) OpenWorldMap(hero);
        else TravelToMap(location.mapId);
    }

    internal static void OpenWorldMap(GA_Hero hero)
    {
        if (WindowCenter.Instance.IsOpen<WorldMapWin>()) return;
        Instance.Clear();
        WindowCenter.Instance.Open<WorldMapWin>();
        StopWalking();
        hero.IdleImmediate();
    }

    void TravelToMap(int mapId)
    {
        if (!Maps.CheckMapUnlocked(mapId)) Clear();
        else if (MapUtility.IsDungeon(Data.baseData.MapID) && Data.baseData.MapID != MapIds.DemonGround)
        {
            Tip("InDungeon_CantGo");
            Clear();
        }
        else if (Maps.RequestMapTransport(mapId, AnyLine)) StartMapChange(mapId);
        else Clear();
    }
}
