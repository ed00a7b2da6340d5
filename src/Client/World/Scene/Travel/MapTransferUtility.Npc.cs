using Vexal.UI;

// Trips to an NPC, including those to other maps.
public partial class MapTransferUtility
{
    /// <summary>Sends the hero to the nearest NPC with this id, to talk, gather or fight.</summary>
    /// <param name="sid">Instance id of a certain NPC, or 0.</param>
    /// <param name="direct">True to ask the server at once for another map instead of walking there.</param>
    public void MoveToNPC(int npcID, int sid, bool direct)
    {
        if (IsHeldByFight(npcID)) { Tip("PK_Leave"); return; }
        PrepareTrip();
        StopFighting(true);
        StartTripToNpc(npcID, sid, direct);
    }

    /// <summary>True if the NPC is on another map. A hero who has just fought a player can't leave.</summary>
    static bool IsHeldByFight(int npcID) =>
        Data.extersion.pkState == 1 && FindNpcLocation(npcID, out var location) && location.mapId != Data.baseData.MapID;

    /// <summary>Like <see cref="MoveToNPC"/>, but for trips that the player hasn't just requested. Open windows stay open.</summary>
    internal void StartTripToNpc(int npcID, int sid, bool direct = false)
    {
        StopMovetoNpc();
        if (npcID != NpcID) forceMove = false;
        Control.Give(OrderKind.GoToNpc, npcID);
        trip = StartRoutine(CoMoveToNPC(npcID, (uint)sid, direct));
    }

    /// <summary>
    /// If no quest leads the hero, the trip is the player's own wish. Closes large windows, so that the player sees the hero walk. Only the local map
    /// may stay open.
    /// </summary>
    void PrepareTrip()
    {
        tries = 0;
        Control.PauseQuests();
        var windows = Vexal.UI.WindowCenter.Instance;
        if (!windows.IsOpen<LocalMapWin>() && !StageLoad.Instance.isLoading) windows.CloseLargeWindows();
    }

    void _MoveToNPC(int npcID, uint sid)
    {
        if (sid != 0 && GAMgr.Instance.GetBySID(sid) is { } npc)
        {
            StopFighting(true);
            MoveToExistNpc(npcID, npc);
            return;
        }
        if (NPCConfig.Get(npcID) is not { } row || Hero is not { } hero) return;
        bool found = FindNpcLocation(npcID, out var location), isOnThisMap = location.mapId == Data.baseData.MapID;
        if (IsHeldByFight(npcID))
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
