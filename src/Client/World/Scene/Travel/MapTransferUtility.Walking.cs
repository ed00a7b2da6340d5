using System.Collections;

// Walking on the current map. If a position can't be reached on foot, or only by a long way round, the hero uses jump paths.
public partial class MapTransferUtility
{
    /// <summary>Squared distance at which a position counts as reached.</summary>
    const float ArrivalRangeSquared = 0.01f;
    /// <summary>NPC id of an NPC who stands at an unreachable place. The hero can talk to him from a distance.</summary>
    const int UnreachableNpcId = 32504001;

    static ClientSceneManager JumpPaths => ClientSceneManager.Instance;

    /// <summary>The player sends the hero to a position of this map, given in world coordinates (x and z).</summary>
    public void MoveToLocalMapPosition(Vector2 pos)
    {
        Control.PauseQuests();
        StopFighting(true);
        Clear();
        StartTripToPlace(new(pos.X, 0, pos.Y));
    }

    /// <summary>The hero first ends his skill. If the player gives another order meanwhile, the trip doesn't begin.</summary>
    internal void StartTripToPlace(Vector3 place)
    {
        StopMovetoNpc();
        if (Hero is { } hero) place = GetReachablePlace(hero, place);
        Control.Give(OrderKind.GoToPlace, map: Data.baseData.MapID, place: place);
        trip = StartRoutine(_MoveToLocalPos(place));
    }

    /// <summary>Walks straight to a position that can be reached on foot.</summary>
    internal void WalkTo(GA_Hero hero, Vector3 place)
    {
        Clear();
        place = GetReachablePlace(hero, place);
        Control.Give(OrderKind.GoToPlace, map: Data.baseData.MapID, place: place);
        hero.MoveToPosition(place, 0, false);
    }

    /// <summary>The place itself, or the nearest position to which the hero can walk or jump.</summary>
    static Vector3 GetReachablePlace(GA_Hero hero, Vector3 place)
    {
        if (!WalkMap.IsOpen) return place with { Y = hero.Pos.Y };
        if (!GActor.TryGetValidPos(place, out var goal)) return hero.Pos;
        if (!JumpPaths.AAA(hero.Pos, goal, out _)) PathFinder.TryGetValidDest(hero.Pos, goal, ref goal);
        return goal;
    }

    IEnumerator _MoveToLocalPos(Vector3 place)
    {
        while (Hero is { } busy && IsBusy(busy)) yield return null;
        if (Hero is not { } hero || GA_Hero.s_MapSwitching) yield break;
        foreach (var frame in UseJumpPaths(hero, place)) yield return frame;
        hero.MoveToPosition(place, 0, false);
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
    }

    /// <summary>Runs over several frames. It ends when the rest of the route should be walked.</summary>
    IEnumerable<object?> UseJumpPaths(GA_Hero hero, Vector3 place, float range = ArrivalRangeSquared)
    {
        while (GetNextJump(hero.Pos, place, range) is { } from)
        {
            // A hero who fights automatically doesn't jump.
            StopFighting(true);
            JumpPaths.ExitTransStatus();
            jumpPoint = from;
            while (!GA_Hero.s_Flying)
            {
                if (MathUtility.DistanceSqrtXZ(hero.Pos, from) > ArrivalRangeSquared) hero.MoveToPosition(from, 0, false);
                yield return null;
            }
            while (GA_Hero.s_Flying) yield return null;
            jumpPoint = null;
        }
    }

    /// <summary>If the player has sent the hero to a jump point, the trip ends with the jump.</summary>
    internal void OnJumpStarted() { if (jumpPoint is null) Clear(); }

    /// <summary>Start of the next jump path; null if jumping doesn't help.</summary>
    Vector3? GetNextJump(Vector3 from, Vector3 place, float range)
    {
        if (PathFinder.WalkAble(from, place, range)) return JumpPaths.GetNext1(from, place) is var jump && jump == default ? null : jump;
        if (JumpPaths.AAA(from, place, out var next)) return next;
        DebugEx.LogErrorFormat("移动至NPC: {0} 时找不到任何跳跃点, NextPos: {1}", NpcID, place);
        return null;
    }

    /// <summary>Finds the position of an NPC. If he exists on several maps, the current one comes first.</summary>
    static bool FindNpcLocation(int npcID, out NPCLocation location) =>
        GAStaticDefine.TryGetMapNPCLocation(npcID, Data.baseData.MapID, out location) || GAStaticDefine.TryGetMapNPCLocation(npcID, out location);

    IEnumerator CoMoveToNPC(int npcID, uint sid, bool direct)
    {
        // Gates and jump paths are created at the end of loading.
        while (StageLoad.Instance.isLoading || Hero is { } busy && IsBusy(busy)) yield return null;
        if (Hero is not { } hero) yield break;
        if (AdventureStage.IsInAdventureStage)
        {
            if (GAMgr.Instance.GetCloserNPC(hero.Pos, npcID) is { } actor) MoveToExistNpc(npcID, actor);
            yield break;
        }
        if (!FindNpcLocation(npcID, out var location))
        {
            yield return Waits.Seconds(0.2f);
            if (GAMgr.Instance.GetCloserNPC(hero.Pos, npcID) is { } actor)
            {
                foreach (var frame in UseJumpPaths(hero, actor.Pos)) yield return frame;
                hero.MoveToPosition(actor.Pos, 1, false);
            }
            else DebugEx.LogErrorFormat("移动至NPC: {0} 时找不到一个可以到达的点.", npcID);
        }
        else if (location.mapId == Data.baseData.MapID)
        {
            float range = NPCConfig.Get(npcID) is { } row ? MathF.Max(GeneralDefine.CloseNpcDist + row.ModelRadius - 0.3f, ArrivalRangeSquared)
                : ArrivalRangeSquared;
            if (npcID != UnreachableNpcId) foreach (var frame in UseJumpPaths(hero, new(location.position.X, 0, location.position.Y), range))
                yield return frame;
            _MoveToNPC(npcID, sid);
        }
        else if (direct || !TryGetGate(location.mapId, out var gate)) _MoveToNPC(npcID, sid);
        else
        {
            StopFighting(true);
            foreach (var frame in UseJumpPaths(hero, gate)) yield return frame;
            hero.MoveToPosition(gate, 0, false);
        }
    }

    /// <summary>Returns the gate to a neighbouring map. For maps that are farther away the server is asked instead.</summary>
    bool TryGetGate(int mapId, out Vector3 gate)
    {
        gate = default;
        int fromIndex = m_TransMapLine.IndexOf(Data.baseData.MapID), toIndex = m_TransMapLine.IndexOf(mapId);
        if (fromIndex < 0 || toIndex < 0)
        {
            DebugEx.LogFormat("没有传送点: {0}", fromIndex < 0 ? Data.baseData.MapID : mapId);
            return false;
        }
        return Math.Abs(toIndex - fromIndex) == 1 && Maps.IsMapUnlocked(mapId)
            && DungeonStage.TryGetTransportPosition(GetNextTransportID(Data.baseData.MapID, mapId), out gate);
    }
}
