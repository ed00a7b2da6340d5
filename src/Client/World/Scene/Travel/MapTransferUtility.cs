using Vexal.UI;

public enum E_MapTransferDoType { None, DaZuo, Npc, Fight }

/// <summary>
/// Carries out the hero's order to go to an NPC, a position or another map. He walks if he can, also through gates to neighbouring maps. Otherwise
/// the server moves him. A trip continues after a map change. <see cref="HeroControl"/> has the order, and decides when it is tried again.
/// </summary>
public partial class MapTransferUtility : SingletonMonobehaviour<MapTransferUtility>
{
    /// <summary>The gate with which the chain of maps begins.</summary>
    const int FirstGate = 122549;
    const float DefaultTalkRangeSquared = 6;
    /// <summary>A trip ends after so many tries without progress.</summary>
    const int MaxTries = 3;

    List<maptransportConfig> m_MapTransportCfgs = [];
    /// <summary>The maps in the order in which their gates connect them.</summary>
    readonly List<int> m_TransMapLine = [];
    Routine? trip;
    bool m_SwitchMapFinished = true;
    /// <summary>The jump point that the trip uses next. If the hero stops before he has jumped, the trip isn't over.</summary>
    Vector3? jumpPoint;
    int m_MapID;
    /// <summary>How often the hero has tried to walk on from the same place.</summary>
    int tries;
    Vector3 lastTryPosition;

    static PlayerDatas Data => PlayerDatas.Instance;
    static GA_Hero? Hero => Data.hero;
    static MapModel Maps => MapModel.Instance;
    static HeroControl Control => HeroControl.Instance;
    static Order Order => Control.Order;

    /// <summary>Purpose of the current trip. Only None can be set; it ends the trip.</summary>
    public E_MapTransferDoType MapTransferDoType
    {
        get => Order.Kind == OrderKind.GoToNpc ? E_MapTransferDoType.Npc : E_MapTransferDoType.None;
        set { if (value == E_MapTransferDoType.None) NpcID = 0; }
    }

    /// <summary>The NPC to whom the current trip leads; 0 for none.</summary>
    public int NpcID
    {
        get => Order.Kind == OrderKind.GoToNpc ? Order.Npc : 0;
        set { if (value != NpcID) Control.Give(value == 0 ? OrderKind.Stay : OrderKind.GoToNpc, value); }
    }

    internal bool IsOnTrip => Order.IsTrip;
    /// <summary>The position to which the hero is walking now, or null if he isn't on a trip or is walking to an NPC.</summary>
    internal Vector3? PlaceOfTrip => jumpPoint ?? (IsPlaceHere ? Order.Place : null);
    /// <summary>True if the hero is to go to a position, and is already on its map and line.</summary>
    static bool IsPlaceHere => Order.Kind == OrderKind.GoToPlace && Order.Map == Data.baseData.MapID
        && (Order.Line == Order.AnyLine || Order.Line == Data.baseData.FBID);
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
        tries = 0;
        if (IsOnTrip) Control.Give(OrderKind.Stay);
    }

    /// <summary>The server hasn't moved the hero to the requested map, so the trip ends.</summary>
    internal void GiveUp()
    {
        m_SwitchMapFinished = true;
        Clear();
    }

    public void StopMovetoNpc()
    {
        StopRoutine(trip);
        jumpPoint = null;
    }

    /// <summary>Continues the trip from the hero's current position.</summary>
    internal void ContinueTrip()
    {
        if (IsPlaceHere) StartTripToPlace(Order.Place);
        else if (Order.Kind == OrderKind.GoToNpc) StartTripToNpc(NpcID, 0);
    }

    /// <summary>
    /// The hero has arrived on a map. If it is only a stop on his way, he goes on. He may also have been brought to another map than that of his
    /// destination, or into a dungeon that no trip leaves.
    /// </summary>
    internal void OnMapEntered()
    {
        int map = Data.baseData.MapID;
        CheckMap(map, false);
        bool isElsewhere = Order.Kind == OrderKind.GoToPlace ? !IsPlaceHere
            : MapUtility.IsDungeon(map) && FindNpcLocation(NpcID, out var location) && location.mapId != map;
        if (isElsewhere) Clear(); else ContinueTrip();
    }

    /// <summary>Lets the hero walk on after an interruption. Returns false if he isn't ready, or if a change of map or line is in progress.</summary>
    internal bool TryContinue(GA_Hero hero)
    {
        if (!m_SwitchMapFinished || IsWaitingForServer || jumpPoint is not null || !hero.IsIdle() || IsBusy(hero)
            || Order.Kind == OrderKind.GoToPlace && !IsPlaceHere) return false;
        tries = MathUtility.DistanceSqrtXZ(hero.Pos, lastTryPosition) > 1 ? 1 : tries + 1;
        lastTryPosition = hero.Pos;
        if (tries <= MaxTries) ContinueTrip(); else Clear();
        return true;
    }

    /// <summary>The player has clicked on somebody beside the hero or on an object. That replaces his trip, his fight and his quest.</summary>
    internal void EndEarlierOrders()
    {
        Control.CancelSetOut();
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
    static bool IsBusy(GA_Hero hero) => hero.IsRushing || hero.SkillMgr.CurCastSkill is { SkillCompelete: false };
    static void Tip(string notice) => SysNotifyMgr.Instance.ShowTip(notice);
}
