using System.Collections;

namespace Vexal.UI;

/// <summary>Incident of the hazy region: the hero kills a boss, which opens the way to a treasure, and gathers it.</summary>
public partial class ClientHazyPreciousDungeonStage : ClientDungeonStage
{
    public enum Step { None, Prepare, Fight, Collect, Over }

    const int PathEffect = 1051;
    const float s_PreciousAngle = -29.531f, s_PreciousEffectAngle = 77;

    static readonly Vector3 s_PlayerPosition = new(17.609f, 5.469f, 2.233f), s_BossPosition = new(11.46125f, 5.810412f, 11.24522f);
    static readonly Vector3 s_PreciousPosition = new(5.76f, 6.708447f, 23.48f), s_PreciousEffectPosition = new(5.8f, 6.708447f, 23.34f);
    static readonly Vector3 s_IndicationPosition = new(12.1f, 6, 11.95f), s_IndicationAngle = new(0, -30.74f, 0);
    static readonly int closedState = MachineAsset.Hash("Idle_0"), openState = MachineAsset.Hash("Dead_4");

    int[] stepTimes = [];
    int m_BossNpcId, m_PreciousNpcId, m_PreciousEffectNpcId;
    uint m_PreciousSid;
    SFXController? m_Indication, m_PreciousEffect;
    GA_NpcClientFightBoss? clientBoss;
    GA_NpcClientCollect? clientPrecious;
    WalkBlock? s_Obstacle;
    Step m_Step;

    static SFXPlayUtility Effects => SFXPlayUtility.Instance;
    protected override Vector3? StartPosition => s_PlayerPosition;

    public override void Initialize()
    {
        base.Initialize();
        UnloadAssets();
        ClientCollectUtility.OnCollectFinished += OnCollectFinished;
        PersonalEnemy.OnNpcAppear += OnNpcAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnPlayerLoginOk;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        UnloadAssets();
        ClientCollectUtility.OnCollectFinished -= OnCollectFinished;
        PersonalEnemy.OnNpcAppear -= OnNpcAppear;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= OnPlayerLoginOk;
    }

    protected override void Begin()
    {
        if (GetConfigOrLeave(CurrentDungeon) is not { } row) return;
        stepTimes = row.StepSeconds;
        if (row.NpcIds is [var boss, var precious, var seal, ..])
            (m_BossNpcId, m_PreciousNpcId, m_PreciousEffectNpcId) = (boss, precious, seal);
        step = Step.Prepare;
    }

    public Step step
    {
        get => m_Step;
        set
        {
            if (m_Step == value) return;
            if (m_Step == Step.Collect) StopAlarms();
            if (m_Step == Step.Fight) m_PreciousEffect.IfAlive()?.Owner.FindBelow<AnimationStateMachine>(true)?.Play(openState, 0);
            m_Step = value;
            switch (value)
            {
                case Step.Prepare: Prepare(); break;
                case Step.Fight: Fight(); break;
                case Step.Collect: OpenPath(); break;
                case Step.Over: StartLeaving(); break;
            }
            UpdateMissionData();
        }
    }

    int GetStepSeconds(Step step)
    {
        var (index, fallback) = step switch { Step.Prepare => (0, 3), Step.Fight => (1, 480), Step.Over => (2, 10), _ => (-1, 0) };
        return index >= 0 && index < stepTimes.Length ? stepTimes[index] : fallback;
    }

    void Prepare()
    {
        int seconds = GetStepSeconds(Step.Prepare);
        Dungeons.UpdateCoolDown(DungeonCoolDownType.WaitStart, seconds * 1000);
        RunAfter(seconds, () => step = Step.Fight);
    }

    void Fight()
    {
        InitializeBoss();
        CreatePrecious();
        if (NPCConfig.Get(m_PreciousEffectNpcId) is { NPCEffect: > 0 and var seal })
            m_PreciousEffect = Play(seal, s_PreciousEffectPosition, new(0, s_PreciousEffectAngle, 0));
        m_PreciousEffect?.Owner.FindBelow<AnimationStateMachine>(true)?.Play(closedState, 0);
        s_Obstacle = SoMap.CreateImpasse.General(new(7.38f, 0, 20.62f), new Vector3(0, -27.4f, 0), new Vector3(5.07f, 1, 0.43f));
        StartFightTimer(GetStepSeconds(Step.Fight));
    }

