using Vexal.UI;

/// <summary>What has requested the move: the world map, a gate with the world map, or a quest.</summary>
public enum MapTransferType { WorldTransport = 1, BigMapTransport, MissionTransport }

// Trips to positions, on foot or at once with the server's help.
public partial class MapTransferUtility
{
    const byte AnyLine = Order.AnyLine;
    const int CrossServerBossFunction = FuncIds.CrossServerBoss;
    /// <summary>Conversion between world units and the server's grid: cells per unit, and the size of a cell in units.</summary>
    const float CellsPerUnit = 2, CellSize = 0.5f;

    /// <param name="position">Position in the server's grid; y isn't used.</param>
    /// <returns>True if the request was sent.</returns>
    public static bool Send_WorldTransfer(int mapId, Vector3 position, MapTransferType type, byte lineID, int npcId)
    {
        if (CrossServerLogin.Instance.IsEnterCrossServerPreparing()) return false;
        if (!AssetVersionUtility.IsSceneAssetValid(mapId, 0))
        {
            InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
            return false;
        }
        GameNetSystem.Instance.SendToHeroServer(new CB005_tagCMWorldTransfer
        {
            Type = (byte)type, MapID = (uint)mapId, LineID = lineID, PosX = (ushort)position.X, PosY = (ushort)position.Z, ExData1 = (uint)npcId,
        });
        return true;
    }

    /// <summary>Seconds to wait after the server was asked to move the hero on this map, before he sets out on foot.</summary>
    const float ServerMoveSeconds = 3;
    float moveRequestedAt = float.NegativeInfinity;
    bool IsWaitingForServer => Clocks.Real - moveRequestedAt < ServerMoveSeconds;

    /// <summary>Squared distance within which the hero walks instead of being moved at once.</summary>
    static float WalkDistanceSquared =>
        FuncConfigConfig.Get("flyMinDistance") is { } row && Numbers.ReadOr<float>(row.Numerical1) is var distance ? distance * distance : 0;

    /// <summary>Takes the hero at once to the NPC of a quest or of the local map. If the NPC is near, the hero walks.</summary>
    public void MissionFlyTo(int mapId, int npcId, MapTransferType mapTransferType)
    {
        if (Data.extersion.pkState == 1) { Tip("PK_Leave"); return; }
        // Each flight costs boots, so a double click must not request two.
        if (Hero is not { } hero || NpcID == npcId && IsWaitingForServer) return;
        Control.PauseQuests();
        var (place, ahead) = (hero.Pos, Vector3.UnitZ);
        bool found = FindNpcLocation(npcId, out var location);
        if (found)
        {
            (mapId, place) = (location.mapId, new(location.position.X, hero.Pos.Y, location.position.Y));
            ahead = Vector3.Transform(ahead, MathUtility.GetClientRotationFromAngle(location.face));
        }
        else if (GAMgr.Instance.GetCloserNPC(hero.Pos, npcId) is { } actor) place = actor.Pos with { Y = hero.Pos.Y };
        Clear();
        StopWalking();
        if (mapId == Data.baseData.MapID)
        {
            if (MathUtility.DistanceSqrtXZ(hero.Pos, place) < WalkDistanceSquared) { MoveToNPC(npcId, 0, false); Tip("NearbyHint"); return; }
            Fly();
        }
        else if (MapUtility.IsDungeon(Data.baseData.MapID) && !PlayerMainDate.Instance.OneKeyList.Contains(Data.baseData.MapID)) Tip("Map_Delivery");
        else if (Maps.CheckMapUnlocked(location.mapId)) ConfirmLeavingBoss(Fly);

        void Fly()
        {
            StopFighting(true);
            Control.Give(OrderKind.GoToNpc, npcId);
            moveRequestedAt = Clocks.Real;
            Send_WorldTransfer(mapId, (place + ahead) * CellsPerUnit, mapTransferType, AnyLine, 0);
        }
    }

