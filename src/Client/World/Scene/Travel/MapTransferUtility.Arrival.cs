using Vexal.UI;

// The end of a trip to an NPC on this map, and what the hero does there.
public partial class MapTransferUtility
{
    /// <summary>Squared distance from which the hero rides.</summary>
    const float RideRangeSquared = 49;
    /// <summary>Squared distance at which a hero who stops has arrived at a position on the map.</summary>
    const float PlaceRangeSquared = 1;
    /// <summary>
    /// NPC id of the object at the end of an adventure. The hero always gathers it automatically. He gathers other client-side objects
    /// automatically only in the hazy region's automatic mode.
    /// </summary>
    const int AdventureObjectId = 10104200;

    void MoveToExistNpc(int npcID, GActor? npc)
    {
        if (Hero is not { } hero || NPCConfig.Get(npcID) is not { } row) return;
        var type = (E_NpcType)row.NPCType;
        var place = GetPosition(npcID, npc, type, hero);
        float distance = MathUtility.DistanceSqrtXZ(hero.Pos, place);
        if (distance > RideRangeSquared) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        float stopDistance = row.Dig == 1 ? npc is null ? 1.5f : 0 : type == E_NpcType.OpenWorldMap ? 1
            : MathF.Max(GeneralDefine.CloseNpcDist + row.ModelRadius, 0);
        if (distance > Square(stopDistance + 0.1f))
        {
            hero.MoveToPosition(place, stopDistance, true);
            Signals.RaiseEach(s_OnHeroStartMoveToNPC);
        }
        else if (IsLineLost) return;
        else if (type == E_NpcType.Fight) StartFight(hero, npcID);
        else if (type != E_NpcType.Collect) { if (npc is not null) StartTalk(hero, npc, row); }
        else if (npc is GA_NpcCollect { NpcConfig: { } config } collectNpc)
        {
            Clear();
            PrepareHandler.Instance.Arrive(collectNpc);
            if (distance >= Square(config.ModelRadius + 0.4f + GeneralDefine.CloseNpcDist)) return;
            NPCInteractProcessor.InvokeEvent(E_NpcType.Collect, config.NPCID, collectNpc.ServerInstID);
            Face(hero, collectNpc);
        }
    }

    /// <summary>Starts fighting this kind of monster. Another monster that was targeted on the way is dropped as target.</summary>
    static void StartFight(GA_Hero hero, int npcID)
    {
        if (hero.LockTarget is GActorNpcFight { NpcConfig: { } targetConfig } && targetConfig.NPCID != npcID)
            hero.LockTarget = hero.SelectTarget = null;
        Control.BeginFight(hero, npcID);
    }

    static Vector3 GetPosition(int npcID, GActor? npc, E_NpcType type, GA_Hero hero)
    {
        if (npc is not null && type != E_NpcType.Fight) return npc.Pos;
        if (npc is null && GeneralDefine.NpcPosOffset.TryGetValue(npcID, out var place)) return place;
        return FindNpcLocation(npcID, out var location) ? new(location.position.X, hero.Pos.Y, location.position.Y) : hero.Pos;
    }

    /// <summary>The hero has reached the NPC. They turn to each other and the talk starts.</summary>
    void StartTalk(GA_Hero hero, GActor npc, NPCConfig row)
    {
        hero.LockTarget = hero.SelectTarget = npc;
        Clear();
        Face(hero, npc);
        if (row.AutomaticFace == 1 && hero.Forward is var direction) npc.Forward = -direction;
        NPCInteractProcessor.InvokeEvent((E_NpcType)row.NPCType, row.NPCID, npc.ServerInstID);
    }

    static void Face(GA_Hero hero, GActor npc) => hero.Forward = hero.destForward = MathUtility.ForwardXZ(npc.Pos, hero.Pos);
    static float Square(float length) => length * length;
    /// <summary>True while the server doesn't learn what the hero does. His trip doesn't end then, but goes on after the reconnect.</summary>
    internal static bool IsLineLost => GameNetSystem.Instance.mainSocketLost || LoginModel.Instance.reconnectBackGround;

    /// <summary>Called when the hero has stopped walking. If something has stopped him on his way, he walks on as soon as he can.</summary>
    public void OnHeroStopPathFind()
    {
        if (jumpPoint is not null || IsLineLost || Hero is { WasStoppedOnWay: true }) return;
        // The hero may only have picked up a drop beside his way.
        if (IsPlaceHere && Hero is { } stopped && MathUtility.DistanceSqrtXZ(stopped.Pos, Order.Place) < PlaceRangeSquared)
            Control.Give(OrderKind.Stay);
        if (Order.Kind != OrderKind.GoToNpc) return;
        if (Hero is not { } hero || NPCConfig.Get(NpcID) is not { } row) { Clear(); return; }
        bool isKnown = FindNpcLocation(NpcID, out var location);
        var nearest = GAMgr.Instance.GetCloserNPC(hero.Pos, NpcID);
        float distance = nearest is not null ? MathUtility.DistanceSqrtXZ(hero.Pos, nearest.Pos)
            : isKnown ? MathUtility.DistanceSqrtXZ(hero.Pos, new(location.position.X, 0, location.position.Y)) : 0;
        float reach = GeneralDefine.CloseNpcDist + row.ModelRadius;
        switch ((E_NpcType)row.NPCType)
        {
            case E_NpcType.Fight:
                if (distance >= Square(isKnown ? location.scope : 4)
                    && (nearest is null || !PathFinder.WalkAble(hero.Pos, nearest.Pos, ArrivalRangeSquared))) return;
                StartFight(hero, NpcID);
                break;
            case E_NpcType.Flag or E_NpcType.Collect:
                if (distance > Square(reach + 0.3f) || UserInputHandler.isTouched || hero.SkillMgr.CurCastSkill is { SkillCompelete: false }) return;
                if (NpcID != GeneralDefine.GatherSoulDZ && nearest is not null) Gather(nearest);
                Clear();
                break;
            default:
                if (nearest is not null && distance <= Square(NpcID == UnreachableNpcId ? 2 : reach + 0.6f)) StartTalk(hero, nearest, row);
                break;
        }
    }

    void Gather(GActor npc)
    {
        if (npc is GA_NpcCollect) NPCInteractProcessor.InvokeEvent(E_NpcType.Func, NpcID, npc.ServerInstID);
        else if (npc is GA_NpcClientCollect && (NpcID == AdventureObjectId || HazyRegionModel.Instance.auto))
            ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, NpcID, npc.ServerInstID);
    }

    /// <summary>Does nothing. Scripts may still call it.</summary>
    [PublicApi] public void OnHeroPathFinding() { }
}