    void CreatePrecious()
    {
        clientPrecious = CreateNpc<GA_NpcClientCollect>(m_PreciousNpcId, E_ActorGroup.FuncNpc, s_PreciousPosition, s_PreciousAngle);
        m_PreciousSid = clientPrecious.ServerInstID;
    }

    static SFXController? Play(int effect, Vector3 position, Vector3 angles)
    {
        var played = Effects.PlayBattleEffect(effect, GActor.SnapToGround(position), Vector3.UnitZ, 1);
        if (played is not null) (played.At.Angles, played.duration) = (angles, 0);
        return played;
    }

    void InitializeBoss()
    {
        if (clientBoss is not { } oldBoss)
        {
            PersonalEnemy.Create(m_BossNpcId, E_ActorGroup.Enemy, s_BossPosition, 0, 0);
            return;
        }
        var (position, hp, hpEx) = (oldBoss.Pos, (uint)oldBoss.ActorInfo.Hp, oldBoss.ActorInfo.HpEx);
        clientBoss = null;
        PersonalEnemy.Release(oldBoss);
        PersonalEnemy.Create(m_BossNpcId, E_ActorGroup.Enemy, position, hp, hpEx);
    }

    void OnNpcAppear(GA_NpcClientFightNorm npc) { if (npc is GA_NpcClientFightBoss boss) clientBoss = boss; }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (step == Step.Fight && clientBoss is { ActorInfo.serverDie: true }) step = Step.Collect;
    }

    /// <summary>The time limit of the fight keeps running. If the hero is too slow, he gets nothing.</summary>
    void OpenPath()
    {
        // The rooms are open, so the hero can walk around the barrier and gather the treasure too early. Then it is there again now.
        if (clientPrecious is null) CreatePrecious();
        m_Indication = Play(PathEffect, s_IndicationPosition, s_IndicationAngle);
        RemoveObstacle();
        StartRoutine(CoWalk());
    }

    /// <summary>Leads the hero to the treasure. While Auto is off, the player leads him.</summary>
    IEnumerator CoWalk()
    {
        yield return Waits.Seconds(2);
        while (!HazyRegionModel.Instance.auto && !HeroControl.Instance.IsAutoOn) yield return null;
        if (Hero is not { } hero || clientPrecious is not { } precious) yield break;
        if (HazyRegionModel.Instance.auto) MapTransferUtility.Instance.StartTripToNpc(m_PreciousNpcId, 0);
        else MapTransferUtility.Instance.WalkTo(hero, precious.Pos + MathUtility.ForwardXZ(hero.Pos, precious.Pos));
    }

    void StartLeaving()
    {
        int seconds = GetStepSeconds(Step.Over);
        StopAlarms();
        Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, seconds * 1000);
        RunAfter(seconds, ClientDungeonStageUtility.ExitNormalClientDungeon);
    }

    void OnCollectFinished(uint id)
    {
        if (id != m_PreciousSid) return;
        // The object has been removed and may already be reused.
        clientPrecious = null;
        // While the boss lives, the server gives nothing for the treasure.
        if (step == Step.Fight) return;
        ClientSceneManager.Instance.lastDeadPos = GActor.SnapToGround(s_PreciousPosition);
        Report(new CA234_tagCMGetCustomSceneCollectAward { NPCID = (uint)m_PreciousNpcId });
    }

    protected override void OnVictory() => step = Step.Over;
    void OnPlayerLoginOk() { if (step == Step.Fight) InitializeBoss(); }

    void UpdateMissionData() =>
        Dungeons.UpdateFakeDungeonMission(CurrentDungeon.mapId, new() { lineID = CurrentDungeon.lineId, step = step < Step.Collect ? 1 : 2 });

    void RemoveObstacle()
    {
        s_Obstacle.IfAlive()?.Owner.Destroy();
        s_Obstacle = null;
    }

    void UnloadAssets()
    {
        Effects.Release(m_Indication);
        Effects.Release(m_PreciousEffect);
        if (clientPrecious is { ActorInfo.serverDie: false } precious && GAMgr.Instance.GetBySID(precious.ServerInstID) == precious)
            RemoveNpc(precious);
        (m_Indication, m_PreciousEffect, clientPrecious) = (null, null, null);
        clientBoss = null;
        RemoveObstacle();
    }
}