    /// <summary>Asks the player first if the hero is fighting a boss, because he would lose his share of the reward.</summary>
    internal static void ConfirmLeavingBoss(Action onConfirmed)
    {
        if (Data.extersion.bossState != 1) onConfirmed();
        else ConfirmCancel.AskToLeave(Language.Get("BossQuit"), onConfirmed);
    }

    /// <summary>Takes the hero at once to a position in world coordinates.</summary>
    [PublicApi] public void FlyTo(int mapID, Vector3 pos, byte lineID)
    {
        if (Data.extersion.pkState == 1) Tip("PK_Leave"); else ConfirmLeavingBoss(() => _FlyTo(mapID, pos, lineID));
    }

    void _FlyTo(int mapID, Vector3 pos, byte lineID)
    {
        if (Hero is not { } hero) return;
        Control.PauseQuests();
        if (mapID == Data.baseData.MapID && lineID == Data.baseData.FBID)
        {
            if (Vector3.DistanceSquared(hero.Pos, pos) < WalkDistanceSquared) { hero.MoveToPosition(pos, 0, false); Tip("NearbyHint"); return; }
        }
        else if (MapUtility.IsDungeon(Data.baseData.MapID)) { Tip("Map_Delivery"); return; }
        else if (!Maps.CheckMapUnlocked(mapID)) return;
        StopFighting(true);
        Send_WorldTransfer(mapID, pos * CellsPerUnit, MapTransferType.MissionTransport, lineID, 0);
    }

    /// <summary>Sends the hero to a position in the server's grid on a certain map and line.</summary>
    public void MoveToMapPos(int mapId, float x, float y, byte line)
    {
        PrepareTrip();
        var place = new Vector3(x, 0, y) * CellSize;
        bool isOnMap = mapId == Data.baseData.MapID;
        if (isOnMap && (line == AnyLine || line == Data.baseData.FBID)) { WalkAfterSkill(place); return; }
        if (!isOnMap && !RequestMap(mapId, line)) return;
        Clear();
        if (!isOnMap) Control.PauseQuests(isLeaving: true);
        Control.Give(OrderKind.GoToPlace, map: mapId, place: place, line: isOnMap ? line : AnyLine);
        if (isOnMap) Maps.RequestSelectedLine(line);
    }

    static bool RequestMap(int mapId, byte line)
    {
        if (mapId == MapIds.CrossServerBoss)
        {
            if (FuncOpen.Instance.IsFuncOpen(CrossServerBossFunction)) return CrossServerBossModel.Instance.TryEnterRecommended();
            FuncOpen.Instance.ProcessorFuncErrorTip(CrossServerBossFunction);
            return false;
        }
        if (!MapUtility.IsDungeon(Data.baseData.MapID)) return Maps.CheckMapUnlocked(mapId) && Maps.RequestMapTransport(mapId, line);
        Tip("Map_Delivery");
        return false;
    }

    /// <summary>Ends the fight, and starts the trip when the hero's current skill has ended, unless another order comes first.</summary>
    internal void WalkAfterSkill(Vector3 place)
    {
        Clear();
        StopFighting(false);
        StartTripToPlace(place);
    }

    /// <summary>Sends the hero to an area where he can meditate.</summary>
    [PublicApi] public void MoveToDazuo(int mapID)
    {
        StopFighting(false);
        if (Hero is not { } hero || IsBusy(hero)) return;
        if (mapID != Data.baseData.MapID)
        {
            if (Maps.CheckMapUnlocked(mapID)) Maps.RequestMapTransport(mapID, AnyLine);
        }
        else if (MapArea.IsInMapArea(hero.CurMapArea, MapArea.E_Type.Dazuo)) DebugEx.Log("当前已经在打坐区域内了");
        else if (DungeonStage.s_MapAreaDict.GetValueOrDefault((int)MapArea.E_Type.Dazuo) is not [var area, ..]) DebugEx.LogWarning(
            "地图没有打坐区域, 是否配置出错?");
        else
        {
            var (from, to) = (area.startPosition, area.endPosition);
            StartTripToPlace(new(Chance.Float(from.X, to.X), 0, Chance.Float(from.Z, to.Z)));
        }
    }
}
