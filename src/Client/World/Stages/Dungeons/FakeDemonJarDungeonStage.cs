using System.Collections;
using Vexal.UI;

/// <summary>
/// A demon jar fight for a hero who is alone. It looks like a fight with other players: the client simulates them, and a boss that can't be
/// killed. When the time is over, the client reports the hero's rank and damage.
/// </summary>
public partial class FakeDemonJarDungeonStage : ClientDungeonStage
{
    const int ShownRanks = 5, MaxNameTries = 20;
    const float IdleSeconds = 2;

    static readonly Vector3 SCENE_CENTER = new(8.35f, 6.37f, 9.7f), heroPosition = new(13, 0, 10);

    /// <summary>An entry of the damage ranking.</summary>
    sealed class FakePlayer
    {
        internal string name = "";
        internal int hurt;
        internal bool isHero;
    }

    readonly List<FakePlayer> fakePlayerDatas = [];
    /// <summary>The simulated players and their actors. A reconnect can remove the actors.</summary>
    readonly List<(GActorPlayerBase.PlayerInfo Info, GActor Actor)> fakePlayers = [];
    FakePlayer hero = new();
    DemonJarConfig? demonJarConfig;
    GA_NpcClientFightBoss? boss;
    bool fighting, isReconnected;
    float surplusTime, totalTime, lastHurtTimeRecorder;
    int myRank = 1;

    internal static FakeDemonJarDungeonStage? Current => StageLoad.IsValid() ? StageLoad.Instance.currentStage as FakeDemonJarDungeonStage : null;
    static PlayerDatas Data => PlayerDatas.Instance;
    protected override Vector3? StartPosition => heroPosition;

    public override void Initialize()
    {
        base.Initialize();
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnBeforeInitailesPlayerInfo;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
        AttackHandler.OnAttackTarget += OnPlayerAttack;
    }

