using Vexal.UI;

public enum E_MapTransferDoType { None, DaZuo, Npc, Fight }

/// <summary>
/// Runs the hero's trip to an NPC, a position or another map. He walks if he can, also through gates to neighbouring maps. Otherwise the server
/// moves him. A trip continues after a map change. <see cref="HeroControl"/> decides when it is tried again.
/// </summary>
public partial class MapTransferUtility : SingletonMonobehaviour<MapTransferUtility>
{
    /// <summary>The gate with which the chain of maps begins.</summary>
    const int FirstGate = 122549;
    const float DefaultTalkRangeSquared = 6;

    List<maptransportConfig> m_MapTransportCfgs = [];
    /// <summary>The maps in the order in which their gates connect them.</summary>
    readonly List<int> m_TransMapLine = [];
    Routine? npcTrip, placeTrip;
    bool m_SwitchMapFinished = true;
    /// <summary>The position to which the player has sent the hero, and its map.</summary>
    (int Map, Vector3 Position)? destination;
    /// <summary>The jump point that the trip uses next. If the hero stops before he has jumped, the trip isn't over.</summary>
    Vector3? jumpPoint;
    int m_MapID;

    static PlayerDatas Data => PlayerDatas.Instance;
    static GA_Hero? Hero => Data.hero;
    static MapModel Maps => MapModel.Instance;

    /// <summary>Purpose of the current trip, and the NPC to which it leads.</summary>
    public E_MapTransferDoType MapTransferDoType { get; set; }
    public int NpcID { get; set; }
    /// <summary>The position to which the hero is walking now, or null if he isn't on a trip or is walking to an NPC.</summary>
    internal Vector3? PlaceOfTrip => jumpPoint ?? destination?.Position;
    internal bool IsOnTrip => MapTransferDoType != E_MapTransferDoType.None || destination is not null;
    /// <summary>Squared distance from which the hero can talk to an NPC.</summary>
    public float conversationDistSqrt { get; private set; }

    /// <summary>Raised when the hero starts walking to an NPC, and when he leaves an NPC with whom he has talked.</summary>
    public static event Action? s_OnHeroStartMoveToNPC, s_OnHeroLeaveFuncNpc;

    [PublicApi] internal static void RaiseHeroLeftNpc() => Signals.RaiseEach(s_OnHeroLeaveFuncNpc);

    public void Initialize()
    {
        float talk = Numbers.ReadOr<float>(FuncConfigConfig.Get("ConversationDistanc")?.Numerical1 ?? "");
        conversationDistSqrt = talk == 0 ? DefaultTalkRangeSquared : talk * talk;
        m_MapTransportCfgs = maptransportConfig.GetValues();
        m_TransMapLine.Clear();
        if (maptransportConfig.Get(FirstGate) is not { } gate)
        {
            DebugEx.LogError($"maptransport has no row {FirstGate}: nobody can walk from map to map");
            return;
        }
        m_TransMapLine.Add(gate.OriginalMapID);
        while (gate is not null && !m_TransMapLine.Contains(gate.TargetMapID))
        {
            m_TransMapLine.Add(gate.TargetMapID);
            gate = maptransportConfig.Get(GetMapID(gate.TargetMapID, gate.OriginalMapID));
        }
    }

    /// <summary>Gate from this map to a map other than the previous one; -1 if there is none.</summary>
    int GetMapID(int start, int target) =>
        m_MapTransportCfgs.Find(gate => gate.OriginalMapID == start && gate.TargetMapID != target)?.TransportID ?? -1;
    int GetNextTransportID(int start, int end) =>
        m_MapTransportCfgs.Find(gate => gate.OriginalMapID == start && gate.TargetMapID == end)?.TransportID ?? -1;

    /// <summary>The hero has arrived on a map. If it is the requested one, the map change is complete.</summary>
    public void CheckMap(int mapID, bool force) => m_SwitchMapFinished |= force || mapID == m_MapID;

