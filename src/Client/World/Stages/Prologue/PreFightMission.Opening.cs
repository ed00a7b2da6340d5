using System.Collections;
using Vexal.UI;

// First half of the prologue: the hero appears on an island in the clouds, is carried to a second one, and breaks the stones that block his way.
public partial class PreFightMission
{
    const int Greeter = 10104001, Guide = 10104002, Rock = 1000;
    const int ArrivalLight = 1041, WallLight = 1040, WayLight = 1051, ArrowEffect = 1052, CloudSeat = 1044, FirstCloud = 1066;
    const int HandLight = 1049, StickLight = 1095, AttackLight = 1096, RockSound = 251;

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

    static void Run(IEnumerator steps) => VexalGame.Instance.StartRoutine(steps);

    /// <summary>Starts the prologue, or continues it at the step that the server has stored.</summary>
    public void Start()
    {
        ClearScene();
        mDestroy = IsHeroCanCastSkill = m_Is_Step_2_KillRockFinished = false;
        SpecialGuideId = BlockedGuide;
        Mask();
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
        CameraController.Instance.OrNullIfDestroyed()?.Apply();
    }

    void StartFirstStep()
    {
        Lock(true);
        Show(Tasks, false);
        Show(Joystick, false);
        DebugEx.Log("未开始第一个任务...");
        PlaceHero(378, 52);
        if (Hero is { } hero) hero.Pos = GActor.SnapToGround(startPosition);
        var camera = CameraController.Instance.OrNullIfDestroyed();
        camera?.Apply();
        camera?.PlayAnimationClip("Map000_kaishir");
        m_KC_Yun = Effects.PlayBattleEffect(FirstCloud, startPosition, Vector3.UnitZ, 1);
        m_CamAnimOver = true;
        m_FuncNpc = CreateFuncNpc(Greeter, greeterPosition, new(0, 168, 0));
        FaceEachOther(m_FuncNpc);
    }

    static void FaceEachOther(GActor? npc)
    {
        if (npc is null || Hero is not { } hero || MathUtility.ForwardXZ(npc.Pos, hero.Pos) is var way && way == default) return;
        hero.Forward = hero.destForward = way;
        npc.Forward = npc.destForward = -way;
        SelectionManager.Request(SelectionManager.E_Type.Green, npc, 1);
    }

