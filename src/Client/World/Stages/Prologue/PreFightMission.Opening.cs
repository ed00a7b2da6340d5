using System.Collections;
using Vexal.UI;

// First half of the prologue: the hero appears on an island in the clouds, is carried to a second one, and breaks the stones that block his way.
public partial class PreFightMission
{
    const int Greeter = 10104001, Guide = 10104002, Rock = 1000;
    const int ArrivalEffect = 1041, BarrierEffect = 1040, PathEffect = 1051, ArrowEffect = 1052, CloudSeatEffect = 1044, FirstCloudEffect = 1066;
    const int HandEffect = 1049, StickEffect = 1095, AttackButtonEffect = 1096, RockSound = 251;

    static readonly Vector3 m_FirstTrransferStartPos = new(183.84f, 62.44f, 25.56f), m_FirstTrransferEndPos = new(161.33f, 51.545f, 34.84f);
    static readonly Vector3 startPosition = new(188.984f, 62.47324f, 26.092f), greeterPosition = new(189.5f, 62.5625f, 27.85f),
        guidePosition = new(147.044f, 51.51167f, 38.064f);
    static readonly Vector3 rocksPosition = new(152.8f, 51.511f, 35.95f), talkPosition = new(147.106f, 51.494f, 38.01f),
        arena = new(124.65f, 51.494f, 33.01f);
    static readonly Vector2 buttonSize = new(178, 178), rowSize = new(276, 72);

    enum E_AfterAttackType { None, RefreshRock }

    GA_NpcClientFunc? m_FuncNpc;
    SFXController? m_MoveToEffect, m_ObstacleEffect, m_KC_Yun;
    SimpleMapTrasfer? m_SimpleTransfer;
    WalkBlock? m_Obstacle;
    HeadUpQuestSign? m_QuestSign;
    bool m_CamAnimOver, m_Is_Step_2_KillRockFinished;
    E_AfterAttackType m_AfterAttackType;

    /// <summary>Camera flights and other parts of a step that take some time.</summary>
    readonly List<Routine?> runningParts = [];

    void StartSteps(IEnumerator steps)
    {
        runningParts.RemoveAll(static one => one is not { Done: false });
        runningParts.Add(VexalGame.Instance.StartRoutine(steps));
    }

    /// <summary>Starts the prologue, or continues it at the step that the server has stored.</summary>
    public void Start()
    {
        ClearScene();
        // After a reconnect the step begins again, so what is left of it from before must not unlock the hero or move the camera.
        foreach (var part in runningParts) VexalGame.Instance.StopRoutine(part);
        mDestroy = IsHeroCanCastSkill = m_Is_Step_2_KillRockFinished = false;
        SpecialGuideId = BlockedGuide;
        HideInterfaceParts();
        CreateMissingMonsters();
        if (GetStatus(Talk) == Accepted) StartFirstStep();
        else if (GetStatus(Stones) is { } stones) ResumeAtStones(stones);
        else if (GetStatus(Guardian) is { } guardian) ResumeAtGuardian(guardian);
    }

    static void PlaceHero(ushort x, ushort y)
    {
        if (Hero is not { } hero) return;
        hero.StopAll();
        hero.InitBornPos(x, y);
        CameraController.Instance.IfAlive()?.Apply();
    }

    void StartFirstStep()
    {
        LockHero(true);
        Show(Tasks, false);
        Show(Joystick, false);
        DebugEx.Log("未开始第一个任务...");
        PlaceHero(378, 52);
        if (Hero is { } hero) hero.Pos = GActor.SnapToGround(startPosition);
        var camera = CameraController.Instance.IfAlive();
        camera?.Apply();
        camera?.PlayAnimationClip("Map000_kaishir");
        m_KC_Yun = Effects.PlayBattleEffect(FirstCloudEffect, startPosition, Vector3.UnitZ, 1);
        m_CamAnimOver = true;
        m_FuncNpc = CreateFuncNpc(Greeter, greeterPosition, new(0, 168, 0));
        FaceEachOther(m_FuncNpc);
    }

    static void FaceEachOther(GActor? npc)
    {
        if (npc is null || Hero is not { } hero || MathUtility.ForwardXZ(npc.Pos, hero.Pos) is var direction && direction == default) return;
        hero.Forward = hero.destForward = direction;
        npc.Forward = npc.destForward = -direction;
        SelectionManager.Request(SelectionManager.E_Type.Green, npc, 1);
    }

    void ResumeAtStones(byte status)
    {
        LockHero(false);
        if (status == Accepted)
        {
            Show(Tasks, false);
            PlaceHero(322, 70);
            Step_2_TransferFinished();
        }
        else if (status == Done)
        {
            PlaceHero(300, 75);
            Show(Portrait);
            Show(AttackPanel);
            BlockWay(new(144.03f, 0, 34.77f), new(8.5f, 1, 3), new(145.79f, 51.9f, 34.711f));
            Step_2_KillRockFinished();
        }
    }