    /// <summary>The server has been asked for another map. Until the hero is there, <see cref="Clear"/> doesn't end the trip.</summary>
    void StartMapChange(int mapID) => (m_SwitchMapFinished, m_MapID) = (false, mapID);

    /// <summary>Ends the trip, unless the hero is changing maps.</summary>
    public void Clear()
    {
        if (!m_SwitchMapFinished) return;
        StopMovetoNpc();
        CancelPlaceTrip();
        (NpcID, MapTransferDoType) = (0, E_MapTransferDoType.None);
        ForgetEarlierOrders();
    }

    /// <summary>A new order replaces what the hero would do after a defence, a skill or a change of map or line.</summary>
    internal void ForgetEarlierOrders()
    {
        (InterruptedTrip, RequestedLine, PlannedTrip) = (default, null, null);
        HeroControl.Instance.OnTripReplaced();
    }

    /// <summary>The server hasn't moved the hero to the requested map, so the trip ends.</summary>
    internal void GiveUp()
    {
        m_SwitchMapFinished = true;
        Clear();
    }

    public void StopMovetoNpc()
    {
        StopRoutine(npcTrip);
        jumpPoint = null;
    }

    /// <summary>Continues the trip from the hero's current position.</summary>
    internal void ContinueTrip()
    {
        if (destination is { } place && place.Map != Data.baseData.MapID) CancelPlaceTrip();
        if (destination is { } goal) StartTripToPlace(goal.Position);
        else if (MapTransferDoType == E_MapTransferDoType.Npc) StartTripToNpc(NpcID, 0);
    }

    /// <summary>A trip as it can be continued after an interruption: to an NPC, to a position, or none.</summary>
    internal readonly record struct Trip(E_MapTransferDoType Purpose, int NpcID, (int Map, Vector3 Position)? Destination);
    /// <summary>While the hero defends himself, this is the trip that he will continue.</summary>
    internal Trip CurrentTrip => IsOnTrip || InterruptedTrip == default ? new(MapTransferDoType, NpcID, destination) : InterruptedTrip;
    /// <summary>The trip to continue after a defence. Like the current trip it ends when the player gives another order.</summary>
    internal Trip InterruptedTrip { private get; set; }

    /// <summary>Continues a trip, unless the hero is on another one. <see cref="HeroControl"/> lets him walk on as soon as he can.</summary>
    internal void Resume(Trip trip)
    {
        if (IsOnTrip || trip == default) return;
        (MapTransferDoType, NpcID, destination) = trip;
        HeroControl.Instance.OnTripResumed();
    }

    internal void ResumeInterruptedTrip()
    {
        Resume(InterruptedTrip);
        InterruptedTrip = default;
    }

    /// <summary>True if the hero can continue his trip now and no map change is in progress.</summary>
    internal bool CanContinue(GA_Hero hero) => m_SwitchMapFinished && jumpPoint is null && !IsLineLost && !StageLoad.Instance.isLoading
        && !BossShowModel.BossShowing && !NewBieCenter.Instance.inGuiding && TaskModel.IsOPenAutoResolve() && hero.IsIdle() && !IsBusy(hero)
        && !CannotMove(hero);

    /// <summary>The player has clicked on somebody beside the hero or on an object. That replaces his trip and his fight.</summary>
    internal void EndEarlierOrders()
    {
        Clear();
        StopFighting(true);
        StopWalking();
    }

    static void StopFighting(bool force)
    {
        Hero?.Behaviour.StopHandupAI(force);
        Hero?.Behaviour.StopKillUntilDieAI();
    }

    static void StopWalking() { if (Hero is { State: E_ActorState.AutoRun } hero) hero.StopPathFind(); }
    /// <summary>True if a hit or a status keeps the hero from moving.</summary>
    static bool CannotMove(GA_Hero hero) => hero.IsHurt() || !StatusMgr.Instance.CanMove(hero.ServerInstID);
    static bool IsBusy(GA_Hero hero) => hero.IsRushing || hero.SkillMgr.CurCastSkill is { SkillCompelete: false };
    static void Tip(string notice) => SysNotifyMgr.Instance.ShowTip(notice);
}
