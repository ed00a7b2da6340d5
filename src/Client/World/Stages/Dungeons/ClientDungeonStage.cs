using System.Collections;
using Vexal.UI;

/// <summary>
/// Base of all dungeons that the client simulates. The fight starts after the boss's entrance and has a time limit. The server is told when it
/// ends, and sends the rewards.
/// </summary>
public abstract partial class ClientDungeonStage : DungeonStage
{
    const float Ahead = 5, Moment = 0.5f;
    protected const int Stays = 10000;

    readonly List<Clock> alarms = [];
    bool hasBegun;

    protected static DungeonModel Dungeons => DungeonModel.Instance;
    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    protected static Dungeon Room => ClientDungeonStageUtility.dungeonInfo;

    /// <summary>The hero's start position; null for the map's usual one.</summary>
    protected virtual Vector3? Arrival => null;
    /// <summary>Called once, when no entrance is playing.</summary>
    protected abstract void Begin();
    /// <summary>Called when the server has sent the rewards.</summary>
    protected virtual void OnWon() => Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, Stays);

    public override void Initialize()
    {
        base.Initialize();
        Listen(true);
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        Listen(false);
        StopAlarms();
    }

    void Listen(bool on)
    {
        BossShowModel.Instance.bossShowCompletedEvent -= BeginOnce;
        Dungeons.onDungeonResultEvent -= OnWon;
        if (!on) return;
        BossShowModel.Instance.bossShowCompletedEvent += BeginOnce;
        Dungeons.onDungeonResultEvent += OnWon;
    }

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        if (Hero is { } hero) hero.Pos = hero.PrevPos = GActor.SnapToGround((Arrival ?? BornPoint()) with { Y = 0 });
        CameraController.Instance.Live()?.Apply();
        StartRoutine(BeginWithoutShow());
    }

    /// <summary>The hero's data still has his position on the previous map.</summary>
    static Vector3 BornPoint() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.BornPoints is [var first, ..]
        ? GActor.ToWorld((ushort)first.X, (ushort)first.Y) : default;

    IEnumerator BeginWithoutShow()
    {
        yield return Waits.Seconds(Moment);
        if (!BossShowModel.BossShowing) BeginOnce();
    }

    void BeginOnce()
    {
        if (hasBegun) return;
        hasBegun = true;
        Begin();
    }

    /// <summary>Returns the dungeon's settings. If there are none, the hero leaves.</summary>
    protected static DungeonConfig? RowOrLeave(Dungeon dungeon)
    {
        if (DungeonConfig.Get(Dungeons.GetDungeonId(dungeon)) is { } row) return row;
        LogBook.Error("No dungeon {0}, line {1}: the hero leaves it", dungeon.mapId, dungeon.lineId);
        ClientDungeonStageUtility.ExitNormalClientDungeon();
        return null;
    }

    protected static int[] NumbersOf(string? json) => string.IsNullOrEmpty(json) ? [] : RecordReading.Strict<int[]>(json);

    protected void After(double seconds, Action then) => alarms.Add(Clock.AlarmAfter(seconds, then));

    protected void StopAlarms()
    {
        foreach (var one in alarms) Clock.Stop(one);
        alarms.Clear();
    }

    /// <summary>Sets the time limit of the fight. The hero leaves when it is over.</summary>
    protected void FightFor(int seconds)
    {
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, seconds * 1000);
        After(seconds, ClientDungeonStageUtility.ExitNormalClientDungeon);
    }

    /// <summary>The NPC's position in the tables, or a position in front of the hero.</summary>
    protected static Vector3 PlaceOf(int npcId)
    {
        if (GAStaticDefine.TryGetMapNPCLocation(npcId, PlayerDatas.Instance.baseData.MapID, out var found)
            && found.mapId == PlayerDatas.Instance.baseData.MapID)
            return GActor.SnapToGround(new(found.position.X, 0, found.position.Y));
        var ahead = Hero is { } hero ? hero.Pos + hero.Forward * Ahead : default;
        return GActor.SnapToGround(GActor.TryGetValidPos(ahead, out var free) ? free : ahead);
    }

    bool walksUp;

    /// <summary>If the hero fights automatically, he also walks to an NPC who wants to talk. Returns true when he is there.</summary>
    /// <param name="earshot">Squared distance.</param>
    protected bool WalksUp(GActor npc, float earshot)
    {
        if (BossShowModel.BossShowing || Hero is not { } hero) return false;
        if (hero.aiHandler.IsAuto())
        {
            walksUp = true;
            hero.Behaviour.StopHandupAI(true);
            hero.MoveToPosition(npc.Pos, 1, true);
        }
        else if (walksUp && hero.IsIdle())
        {
            walksUp = false;
            return MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) <= earshot;
        }
        return false;
    }

    protected static void Dismiss(GActor npc)
    {
        GAMgr.Instance.ServerDie(npc.ServerInstID);
        GAMgr.Instance.Release(npc);
    }

    protected static T Stand<T>(int npcId, E_ActorGroup group, Vector3 at, float angle) where T : GActorNpcNoFight, new()
    {
        var npc = GAMgr.Instance.ReqClntNoFightNpc<T>((uint)npcId, group);
        npc.Pos = GActor.SnapToGround(at);
        if (npc.Root is { } body) body.Angles = new(0, angle, 0);
        npc.destForward = npc.Forward;
        return npc;
    }
}

/// <summary>
/// A dungeon with one boss, whose health the server stores. After a reconnect the boss appears again with the same health and position.
/// </summary>
public abstract partial class ClientBossDungeonStage : ClientDungeonStage
{
    const int UsualTime = 300;

    GA_NpcClientFightBoss? boss;

    protected abstract int BossOf(DungeonConfig? row);
    protected virtual bool NeedsRow => true;

    public override void Initialize()
    {
        base.Initialize();
        PersonalEnemy.OnNpcAppear += OnAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += CallAgain;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        PersonalEnemy.OnNpcAppear -= OnAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= CallAgain;
        boss = null;
    }

    void OnAppear(GA_NpcClientFightNorm npc) { if (npc is GA_NpcClientFightBoss great) boss = great; }

    protected override void Begin()
    {
        var row = DungeonConfig.Get(Dungeons.GetDungeonId(Room));
        if (NeedsRow && (row = RowOrLeave(Room)) is null || BossOf(row) is not (> 0 and var npc)) return;
        FightFor(NumbersOf(row?.StepTime).ElementAtOrDefault(1) is > 0 and var time ? time : UsualTime);
        PersonalEnemy.Create(npc, E_ActorGroup.Enemy, PlaceOf(npc), 0, 0);
    }

    /// <summary>Called once, when the boss has died.</summary>
    protected virtual void OnBossFallen() { }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (boss is not { ActorInfo.serverDie: true }) return;
        boss = null;
        OnBossFallen();
    }

    void CallAgain()
    {
        if (boss is not { ActorInfo: { serverDie: false } info, NpcConfig: { } row } known) return;
        var (at, hp, hpEx) = (known.Pos, (uint)info.Hp, info.HpEx);
        boss = null;
        PersonalEnemy.Release(known);
        PersonalEnemy.Create(row.NPCID, E_ActorGroup.Enemy, at, hp, hpEx);
    }

    protected override void OnWon()
    {
        StopAlarms();
        base.OnWon();
    }
}

/// <summary>A personal boss, which the hero fights alone.</summary>
public partial class ClientPersonalBossDungeonStage : ClientBossDungeonStage
{
    protected override bool NeedsRow => false;
    protected override int BossOf(DungeonConfig? row) => PersonalBossModel.Instance.GetBossNpcId(Room.lineId);
}