    void ResumeAtGuardian(byte status)
    {
        LockHero(false);
        if (status == Accepted)
        {
            Show(Portrait);
            Show(AttackPanel);
            updateAI = false;
            PlaceHero(270, 66);
            StartBoss(isResumed: true);
            return;
        }
        PlaceHero(256, 68);
        Step_4_BossKilled();
        m_FuncNpc ??= CreateFuncNpc(SmallGuardian, new(126, 0, 34), default);
        FaceEachOther(m_FuncNpc);
    }

    /// <summary>Called once a frame during the prologue.</summary>
    public void Update()
    {
        for (int i = 0; i < refreshNpcHandlerList.Count; i++) refreshNpcHandlerList[i].Update();
        if (m_CamAnimOver && CameraController.Instance is not { IsPlayingAnim: true })
        {
            m_CamAnimOver = false;
            Effects.Release(m_KC_Yun);
            m_KC_Yun = null;
            OpenDialogue(1000, Step_1_TalkFinished);
        }
        UpdateGuardian();
        if (GA_Hero.s_MapSwitching && Hero is { } hero && hero.IsRun()) hero.IdleImmediate();
    }

    void BlockWay(Vector3 wall, Vector3 size, Vector3 effectPosition)
    {
        UnblockWay();
        m_Obstacle = SoMap.CreateImpasse.General(wall, new(0, 84.09f, 0), size);
        m_ObstacleEffect = PlayTurned(BarrierEffect, effectPosition, new(0, 84, 0));
    }

    void UnblockWay()
    {
        m_Obstacle.IfAlive()?.Owner.Destroy();
        m_Obstacle = null;
        ReleaseEffect(ref m_ObstacleEffect);
    }

    static void ReleaseEffect(ref SFXController? effect)
    {
        Effects.Release(effect);
        effect = null;
    }

    /// <summary>The effect plays until it is released.</summary>
    static SFXController? PlayTurned(int effect, Vector3 position, Vector3 angles)
    {
        var played = Effects.PlayBattleEffect(effect, position, Vector3.UnitZ, 1);
        if (played is null) return null;
        played.duration = 0;
        played.At.Angles = angles;
        return played;
    }

    /// <summary>The trigger that all steps share. It notices or carries the hero, and each step moves it to another position.</summary>
    SimpleMapTrasfer Transfer
    {
        get
        {
            if (m_SimpleTransfer.IfAlive() is { } existing) return existing;
            var triggerObject = new TreeObject("Prologue transfer") { Layer = LayerUtility.MapTrigger };
            triggerObject.At.Position = m_FirstTrransferStartPos;
            triggerObject.Add<TriggerArea>(static room => (room.Radius, room.Size) = (0.5f, new(1, 10, 1)));
            return m_SimpleTransfer = triggerObject.Add<SimpleMapTrasfer>();
        }
    }

    void CallWhenHeroArrives(Vector3 place, float width, Action onArrived)
    {
        var trigger = Transfer;
        (trigger.At.Position, trigger.At.Scale) = (place, new(width));
        trigger.Init(-1, place, false, null, onArrived);
    }

    void Step_1_TalkFinished()
    {
        LockHero(false);
        ReportEvent(FirstTalkOver);
        m_MoveToEffect = PlayTurned(ArrivalEffect, new(183.921f, 62.44f, 25.684f), new(90, 0, 0));
        Show(Joystick);
        ShowPointer("Operate3", StickButton, new(144, 144));
        var cloud = Transfer;
        (cloud.At.Position, cloud.At.Scale, cloud.curveType) = (m_FirstTrransferStartPos, Vector3.One, 1);
        cloud.Init(CloudSeatEffect, m_FirstTrransferEndPos, true, () =>
        {
            ReleaseEffect(ref m_MoveToEffect);
            StopPartEffects();
            HidePointer();
        }, Step_2_TransferFinished);
        PlayPartEffect(HandEffect, StickButton);
        PlayPartEffect(StickEffect, StickButton);
        DebugEx.Log("第一个任务已经结束...");
    }

    void Step_2_TransferFinished()
    {
        if (m_FuncNpc is { } greeter) RemoveNpc(greeter);
        m_FuncNpc = null;
        BlockWay(new(144.03f, 0, 34.77f), new(8.5f, 1, 3), new(145.79f, 51.9f, 34.711f));
        CallWhenHeroArrives(new(151.55f, 51.46f, 36.21f), 14, ShowAttackGuide);
        StartSteps(LookNpcBorn());
        DebugEx.Log("移动到第二个平台已经结束...");
    }

    void ShowAttackGuide()
    {
        Show(AttackPanel);
        HidePointer();
        StopPartEffects();
        PlayPartEffect(AttackButtonEffect, AttackButton);
        CallAfterSkill(E_AfterAttackType.RefreshRock);
        ShowPointer("Operate4", AttackButton, buttonSize);
    }

