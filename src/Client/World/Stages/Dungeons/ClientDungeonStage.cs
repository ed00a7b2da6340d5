using System.Collections;
using Vexal.UI;

/// <summary>
/// Base of all dungeons that the client simulates. The fight starts after the boss's entrance and has a time limit. The server is told when it
/// ends, and sends the rewards.
/// </summary>
public abstract partial class ClientDungeonStage : DungeonStage
{
    const float BossDistance = 5, StartDelay = 0.5f;
    /// <summary>Squared distances from which pets and summoned helpers follow the hero, and from which they appear beside him.</summary>
    const float FollowDistanceSquared = 9, LostDistanceSquared = 400;
    const float StopDistance = 1.5f, SecondsBetweenSteps = 0.4f;
    protected const int LeaveMilliseconds = 10000;

    readonly List<Clock> alarms = [];
    /// <summary>The reports that the client has sent about this dungeon. It sends them again after a reconnect, in case some were lost.</summary>
    readonly List<GameNetPackBasic> reports = [];
    bool hasBegun;
    float nextStepAt;

    protected static DungeonModel Dungeons => DungeonModel.Instance;
    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    protected static Dungeon CurrentDungeon => ClientDungeonStageUtility.dungeonInfo;

    /// <summary>The hero's start position; null for the map's usual one.</summary>
    protected virtual Vector3? StartPosition => null;
    /// <summary>Called once, when no entrance is playing.</summary>
    protected abstract void Begin();
    /// <summary>Called when the server has sent the rewards.</summary>
    protected virtual void OnVictory() => Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, LeaveMilliseconds);

    public override void Initialize()
    {
        base.Initialize();
        Subscribe(true);
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        Subscribe(false);
        StopAlarms();
        // Until the old scene is removed, another step could create enemies, and they would follow the hero to the next map.
        StopRoutines();
        Enabled = false;
    }

    void Subscribe(bool on)
    {
        BossShowModel.Instance.bossShowCompletedEvent -= BeginOnce;
        Dungeons.onDungeonResultEvent -= OnVictory;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= RepeatReports;
        if (!on) return;
        BossShowModel.Instance.bossShowCompletedEvent += BeginOnce;
        Dungeons.onDungeonResultEvent += OnVictory;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += RepeatReports;
    }

    /// <summary>Reports to the server what the hero has done. This may end the dungeon.</summary>
    protected void Report(GameNetPackBasic record)
    {
        reports.Add(record);
        GameNetSystem.Instance.SendInfo(record);
    }

    void RepeatReports() { foreach (var record in reports) GameNetSystem.Instance.SendInfo(record); }

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        if (Hero is { } hero)
        {
            hero.Pos = hero.PrevPos = GActor.SnapToGround((StartPosition ?? GetDefaultStart()) with { Y = 0 });
            foreach (var companion in GetCompanions(hero)) companion.Pos = hero.Pos;
        }
        CameraController.Instance.IfAlive()?.Apply();
        StartRoutine(BeginWithoutShow());
    }

    static IEnumerable<GActorNpcFight> GetCompanions(GA_Hero hero) => GAMgr.Instance.GetAll().OfType<GActorNpcFight>()
        .Where(one => one is GA_Pet or GA_NpcSummonFight && one.ActorInfo.ownerSID == hero.ServerInstID);

    /// <summary>Elsewhere the server leads pets and summoned helpers. Here it doesn't know where the hero is.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Clocks.Game < nextStepAt || Hero is not { } hero) return;
        nextStepAt = Clocks.Game + SecondsBetweenSteps;
        foreach (var companion in GetCompanions(hero))
        {
            float distanceSquared = MathUtility.DistanceSqrtXZ(companion.Pos, hero.Pos);
            // A pet that the player has just chosen is still hidden, far away from any map.
            if (distanceSquared > LostDistanceSquared) companion.Pos = hero.Pos;
            else if (distanceSquared > FollowDistanceSquared) companion.MoveToPosition(hero.Pos, StopDistance, false);
        }
    }

    /// <summary>The hero's data still has his position on the previous map.</summary>
    static Vector3 GetDefaultStart() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.BornPoints is [var first, ..]
        ? GActor.ToWorld((ushort)first.X, (ushort)first.Y) : default;

    IEnumerator BeginWithoutShow()
    {
        yield return Waits.Seconds(StartDelay);
        if (!BossShowModel.BossShowing) BeginOnce();
    }

    void BeginOnce()
    {
        if (hasBegun) return;
        hasBegun = true;
        Begin();
    }

    /// <summary>Returns the dungeon's settings. If there are none, the hero leaves.</summary>
    protected static DungeonConfig? GetConfigOrLeave(Dungeon dungeon)
    {
        if (DungeonConfig.Get(Dungeons.GetDungeonId(dungeon)) is { } row) return row;
        LogBook.Error("No dungeon {0}, line {1}: the hero leaves it", dungeon.mapId, dungeon.lineId);
        ClientDungeonStageUtility.ExitNormalClientDungeon();
        return null;
    }

    protected void RunAfter(double seconds, Action action) => alarms.Add(Clock.AlarmAfter(seconds, action));

    protected void StopAlarms()
    {
        foreach (var clock in alarms) Clock.Stop(clock);
        alarms.Clear();
    }

    /// <summary>Sets the time limit of the fight. The hero leaves when it is over.</summary>
    protected void StartFightTimer(int seconds)
    {
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, seconds * 1000);
        RunAfter(seconds, static () =>
        {
            SysNotifyMgr.Instance.ShowTip("Dungeon_TimeOver");
            ClientDungeonStageUtility.ExitNormalClientDungeon();
        });
    }

    /// <summary>The NPC's position in the tables, or a position in front of the hero.</summary>
    protected static Vector3 GetNpcPosition(int npcId)
    {
        if (GAStaticDefine.TryGetMapNPCLocation(npcId, PlayerDatas.Instance.baseData.MapID, out var found)
            && found.mapId == PlayerDatas.Instance.baseData.MapID)
            return GActor.SnapToGround(new(found.position.X, 0, found.position.Y));
        var ahead = Hero is { } hero ? hero.Pos + hero.Forward * BossDistance : default;
        return GActor.SnapToGround(GActor.TryGetValidPos(ahead, out var walkable) ? walkable : ahead);
    }

    bool isWalkingToNpc;

    /// <summary>If the hero fights automatically, he also walks to an NPC who wants to talk. Returns true when he is there.</summary>
    /// <param name="talkRangeSquared">Squared distance.</param>
    protected bool WalkToNpc(GActor npc, float talkRangeSquared)
    {
        if (BossShowModel.BossShowing || Hero is not { } hero) return false;
        if (hero.aiHandler.IsAuto())
        {
            isWalkingToNpc = true;
            MapTransferUtility.Instance.WalkTo(hero, npc.Pos + MathUtility.ForwardXZ(hero.Pos, npc.Pos));
        }
        else if (isWalkingToNpc && !HeroControl.Instance.IsAutoOn)
        {
            // The player has turned Auto off on the way.
            isWalkingToNpc = false;
            MapTransferUtility.Instance.Clear();
            hero.StopPathFind();
        }
        else if (isWalkingToNpc && hero.IsIdle())
        {
            isWalkingToNpc = false;
            return MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) <= talkRangeSquared;
        }
        return false;
    }

    protected static void RemoveNpc(GActor npc)
    {
        GAMgr.Instance.ServerDie(npc.ServerInstID);
        GAMgr.Instance.Release(npc);
    }

    protected static T CreateNpc<T>(int npcId, E_ActorGroup group, Vector3 position, float angle) where T : GActorNpcNoFight, new()
    {
        var npc = GAMgr.Instance.ReqClntNoFightNpc<T>((uint)npcId, group);
        npc.Pos = GActor.SnapToGround(position);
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
    const int DefaultSeconds = 300;

    GA_NpcClientFightBoss? boss;
    /// <summary>The boss that was requested from the server and hasn't appeared yet.</summary>
    (int Npc, Vector3 Position, uint Hp, uint HpEx)? awaitedBoss;

    protected abstract int GetBossId(DungeonConfig? row);
    protected virtual bool NeedsConfig => true;

    public override void Initialize()
    {
        base.Initialize();
        PersonalEnemy.OnNpcAppear += OnAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += RecreateBoss;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        PersonalEnemy.OnNpcAppear -= OnAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= RecreateBoss;
        boss = null;
    }

    void OnAppear(GA_NpcClientFightNorm npc) { if (npc is GA_NpcClientFightBoss newBoss) (boss, awaitedBoss) = (newBoss, null); }

    protected override void Begin()
    {
        var row = DungeonConfig.Get(Dungeons.GetDungeonId(CurrentDungeon));
        if (NeedsConfig && (row = GetConfigOrLeave(CurrentDungeon)) is null || GetBossId(row) is not (> 0 and var npc)) return;
        StartFightTimer(row?.StepSeconds.ElementAtOrDefault(1) is > 0 and var time ? time : DefaultSeconds);
        awaitedBoss = (npc, GetNpcPosition(npc), 0, 0);
        RequestBoss();
    }

    void RequestBoss()
    {
        if (awaitedBoss is var (npc, position, hp, hpEx)) PersonalEnemy.Create(npc, E_ActorGroup.Enemy, position, hp, hpEx);
    }

    /// <summary>Called once, when the boss has died.</summary>
    protected virtual void OnBossKilled() { }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (boss is not { ActorInfo.serverDie: true }) return;
        boss = null;
        OnBossKilled();
    }

    /// <summary>Called after a reconnect. The server has removed the boss, or has never received the request for him.</summary>
    void RecreateBoss()
    {
        if (boss is { ActorInfo: { serverDie: false } info, NpcConfig: { } row } oldBoss)
            (boss, awaitedBoss) = (null, (row.NPCID, oldBoss.Pos, (uint)info.Hp, info.HpEx));
        if (awaitedBoss is not null) PersonalEnemy.ReleaseAll();
        RequestBoss();
    }

    protected override void OnVictory()
    {
        StopAlarms();
        base.OnVictory();
    }
}

/// <summary>A personal boss, which the hero fights alone.</summary>
public partial class ClientPersonalBossDungeonStage : ClientBossDungeonStage
{
    protected override bool NeedsConfig => false;
    protected override int GetBossId(DungeonConfig? row) => PersonalBossModel.Instance.GetBossNpcId(CurrentDungeon.lineId);
}
