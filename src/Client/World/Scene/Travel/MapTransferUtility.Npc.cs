using Vexal.UI;

// How the hero gets to somebody who cannot simply be walked to.
public partial class MapTransferUtility
{
    /// <summary>To the nearest of that kind: to talk, to gather, to fight.</summary>
    /// <param name="sid">0, or the very one that is meant.</param>
    /// <param name="direct">To another map at once instead of on foot.</param>
    /// <param name="forQuest">His quest leads him there; anywhere else he goes because his player wants it, and no quest calls him back.</param>
    public void MoveToNPC(int npcID, int sid, bool direct, bool forQuest = false)
    {
        SetOut(forQuest);
        LeadToNPC(npcID, sid, direct);
    }

    /// <summary>The same where his player has not asked for it just now: what he looks at meanwhile stays open.</summary>
    internal void LeadToNPC(int npcID, int sid, bool direct = false)
    {
        StopMovetoNpc();
        ForgetPlace();
        m_ToNpc = StartRoutine(CoMoveToNPC(npcID, (uint)sid, direct));
    }

    /// <summary>Nobody runs unseen behind a window. Only a map may stay: one looks at it on the way.</summary>
    static void SetOut(bool forQuest = false)
    {
        if (!forQuest) HeroControl.Instance.PauseQuests();
        var windows = Vexal.UI.WindowCenter.Instance;
        if (!windows.IsOpen<LocalMapWin>() && !StageLoad.Instance.isLoading) windows.CloseGreat();
    }

    void _MoveToNPC(int npcID, uint sid)
    {
        if (npcID != NpcID) forceMove = false;
        if (sid != 0 && GAMgr.Instance.GetBySID(sid) is { } meant)
        {
            (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);
            MoveToExistNpc(npcID, meant);
            return;
        }
        if (NPCConfig.Get(npcID) is not { } row || Hero is not { } hero) return;
        (NpcID, MapTransferDoType) = (npcID, E_MapTransferDoType.Npc);
        bool found = Locate(npcID, out var location), here = location.mapId == Data.baseData.MapID;
        if (found && !here && Data.extersion.pkState == 1)
        {
            Tip("PK_Leave");
            Clear();
            return;
        }
        StopFighting(true);
        hero.LockTarget = null;
        // The hero sets out as soon as he stands still.
        if (IsBusy(hero) || StageLoad.Instance.isLoadingScene) return;
        var nearest = GAMgr.Instance.GetCloserNPC(hero.Pos, npcID);
        if (row.NPCType == (int)E_NpcType.Fight && nearest is GA_NpcFightBoss boss)
        {
            hero.MoveToPosition(boss.Pos, location.scope, false);
            hero.LockTarget = hero.SelectTarget = boss;
        }
        else if (found && IsBoss(npcID)) MoveToBoss(npcID, location, hero);
        else if (!found || here) MoveToExistNpc(npcID, nearest);
        else if (row.NPCType == (int)E_NpcType.OpenWorldMap) OpenWorldMap(hero);
        else GoToMap(location.mapId);
    }

    internal static void OpenWorldMap(GA_Hero hero)
    {
        if (WindowCenter.Instance.IsOpen<WorldMapWin>()) return;
        Instance.Clear();
        WindowCenter.Instance.Open<WorldMapWin>();
        StopWalking();
        hero.IdleImmediate();
    }

    void GoToMap(int mapId)
    {
        if (!Maps.IsMapUnlocked(mapId)) Refuse("Map_Delivery");
        else if (MapUtility.IsDungeon(Data.baseData.MapID) && Data.baseData.MapID != MapIds.DemonGround) Refuse("InDungeon_CantGo");
        else if (Maps.RequestMapTransport(mapId, AnyLine)) AwaitMap(mapId);
        else Clear();

        void Refuse(string notice)
        {
            Tip(notice);
            Clear();
        }
    }
}