    void CallAfterSkill(E_AfterAttackType action)
    {
        m_AfterAttackType = action;
        Skill.OnSkillCast -= OnCastSkill;
        Skill.OnSkillCast += OnCastSkill;
    }

    void OnCastSkill(uint caster, int skillID)
    {
        if (caster != PlayerDatas.Instance.PlayerId) return;
        Skill.OnSkillCast -= OnCastSkill;
        if (m_AfterAttackType == E_AfterAttackType.RefreshRock)
        {
            HidePointer();
            ShowMessage("Operate7");
            StopPartEffects();
            if (GetMissionTrigger(Stones) is { } trigger) StartWaves(trigger);
            Show(Portrait);
            updateAI = true;
        }
        else HidePointer();
        m_AfterAttackType = E_AfterAttackType.None;
    }

    /// <summary>The camera shows the place where the stones appear, and then returns to the hero.</summary>
    IEnumerator LookNpcBorn()
    {
        const float arrivedSquared = 0.01f, speed = 4, maxSeconds = 4;
        LockHero(true);
        if (CameraController.Instance.IfAlive() is { } camera && Hero is { } hero)
        {
            camera.SetLookTarget(null);
            camera.At.Position = hero.Pos;
            yield return Waits.Seconds(0.5f);
            for (float left = maxSeconds; left > 0 && !mDestroy
                && MathUtility.DistanceSqrtXZ(camera.At.Position, rocksPosition) > arrivedSquared; left -= Clocks.Step)
            {
                camera.At.Position = Vector3.Lerp(camera.At.Position, rocksPosition, MathF.Min(1, Clocks.Step * speed));
                yield return null;
            }
        }
        if (!mDestroy)
        {
            RefreshRockNPC();
            yield return Waits.Seconds(2.7f);
        }
        CameraController.Instance.IfAlive()?.SetLookTarget(Hero?.Root);
        if (mDestroy) yield break;
        Show(Tasks);
        yield return Waits.Seconds(0.5f);
        if (mDestroy) yield break;
        LockHero(false);
        ShowPointer("Operate5", TaskRow, rowSize, direction: 3, click: true);
    }

    void RefreshRockNPC()
    {
        const string asset = "EarlyStageFirstWaveRock";
        if (BuiltInLoader.LoadScriptableObject<EarlyStageFirstWaveRock>(asset) is not { data.Length: > 0 } wave) return;
        foreach (var rockData in wave.data)
        {
            if (CreateClntNorm(rockData.npcID, rockData.position, rockData.eularAngle) is not { } rock) continue;
            PlayAppear(rock);
            RegisterNpc(Stones, rock);
        }
        SoundPlayer.Instance.PlayUIAudio(RockSound);
    }

    void Step_2_KillRockFinished()
    {
        if (m_Is_Step_2_KillRockFinished) return;
        HidePointer();
        HideMessage();
        needCreate1002 = m_Is_Step_2_KillRockFinished = true;
        if (m_FuncNpc is null && (m_FuncNpc = CreateFuncNpc(Guide, guidePosition, new(0, 121, 0))) is { MP_Name: { } nameNode })
            m_QuestSign = HeadUpQuestSign.RequireHeadUpQuestSign(default, nameNode, 0, CameraController.Instance?.CameraObject);
        CallWhenHeroArrives(talkPosition, 5, () =>
        {
            ReleaseEffect(ref m_MoveToEffect);
            StopHero();
            HidePointer();
            OpenDialogue(1001, Step_2_TalkFinished);
        });
        ShowPointer("Operate1", TaskRow, rowSize, direction: 3, click: true);
        if (Hero is { Root: { } root } && (m_MoveToEffect = Effects.Play(ArrowEffect, root, 1)) is { } arrow)
        {
            arrow.duration = 0;
            arrow.Owner.GetOrAdd<FacingTargetY>().target = m_FuncNpc?.Root;
        }
        StartSteps(WalkWhenIdle(talkPosition));
    }

    /// <summary>Sends the hero to the next place as soon as he has nothing else to do.</summary>
    IEnumerator WalkWhenIdle(Vector3 place)
    {
        while (!mDestroy && Hero?.IsIdle() != true) yield return null;
        if (!mDestroy) Hero?.MoveToPosition(place, 0, true);
    }

    void Step_2_TalkFinished()
    {
        m_QuestSign.IfAlive()?.Recycle();
        m_QuestSign = null;
        updateAI = false;
        UnblockWay();
        m_MoveToEffect = PlayTurned(PathEffect, new(147.3f, 51.6f, 34.68f), new(0, -94.42f, 0));
        m_ObstacleEffect = PlayTurned(PathEffect, new(136.17f, 51.6f, 33.72f), new(0, -94.42f, 0));
        ShowPointer("Operate6", TaskRow, rowSize, direction: 3, click: true);
        CallWhenHeroArrives(arena, 20, () => StartBoss(isResumed: false));
        ReportEvent(SecondTalkOver);
    }
}
