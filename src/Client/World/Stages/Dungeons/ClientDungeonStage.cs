using System.Collections;
using Vexal.UI;

/// <summary>
/// What dungeons have in common that this client plays alone: they begin when the entrance of their boss is over, run against a clock,
/// and leave by themselves. The server hears of the end and answers with what the hero has won.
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

    /// <summary>Where the hero stands when it begins; none for the map's own place.</summary>
    protected virtual Vector3? Arrival => null;
    /// <summary>Once, as soon as nobody plays an entrance.</summary>
    protected abstract void Begin();
    /// <summary>The server has counted what he has won.</summary>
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

    /// <summary>The hero's record still has a place of the map that he came from.</summary>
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

    /// <summary>The row of the dungeon that the hero asked for. Without one there is nothing to play, and he goes home.</summary>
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

    /// <summary>The fight may last so long; then the hero has to leave.</summary>
    protected void FightFor(int seconds)
    {
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, seconds * 1000);
        After(seconds, ClientDungeonStageUtility.ExitNormalClientDungeon);
    }

    /// <summary>Where the tables have somebody on this map, else before the hero.</summary>
    protected static Vector3 PlaceOf(int npcId)
    {
        if (GAStaticDefine.TryGetMapNPCLocation(npcId, PlayerDatas.Instance.baseData.MapID, out var found)
            && found.mapId == PlayerDatas.Instance.baseData.MapID)
            return GActor.SnapToGround(new(found.position.X, 0, found.position.Y));
        var ahead = Hero is { } hero ? hero.Pos + hero.Forward * Ahead : default;
        return GActor.SnapToGround(GActor.TryGetValidPos(ahead, out var free) ? free : ahead);
    }

    bool walksUp;

    /// <summary>A hero who fights by himself also walks up to whoever wants to speak to him. True when he is there.</summary>
    /// <param name="earshot">Squared.</param>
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

/// <summary>One boss, whose health the server keeps. After a broken line it stands again where it stood, with what was left of it.</summary>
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

    /// <summary>Once.</summary>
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

/// <summary>A great beast that waits for one hero alone.</summary>
public partial class ClientPersonalBossDungeonStage : ClientBossDungeonStage
{
    protected override bool NeedsRow => false;
    protected override int BossOf(DungeonConfig? row) => PersonalBossModel.Instance.GetBossNpcId(Room.lineId);
}
