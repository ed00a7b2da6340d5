using Vexal.UI;

// Trips to bosses. The server chooses the line on which the hero meets a boss, so it may have to move him even on the boss's own map.
public partial class MapTransferUtility
{
    /// <summary>For so many seconds after a request, the hero walks to the same boss instead of asking the server again.</summary>
    const float BossRequestSeconds = 60;

    public int lastMoveToWorldBossNpcID;
    public float lastMoveToWorldBossTime;
    /// <summary>The server has just been asked, so the next trip to a boss on this map is on foot.</summary>
    public bool forceMove { get; set; }

    static BossFakeLineUtility Lines => BossFakeLineUtility.Instance;
    static bool IsBoss(int npcID) => WorldBossConfig.Has(npcID) || CrossServerBossConfig.Has(npcID) || BossHomeConfig.Has(npcID);

    void MoveToBoss(int npcID, NPCLocation location, GA_Hero hero)
    {
        byte line = BossHomeConfig.Has(npcID) ? (byte)((BossInfoConfig.Get(npcID)?.RefreshLine ?? 1) - 1) : AnyLine;
        if (GAMgr.Instance.GetCloserNPC(hero.Pos, npcID) is { } boss) { hero.MoveToPosition(boss.Pos, location.scope, false); return; }
        if (location.mapId != Data.baseData.MapID)
        {
            // The server refuses such a trip without a message.
            if (MapConfig.Get(location.mapId) is { MapFBType: 0 } && !Maps.CheckMapUnlocked(location.mapId))
            {
                Clear();
                return;
            }
            if (!RequestTransfer(GetArrivalPosition(location.mapId))) return;
            // Quests never lead the hero out of a dungeon, so this is an order of the player.
            if (MapUtility.IsDungeon(Data.baseData.MapID) && !MapUtility.IsDungeon(location.mapId))
                Control.PauseQuests(isLeaving: true);
            forceMove = true;
            HideLineChange(npcID);
            StartMapChange(location.mapId);
        }
        else if (location.mapId == MapIds.BossHome)
        {
            if (line == Data.baseData.FBID) WalkToBoss(); else RequestTransfer(GetArrivalPosition(location.mapId));
        }
        else if (CanWalkToBoss(npcID))
        {
            WalkToBoss();
            forceMove = false;
        }
        else if (Lines.HasSawBossRecently(npcID)) WalkToBoss();
        else
        {
            HideLineChange(npcID);
            forceMove = RequestTransfer(hero.Pos * CellsPerUnit);
        }
        (lastMoveToWorldBossTime, lastMoveToWorldBossNpcID) = (Clocks.Real, npcID);

        void WalkToBoss() => hero.MoveToPosition(new(location.position.X, hero.Pos.Y, location.position.Y), location.scope, false);
        bool RequestTransfer(Vector3? place) =>
            place is { } position && Send_WorldTransfer(location.mapId, position, MapTransferType.WorldTransport, line, npcID);
    }

    bool CanWalkToBoss(int npcID) => forceMove
        || npcID == lastMoveToWorldBossNpcID && Clocks.Real - lastMoveToWorldBossTime < BossRequestSeconds && Data.baseData.FBID == 0
        || Lines.showFakeLine && FindPreciousModel.Instance.IsBossAlive(npcID);

    static void HideLineChange(int npcID) { if (Lines.IsShuntBoss(npcID)) Lines.makeFakeLineTimes = 1; }

    /// <summary>Arrival position on another map. Returns null and shows a tip if the map has none.</summary>
    static Vector3? GetArrivalPosition(int mapId)
    {
        if (MapConfig.Get(mapId)?.BornPoints is [var spawnPoint, ..]) return new(spawnPoint.X, 0, spawnPoint.Y);
        Tip("Map_Delivery");
        return null;
    }
}