    public override void UnInitialize()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnBeforeInitailesPlayerInfo;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= OnMapInitOk;
        AttackHandler.OnAttackTarget -= OnPlayerAttack;
        if (boss is { } oldBoss) RemoveNpc(oldBoss);
        ForgetBoss();
        base.UnInitialize();
    }

    protected override void Begin()
    {
        demonJarConfig = DemonJarConfig.GetValues().OrderBy(static row => row.NPCID)
            .FirstOrDefault(static row => row.LineID == CurrentDungeon.lineId);
        if (demonJarConfig is not { Time: > 0 } row)
        {
            LogBook.Error("No demon jar on line {0}: the hero leaves it", CurrentDungeon.lineId);
            ClientDungeonStageUtility.ExitNormalClientDungeon();
            return;
        }
        (totalTime, surplusTime, fighting) = (row.Time, row.Time, true);
        hero = new() { name = Data.baseData.PlayerName, isHero = true };
        CreateBoss(row);
        UpdateDungeonHelpInfo();
        StartRoutine(Co_CreateFakePlayers(row, Chance.Int(4, 6)));
    }

    void CreateBoss(DemonJarConfig row)
    {
        ForgetBoss();
        boss = GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightBoss>((uint)row.NPCID, E_ActorGroup.Enemy);
        if (boss is null) return;
        boss.Pos = boss.BornPos = GActor.SnapToGround(SCENE_CENTER);
        boss.LockTargetSID = Data.PlayerId;
        boss.OnAttackObj += OnHeroHit;
    }

    /// <summary>The boss's actor may be reused for another NPC.</summary>
    void ForgetBoss()
    {
        if (boss is not null) boss.OnAttackObj -= OnHeroHit;
        boss = null;
    }

    /// <summary>If the boss hits the hero with a skill that he could have dodged, the other players gain damage.</summary>
    void OnHeroHit(uint targetId, int skill)
    {
        if (SkillConfig.Get(skill) is not { CastTime: > 0 }) return;
        foreach (var player in fakePlayerDatas) player.hurt += (int)(hero.hurt * Chance.Float(0.01f, 0.045f));
        UpdateDungeonHelpInfo();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!fighting || surplusTime <= 0 || GameNetSystem.Instance.netState != GameNetSystem.NetState.Connected) return;
        surplusTime -= Clocks.Step;
        if (Clocks.Real - lastHurtTimeRecorder > IdleSeconds) AddFakePlayerHurt();
        if (boss is null or { ActorInfo.serverDie: true }) CreateBoss(demonJarConfig!);
        if (surplusTime <= 0) ProcessBossDead();
    }

    void ProcessBossDead()
    {
        fighting = false;
        Report(new CB101_tagCMClientEndFB
        {
            MapID = MapIds.DemonJar, LineID = (ushort)demonJarConfig!.LineID, Data1 = (uint)myRank, Data2 = (uint)hero.hurt,
        });
        if (boss is not { } deadBoss) return;
        ForgetBoss();
        deadBoss.ActorInfo.serverDie = true;
        GAMgr.Instance.ServerDie(deadBoss.ServerInstID);
        deadBoss.Die();
    }

    /// <summary>While the hero does nothing, the other players continue at their average speed.</summary>
    void AddFakePlayerHurt()
    {
        lastHurtTimeRecorder = Clocks.Real;
        float passed = MathF.Max(1, totalTime - surplusTime);
        foreach (var player in fakePlayerDatas) player.hurt += (int)(player.hurt / passed);
        UpdateDungeonHelpInfo();
    }

    public void AddHeroHurt(int value)
    {
        lastHurtTimeRecorder = Clocks.Real;
        hero.hurt += value;
        foreach (var player in fakePlayerDatas) player.hurt += (int)(Chance.Float(0.7f, 0.95f) * value);
        UpdateDungeonHelpInfo();
    }

    void UpdateDungeonHelpInfo()
    {
        FakePlayer[] ranking = [.. fakePlayerDatas.Append(hero).OrderByDescending(static one => one.hurt)];
        myRank = Array.IndexOf(ranking, hero) + 1;
        Dungeons.UpdateFakeDungeonMission(MapIds.DemonJar, new()
        {
            lineID = CurrentDungeon.lineId, remainHPPer = (int)(MathF.Max(0, surplusTime) / totalTime * 1000000),
            hpReduceSpeed = (int)(10000 / totalTime),
            hurtInfo = [.. ranking.Select(static (one, index) => new DungeonHurt { playerName = one.name, hurt = one.hurt, rank = index + 1 })
                .Where(one => one.rank <= ShownRanks || one.rank == myRank)],
        });
    }

    /// <summary>The simulated players appear one after another.</summary>
    IEnumerator Co_CreateFakePlayers(DemonJarConfig row, int count)
    {
        yield return Waits.Seconds(2);
        for (; count > 0; count--)
        {
            var info = CreateFakePlayer(row);
            fakePlayers.Add((info, CreatePlayer(info)));
            fakePlayerDatas.Add(new() { name = info.name });
            yield return Waits.Seconds(Chance.Int(2, 5));
        }
    }

    static GActor CreatePlayer(GActorPlayerBase.PlayerInfo info) => GAMgr.Instance.ReqClntPlayer<GA_PlayerClient>(info, E_ActorGroup.User);
    static bool IsGone(GActor? actor) => actor is null || GAMgr.Instance.GetByCID(actor.ClientInstID) != actor;

    GActorPlayerBase.PlayerInfo CreateFakePlayer(DemonJarConfig row)
    {
        int job = 1;
        string name = "";
        for (int tries = 0; tries < MaxNameTries && (name == "" || name == hero.name || fakePlayerDatas.Exists(one => one.name == name)); tries++)
        {
            job = GeneralDefine.openJobs is { Length: > 0 } jobs ? jobs[Chance.Int(0, jobs.Length)] : 1;
            name = RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job);
        }
        float health = Data.baseData.HP;
        return new()
        {
            hp = (uint)(Chance.Float(0.5f, 0.9f) * health), maxHp = (uint)(Chance.Float(0.9f, 1) * health), job = (byte)job,
            level = (ushort)Data.baseData.LV,
            pos = GActor.SnapToGround(SCENE_CENTER + new Vector3(Chance.Float(-2, 2), 0, Chance.Float(-2, 2))), name = name,
            itemDatas = ChooseEquipment(row, job),
        };
    }

    static GActorPlayerBase.CEquipInfo[] ChooseEquipment(DemonJarConfig row, int job)
    {
        const int atLeast = 3;
        int[] items = job switch { 1 => row.Job1, 2 => row.Job2, 3 => row.Job3, _ => null } ?? [];
        if (items.Length > atLeast && Chance.Int(0, 2) == 0) items = items[..atLeast];
        return [.. items.Select(static id => new GActorPlayerBase.CEquipInfo(id, ItemConfig.Get(id)?.EquipPlace ?? 0))];
    }

    /// <summary>The boss's health doesn't fall. The health bar only moves a little.</summary>
    void OnPlayerAttack(uint attacker, uint victim, byte type, uint damage)
    {
        if (boss is not { } current || current.ServerInstID != victim) return;
        TargetBriefInfo.OnRefreshBossLifeBar(victim, current.NpcConfig?.NPCID ?? 0, (ulong)Chance.Int(0, 1000), 1000);
    }

    void OnBeforeInitailesPlayerInfo() => isReconnected = true;

    void OnMapInitOk()
    {
        if (!isReconnected || demonJarConfig is not { } row) return;
        isReconnected = false;
        if (surplusTime > 0)
        {
            if (IsGone(boss)) CreateBoss(row);
            UpdateDungeonHelpInfo();
            for (int i = 0; i < fakePlayers.Count; i++)
                if (IsGone(fakePlayers[i].Actor)) fakePlayers[i] = (fakePlayers[i].Info, CreatePlayer(fakePlayers[i].Info));
        }
        else if (fighting) ProcessBossDead();
        else Dungeons.ExitCurrentDungeon();
    }
}
