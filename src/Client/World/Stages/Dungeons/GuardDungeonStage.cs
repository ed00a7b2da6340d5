using Vexal.UI;

/// <summary>The hero frees a prisoner from a cage: he defeats the guards, breaks the cage, and talks to the prisoner.</summary>
public partial class GuardDungeonStage : ClientDungeonStage
{
    const int FightGuards = 1, BreakCage = 2, Thanks = 3;
    const float GuardDistance = 3.5f, TalkRangeSquared = 15, CallPauseSeconds = 3;

    static readonly string[] helpTexts = ["Guard_Call_0", "Guard_Call_1", "Guard_Call_2"];

    readonly List<GA_NpcClientFightNorm> guards = [];
    CustomDialogueInfo dialogueInfo;
    GA_NpcClientFightNorm? cage;
    GA_NpcClientFunc? guard;
    DateTime startTime;
    float lastCallTime;
    int step, callCount;
    bool isFinished;

    public int totalUsedSeconds => (int)(Clocks.Device - startTime).TotalSeconds;

    public override void Initialize()
    {
        base.Initialize();
        startTime = Clocks.Device;
        dialogueInfo = ClientTreasureDungeonStage.ReadTalk("ClientGuardDungeon");
        NormalDialogueWin.onDialogueComplete += OnDialogueEnded;
        NPCInteractProcessor.s_NpcInteractEvent += OnTalk;
        GlobalTimeEvent.Instance.secondEvent += PerSecond;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        NormalDialogueWin.onDialogueComplete -= OnDialogueEnded;
        NPCInteractProcessor.s_NpcInteractEvent -= OnTalk;
        GlobalTimeEvent.Instance.secondEvent -= PerSecond;
        GActor?[] left = [.. guards, cage, guard];
        foreach (var actor in left) if (actor is not null && GAMgr.Instance.GetBySID(actor.ServerInstID) == actor) RemoveNpc(actor);
        guards.Clear();
        (cage, guard) = (null, null);
    }

    protected override void Begin()
    {
        if (GetConfigOrLeave(CurrentDungeon) is not { } row) return;
        StartFightTimer(row.StepSeconds.ElementAtOrDefault(1) is > 0 and var time ? time : 300);
        var middle = GetNpcPosition(GeneralDefine.guardDungeonCageNPCID);
        cage = CreateEnemy(GeneralDefine.guardDungeonCageNPCID, middle);
        cage?.LockHp(1);
        int[] kinds = [.. row.NpcIds.Where(static kind => kind != GeneralDefine.guardDungeonCageNPCID)];
        for (int i = 0; i < kinds.Length; i++)
        {
            float turn = MathF.Tau * i / kinds.Length;
            if (CreateEnemy(kinds[i], middle + new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * GuardDistance) is { } jailer) guards.Add(jailer);
        }
        SetStep(FightGuards, kinds.FirstOrDefault());
    }

    static GA_NpcClientFightNorm? CreateEnemy(int kind, Vector3 at)
    {
        if (NPCConfig.Get(kind) is not { } row) return null;
        GA_NpcClientFightNorm? made = row.IsBoss > 1
            ? GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightBoss>((uint)kind, E_ActorGroup.Enemy)
            : GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>((uint)kind, E_ActorGroup.Enemy);
        if (made is null) return null;
        made.Pos = made.BornPos = GActor.SnapToGround(GActor.TryGetValidPos(at, out var free) ? free : at);
        made.LockTargetSID = PlayerDatas.Instance.PlayerId;
        return made;
    }

    /// <param name="first">NPC id of the enemy that the hero attacks first when he fights automatically.</param>
    void SetStep(int now, int first)
    {
        step = now;
        if (Hero is { } hero) hero.aiHandler.PriorityNpcID = first;
        Dungeons.UpdateFakeDungeonMission(MapIds.StrawJail, new() { lineID = CurrentDungeon.lineId, step = now });
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (step is FightGuards or BreakCage) CallForHelp();
        if (step == FightGuards && guards.TrueForAll(static one => one.ActorInfo.serverDie))
        {
            cage?.LockHp(0);
            SetStep(BreakCage, GeneralDefine.guardDungeonCageNPCID);
        }
        else if (step == BreakCage && cage is null or { ActorInfo.serverDie: true }) ReleaseCapturedGuard();
    }

    void CallForHelp()
    {
        if (cage?.MP_Name is not { } over || Clocks.Real - lastCallTime < GeneralDefine.guardBubbleInterval + CallPauseSeconds) return;
        lastCallTime = Clocks.Real;
        DialogueBubblePool.Require(DialogueBubble.Pattern.NPC)?.Show(Language.Get(helpTexts[callCount++ % helpTexts.Length]), over,
            CameraController.Instance.OrNullIfDestroyed()?.CameraObject);
    }

    void ReleaseCapturedGuard()
    {
        SetStep(Thanks, 0);
        guard = CreateNpc<GA_NpcClientFunc>(dialogueInfo.npcId, E_ActorGroup.FuncNpc, cage?.Pos ?? GetNpcPosition(dialogueInfo.npcId), 180);
    }

    void PerSecond() { if (!isFinished && guard is { } freed && WalkToNpc(freed, TalkRangeSquared)) StartDialogue(); }

    void OnTalk(E_NpcType kind, int npcId, uint id) { if (id == guard?.ServerInstID) StartDialogue(); }

    void StartDialogue()
    {
        if (isFinished || WindowCenter.Instance.IsOpen<NormalDialogueWin>()) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        NormalDialogueWin.customDialogueInfo = dialogueInfo;
        WindowCenter.Instance.Open<NormalDialogueWin>();
    }

    void OnDialogueEnded()
    {
        if (guard is null || isFinished) return;
        isFinished = true;
        StopAlarms();
        GameNetSystem.Instance.SendInfo(new CB101_tagCMClientEndFB { MapID = MapIds.StrawJail });
    }
}
