using Vexal.UI;

public enum E_MapTransferDoType { None, DaZuo, Npc, Fight }

/// <summary>
/// Keeps the hero's trip to an NPC, to a place or to another map. The hero walks where he can, also through neighbouring maps; else the
/// server is asked to bring him. A trip goes on after a change of map; <see cref="HeroControl"/> decides when it is tried again.
/// </summary>
public partial class MapTransferUtility : SingletonMonobehaviour<MapTransferUtility>
{
    /// <summary>The way on which the chain of maps begins.</summary>
    const int FirstWay = 122549;
    const float UsualTalkDistance = 6;

    List<maptransportConfig> m_MapTransportCfgs = [];
    /// <summary>The maps in the order in which their ways lead from one to the next.</summary>
    readonly List<int> m_TransMapLine = [];
    Routine? m_ToNpc, m_ToPlace;
    bool m_SwitchMapFinished = true;
    /// <summary>The place to which the player has sent the hero, and its map.</summary>
    (int Map, Vector3 At)? m_Place;
    /// <summary>The hero walks to a jump path or jumps: if he stops meanwhile, the trip is not over.</summary>
    bool m_Leaping;
    int m_MapID;

    static PlayerDatas Data => PlayerDatas.Instance;
    static GA_Hero? Hero => Data.hero;
    static MapModel Maps => MapModel.Instance;

    /// <summary>What the present trip is for, and whom it goes to.</summary>
    public E_MapTransferDoType MapTransferDoType { get; set; }
    public int NpcID { get; set; }
    internal bool IsOnTrip => MapTransferDoType != E_MapTransferDoType.None || m_Place is not null;
    /// <summary>Squared: how far away one can still talk.</summary>
    public float conversationDistSqrt { get; private set; }

    /// <summary>The hero sets out to somebody; he leaves somebody he has talked to.</summary>
    public static event Action? s_OnHeroStartMoveToNPC, s_OnHeroLeaveFuncNpc;

    [Spare] internal static void RaiseHeroLeftNpc() => Signals.RaiseEach(s_OnHeroLeaveFuncNpc);

    public void Initialize()
    {
        float talk = Numbers.ReadOr<float>(FuncConfigConfig.Get("ConversationDistanc")?.Numerical1 ?? "");
        conversationDistSqrt = talk == 0 ? UsualTalkDistance : talk * talk;
        m_MapTransportCfgs = maptransportConfig.GetValues();
        m_TransMapLine.Clear();
        if (maptransportConfig.Get(FirstWay) is not { } way) { DebugEx.LogError($"maptransport has no row {FirstWay}: nobody can walk from map to map"); return; }
        m_TransMapLine.Add(way.OriginalMapID);
        while (way is not null && !m_TransMapLine.Contains(way.TargetMapID))
        {
            m_TransMapLine.Add(way.TargetMapID);
            way = maptransportConfig.Get(GetMapID(way.TargetMapID, way.OriginalMapID));
        }
    }

    /// <summary>The first way onward from a map that does not lead back; -1 for none.</summary>
    int GetMapID(int start, int target) => m_MapTransportCfgs.Find(way => way.OriginalMapID == start && way.TargetMapID != target)?.TransportID ?? -1;
    int GetNextTransportID(int start, int end) => m_MapTransportCfgs.Find(way => way.OriginalMapID == start && way.TargetMapID == end)?.TransportID ?? -1;

    /// <summary>The hero is on this map now: was it where the trip led?</summary>
    public void CheckMap(int mapID, bool force) => m_SwitchMapFinished |= force || mapID == m_MapID;

    /// <summary>The server has been asked for another map: until it is there, nothing ends the trip.</summary>
    void AwaitMap(int mapID) => (m_SwitchMapFinished, m_MapID) = (false, mapID);

    /// <summary>Ends the trip, unless it is between two maps.</summary>
    public void Clear()
    {
        if (!m_SwitchMapFinished) return;
        StopMovetoNpc();
        ForgetPlace();
        (NpcID, MapTransferDoType) = (0, E_MapTransferDoType.None);
    }

    /// <summary>The server has not brought the hero to the other map: the trip is over.</summary>
    internal void GiveUp()
    {
        m_SwitchMapFinished = true;
        Clear();
    }

    public void StopMovetoNpc()
    {
        StopRoutine(m_ToNpc);
        m_Leaping = false;
    }

    /// <summary>The trip goes on from where the hero is now.</summary>
    internal void GoOn()
    {
        if (m_Place is { } place && place.Map != Data.baseData.MapID) ForgetPlace();
        if (m_Place is { } goal) LeadToPlace(goal.At);
        else if (MapTransferDoType == E_MapTransferDoType.Npc) LeadToNPC(NpcID, 0);
    }

    /// <summary>Nothing keeps the hero from setting out again, and no other map is on its way.</summary>
    internal bool MayGoOn(GA_Hero hero) => m_SwitchMapFinished && !m_Leaping && !StageLoad.Instance.isLoading && !BossShowModel.BossShowing
        && !NewBieCenter.Instance.inGuiding && TaskModel.IsOPenAutoResolve() && hero.IsIdle() && !IsBusy(hero) && !IsHeld(hero);

    static void StopFighting(bool force)
    {
        Hero?.Behaviour.StopHandupAI(force);
        Hero?.Behaviour.StopKillUntilDieAI();
    }

    static void StopWalking() { if (Hero is { State: E_ActorState.AutoRun } hero) hero.StopPathFind(); }
    /// <summary>A hit or a status keeps the hero from walking.</summary>
    static bool IsHeld(GA_Hero hero) => hero.IsHurt() || !StatusMgr.Instance.CanMove(hero.ServerInstID);
    static bool IsBusy(GA_Hero hero) => hero.IsRushing || hero.SkillMgr.CurCastSkill is { SkillCompelete: false };
    static void Tip(string notice) => SysNotifyMgr.Instance.ShowTip(notice);
}
