/// <summary>Controls one fake player: he walks from one NPC to another and sometimes attacks a monster.</summary>
public class FakePlayerController
{
    public enum E_BehaviourType { MoveBeTweenNpc, MaxType, Fight }

    public record struct FakePlayerData(int job, string name, int clothes, int weapon, int sedcondary, E_BehaviourType behaviourType);

    enum WalkState : byte { Choosing, Waiting, Walking }

    const float CellsPerUnit = 2, StopDistance = 1;

    float m_Duration, m_WaitingTime, m_DurationEscapeTime;
    WalkState m_Step;
    GA_FakePlayer? m_Player;

    public bool IsDone { get; private set; }
    public E_BehaviourType BehaviourType { get; private set; }

    public void Init(FakePlayerData data)
    {
        IsDone = false;
        m_Duration = FakePlayerManager.EachPlayerLastTime;
        m_DurationEscapeTime = 0;
        m_Step = WalkState.Choosing;
        BehaviourType = data.behaviourType;
        var info = new GActorPlayerBase.PlayerInfo
        {
            name = data.name, job = (byte)data.job,
            itemDatas = [.. from id in (int[])[data.clothes, data.weapon, data.sedcondary] let item =
                ItemConfig.Get(id) where item is not null select new GActorPlayerBase.CEquipInfo(id, item.EquipPlace)],
        };
        float offsetX = Chance.Int(0, 2) == 0 ? Chance.Float(0.3f, 1) : Chance.Float(-1, -0.3f);
        var position = GetNpcPosition() + new Vector3(offsetX, 0, Chance.Float(-0.9f, 0.9f));
        if (GActor.TryGetValidPos(position, out var walkable)) position = walkable;
        m_Player = GAMgr.Instance.ReqClntPlayer<GA_FakePlayer>(info, E_ActorGroup.Player);
        if (m_Player is { } made) made.Pos = made.BornPos = GActor.SnapToGround(position);
    }

    public void Update()
    {
        if (m_Player is { } player) UpdateAction(player);
        m_DurationEscapeTime += Clocks.Step;
        // The actor may have been released elsewhere.
        if (m_DurationEscapeTime > m_Duration || m_Player?.Pos.X == Constants.Special_Hide_Position.X) IsDone = true;
    }

    void UpdateAction(GA_FakePlayer player)
    {
        if (BehaviourType == E_BehaviourType.Fight)
        {
            if (player.IsIdle() && !player.PlaySkill()) BehaviourType = E_BehaviourType.MoveBeTweenNpc;
            return;
        }
        if (m_Step == WalkState.Waiting) { if (Clocks.Game > m_WaitingTime) StartWalk(player); }
        else if (!player.IsIdle()) m_Step = WalkState.Walking;
        else if (m_Step == WalkState.Walking) m_Step = WalkState.Choosing;
        else (m_WaitingTime, m_Step) = (Clocks.Game + Chance.Float(3, 5), WalkState.Waiting);
    }

    void StartWalk(GA_FakePlayer player)
    {
        int choice = Chance.Int(0, 3);
        var goal = choice switch { 2 => GetNpcPosition(), 1 => GetRandomPosition(E_ActorClassType.NpcFightNorm), _ => GetTablePosition() };
        bool isFight = choice == 1 && goal != default;
        if (goal == default) goal = GetTablePosition();
        m_Step = goal == default ? WalkState.Choosing : WalkState.Walking;
        if (goal == default) return;
        player.MoveToPosition(goal, StopDistance, false);
        if (isFight) BehaviourType = E_BehaviourType.Fight;
    }

    /// <summary>Position of a random NPC to talk to, or else of a random monster.</summary>
    static Vector3 GetNpcPosition() =>
        GetRandomPosition(E_ActorClassType.NpcFunc) is var place && place != default ? place : GetRandomPosition(E_ActorClassType.NpcFightNorm);
    static Vector3 GetRandomPosition(E_ActorClassType type) =>
        GAMgr.Instance.GetTypeList(type) is { Count: > 0 } actors ? actors[Chance.Int(0, actors.Count)].Pos : default;

    /// <summary>Position of a random NPC of this map from the table.</summary>
    static Vector3 GetTablePosition() => mapnpcConfig.GetNpcList(PlayerDatas.Instance.baseData.MapID) is { Count: > 0 } places
        ? places.Values.ElementAt(Chance.Int(0, places.Count)) : default;

    public void UnInit()
    {
        if (m_Player is { } player && player.Pos.X != Constants.Special_Hide_Position.X)
        {
            GAMgr.Instance.ServerDie(player.ServerInstID);
            GAMgr.Instance.Release(player);
        }
        m_Player = null;
    }
}