    void ResumeAtStones(byte status)
    {
        Lock(false);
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
        Lock(false);
        if (status == Accepted)
        {
            Show(Tasks, false);
            Show(Portrait);
            Show(AttackPanel);
            updateAI = false;
            PlaceHero(270, 66);
            CallWhenHeroArrives(arena, 20, () => StartBoss(again: true));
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

    void BlockWay(Vector3 wall, Vector3 size, Vector3 light)
    {
        UnblockWay();
        m_Obstacle = SoMap.CreateImpasse.General(wall, new(0, 84.09f, 0), size);
        m_ObstacleEffect = PlayTurned(WallLight, light, new(0, 84, 0));
    }

    void UnblockWay()
    {
        m_Obstacle.OrNullIfDestroyed()?.Owner.Destroy();
        m_Obstacle = null;
        ReleaseEffect(ref m_ObstacleEffect);
    }

    static void ReleaseEffect(ref SFXController? light)
    {
        Effects.Release(light);
        light = null;
    }

    /// <summary>The effect plays until it is released.</summary>
    static SFXController? PlayTurned(int effect, Vector3 at, Vector3 angles)
    {
        var light = Effects.PlayBattleEffect(effect, at, Vector3.UnitZ, 1);
        if (light is null) return null;
        light.duration = 0;
        light.At.Angles = angles;
        return light;
    }

    /// <summary>The trigger that all steps share. It notices or carries the hero, and each step moves it to another position.</summary>
    SimpleMapTrasfer Transfer
    {
        get
        {
            if (m_SimpleTransfer.OrNullIfDestroyed() is { } made) return made;
            var home = new TreeObject("Prologue transfer") { Layer = LayerUtility.MapTrigger };
            home.At.Position = m_FirstTrransferStartPos;
            home.Add<TriggerArea>(static room => (room.Radius, room.Size) = (0.5f, new(1, 10, 1)));
            return m_SimpleTransfer = home.Add<SimpleMapTrasfer>();
        }
    }

    void CallWhenHeroArrives(Vector3 place, float width, Action then)
    {
        var gate = Transfer;
        (gate.At.Position, gate.At.Scale) = (place, new(width));
        gate.Init(-1, place, false, null, then);
    }

    void Step_1_TalkFinished()
    {
        Lock(false);
        ReportEvent(FirstTalkOver);
        m_MoveToEffect = PlayTurned(ArrivalLight, new(183.921f, 62.44f, 25.684f), new(90, 0, 0));
        Show(Joystick);
        Point("Operate3", StickButton, new(144, 144), click: true);
        var cloud = Transfer;
        (cloud.At.Position, cloud.At.Scale, cloud.curveType) = (m_FirstTrransferStartPos, Vector3.One, 1);
        cloud.Init(CloudSeat, m_FirstTrransferEndPos, true, () =>
        {
            ReleaseEffect(ref m_MoveToEffect);
            StopPartEffects();
            StopPointing();
        }, Step_2_TransferFinished);
        PlayPartEffect(HandLight, StickButton);
        PlayPartEffect(StickLight, StickButton);
        DebugEx.Log("第一个任务已经结束...");
    }

    void Step_2_TransferFinished()
    {
        if (m_FuncNpc is { } greeter) RemoveNpc(greeter);
        m_FuncNpc = null;
        BlockWay(new(144.03f, 0, 34.77f), new(8.5f, 1, 3), new(145.79f, 51.9f, 34.711f));
        CallWhenHeroArrives(new(151.55f, 51.46f, 36.21f), 14, ShowAttackGuide);
        Run(LookNpcBorn());
        DebugEx.Log("移动到第二个平台已经结束...");
    }

    void ShowAttackGuide()
    {
        Show(AttackPanel);
        StopPointing();
        StopPartEffects();
        PlayPartEffect(AttackLight, AttackButton);
        CallAfterSkill(E_AfterAttackType.RefreshRock);
        Point("Operate4", AttackButton, buttonSize);
    }

    void CallAfterSkill(E_AfterAttackType then)
    {
        m_AfterAttackType = then;
        Skill.OnSkillCast -= OnCastSkill;
        Skill.OnSkillCast += OnCastSkill;
    }

    void OnCastSkill(uint caster, int skillID)
    {
        if (caster != PlayerDatas.Instance.PlayerId) return;
        Skill.OnSkillCast -= OnCastSkill;
        if (m_AfterAttackType == E_AfterAttackType.RefreshRock)
        {
            StopPointing();
            ShowMessage("Operate7");
            StopPartEffects();
            if (GetMissionTrigger(Stones) is { } trigger) Begin(trigger);
            Show(Portrait);
            updateAI = true;
        }
        else StopPointing();
        m_AfterAttackType = E_AfterAttackType.None;
    }

    /// <summary>The camera shows the place where the stones appear, and then returns to the hero.</summary>
    IEnumerator LookNpcBorn()
    {
        const float there = 0.01f, speed = 4, longest = 4;
        Lock(true);
        if (CameraController.Instance.OrNullIfDestroyed() is { } camera && Hero is { } hero)
        {
            camera.SetLookTarget(null);
            camera.At.Position = hero.Pos;
            yield return Waits.Seconds(0.5f);
            for (float left = longest; left > 0 && !mDestroy
                && MathUtility.DistanceSqrtXZ(camera.At.Position, rocksPosition) > there; left -= Clocks.Step)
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
        CameraController.Instance.OrNullIfDestroyed()?.SetLookTarget(Hero?.Root);
        if (mDestroy) yield break;
        Show(Tasks);
        yield return Waits.Seconds(0.5f);
        if (mDestroy) yield break;
        Lock(false);
        Point("Operate5", TaskRow, rowSize, direction: 3, click: true);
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
        StopPointing();
        HideMessage();
        needCreate1002 = m_Is_Step_2_KillRockFinished = true;
        if (m_FuncNpc is null && (m_FuncNpc = CreateFuncNpc(Guide, guidePosition, new(0, 121, 0))) is { MP_Name: { } head })
            m_QuestSign = HeadUpQuestSign.RequireHeadUpQuestSign(default, head, 0, CameraController.Instance?.CameraObject);
        CallWhenHeroArrives(talkPosition, 5, () =>
        {
            ReleaseEffect(ref m_MoveToEffect);
            if (Hero is { State: E_ActorState.AutoRun } hero) hero.StopPathFind();
            StopPointing();
            OpenDialogue(1001, Step_2_TalkFinished);
        });
        Point("Operate1", TaskRow, rowSize, direction: 3, click: true);
        if (Hero is { Root: { } feet } && (m_MoveToEffect = Effects.Play(ArrowEffect, feet, 1)) is { } arrow)
        {
            arrow.duration = 0;
            arrow.Owner.GetOrAdd<FacingTargetY>().target = m_FuncNpc?.Root;
        }
        Run(WaitForGoToNpc(talkPosition));
    }

    IEnumerator WaitForGoToNpc(Vector3 pos)
    {
        while (!mDestroy && Hero is { } hero && !hero.IsIdle()) yield return null;
        if (!mDestroy) Hero?.MoveToPosition(pos, 0, true);
    }

    void Step_2_TalkFinished()
    {
        m_QuestSign.OrNullIfDestroyed()?.Recycle();
        m_QuestSign = null;
        updateAI = false;
        UnblockWay();
        m_MoveToEffect = PlayTurned(WayLight, new(147.3f, 51.6f, 34.68f), new(0, -94.42f, 0));
        m_ObstacleEffect = PlayTurned(WayLight, new(136.17f, 51.6f, 33.72f), new(0, -94.42f, 0));
        Point("Operate6", AttackButton, buttonSize);
        Run(DelayCloseNewGuideWin(3));
        Show(Tasks, false);
        CallWhenHeroArrives(new(143.98f, 51.494f, 34.54f), 5, () =>
        {
            CallAfterSkill(E_AfterAttackType.None);
            CallWhenHeroArrives(arena, 20, () => StartBoss(again: false));
        });
        ReportEvent(SecondTalkOver);
    }

    static IEnumerator DelayCloseNewGuideWin(float time)
    {
        yield return Waits.RealSeconds(time);
        StopPointing();
    }
}
