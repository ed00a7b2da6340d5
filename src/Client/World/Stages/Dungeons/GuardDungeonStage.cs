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
    GA_NpcClientFunc? prisoner;
    double startTime;
    float lastCallTime;
    int step, callCount;
    bool isFinished;

    public int totalUsedSeconds => (int)(Clocks.ExactReal - startTime);

    public override void Initialize()
    {
        base.Initialize();
        startTime = Clocks.ExactReal;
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
        GActor?[] actors = [.. guards, cage, prisoner];
        foreach (var actor in actors) if (actor is not null && GAMgr.Instance.GetBySID(actor.ServerInstID) == actor) RemoveNpc(actor);
        guards.Clear();
        (cage, prisoner) = (null, null);
    }

    protected override void Begin()
    {
        if (GetConfigOrLeave(CurrentDungeon) is not { } row) return;
        StartFightTimer(row.StepSeconds.ElementAtOrDefault(1) is > 0 and var time ? time : 300);
        var middle = GetNpcPosition(GeneralDefine.guardDungeonCageNPCID);
        cage = CreateEnemy(GeneralDefine.guardDungeonCageNPCID, middle);
        cage?.LockHp(1);
        int[] npcIds = [.. row.NpcIds.Where(static npcId => npcId != GeneralDefine.guardDungeonCageNPCID)];
        for (int i = 0; i < npcIds.Length; i++)
        {
            float angle = MathF.Tau * i / npcIds.Length;
            if (CreateEnemy(npcIds[i], middle + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * GuardDistance) is { } jailer) guards.Add(jailer);
        }
        SetStep(FightGuards, npcIds.FirstOrDefault());
    }

    static GA_NpcClientFightNorm? CreateEnemy(int npcId, Vector3 position)
    {
        if (NPCConfig.Get(npcId) is not { } row) return null;
        GA_NpcClientFightNorm? npc = row.IsBoss > 1
            ? GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightBoss>((uint)npcId, E_ActorGroup.Enemy)
            : GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>((uint)npcId, E_ActorGroup.Enemy);
        if (npc is null) return null;
        npc.Pos = npc.BornPos = GActor.SnapToGround(GActor.TryGetValidPos(position, out var walkable) ? walkable : position);
        npc.LockTargetSID = PlayerDatas.Instance.PlayerId;
        return npc;
    }

    /// <param name="firstTarget">NPC id of the enemy that the hero attacks first when he fights automatically.</param>
    void SetStep(int newStep, int firstTarget)
    {
        step = newStep;
        if (Hero is { } hero) hero.aiHandler.PriorityNpcID = firstTarget;
        Dungeons.UpdateFakeDungeonMission(MapIds.GuardDungeon, new() { lineID = CurrentDungeon.lineId, step = newStep });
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
        if (cage?.MP_Name is not { } node || Clocks.Real - lastCallTime < GeneralDefine.guardBubbleInterval + CallPauseSeconds) return;
        lastCallTime = Clocks.Real;
        DialogueBubblePool.Require(DialogueBubble.Pattern.NPC)?.Show(Language.Get(helpTexts[callCount++ % helpTexts.Length]), node,
            CameraController.Instance.IfAlive()?.CameraObject);
    }

    void ReleaseCapturedGuard()
    {
        SetStep(Thanks, 0);
        prisoner = CreateNpc<GA_NpcClientFunc>(dialogueInfo.npcId, E_ActorGroup.FuncNpc, cage?.Pos ?? GetNpcPosition(dialogueInfo.npcId), 180);
    }

    void PerSecond() { if (!isFinished && prisoner is { } npc && WalkToNpc(npc, TalkRangeSquared)) StartDialogue(); }

    void OnTalk(E_NpcType kind, int npcId, uint id) { if (id == prisoner?.ServerInstID) StartDialogue(); }

    void StartDialogue()
    {
        if (isFinished || WindowCenter.Instance.IsOpen<NormalDialogueWin>()) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        NormalDialogueWin.customDialogueInfo = dialogueInfo;
        WindowCenter.Instance.Open<NormalDialogueWin>();
    }

    void OnDialogueEnded()
    {
        if (prisoner is null || isFinished) return;
        isFinished = true;
        StopAlarms();
        Report(new CB101_tagCMClientEndFB { MapID = MapIds.GuardDungeon });
    }
}
