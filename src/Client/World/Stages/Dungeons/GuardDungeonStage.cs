using Vexal.UI;

/// <summary>The hero frees a prisoner from a cage: he defeats the guards, breaks the cage, and talks to the prisoner.</summary>
public partial class GuardDungeonStage : ClientDungeonStage
{
    const int Jailers = 1, CageLeft = 2, Thanks = 3;
    const float RoundCage = 3.5f, Earshot = 15, Quiet = 3;

    static readonly string[] calls = ["Guard_Call_0", "Guard_Call_1", "Guard_Call_2"];

    readonly List<GA_NpcClientFightNorm> jailers = [];
    CustomDialogueInfo talk;
    GA_NpcClientFightNorm? cage;
    GA_NpcClientFunc? guard;
    DateTime began;
    float calledAt;
    int step, called;
    bool thanked;

    public int totalUsedSeconds => (int)(Clocks.Device - began).TotalSeconds;

    public override void Initialize()
    {
        base.Initialize();
        began = Clocks.Device;
        talk = ClientTreasureDungeonStage.ReadTalk("ClientGuardDungeon");
        NormalDialogueWin.onDialogueComplete += OnThanked;
        NPCInteractProcessor.s_NpcInteractEvent += OnTalk;
        GlobalTimeEvent.Instance.secondEvent += PerSecond;
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        NormalDialogueWin.onDialogueComplete -= OnThanked;
        NPCInteractProcessor.s_NpcInteractEvent -= OnTalk;
        GlobalTimeEvent.Instance.secondEvent -= PerSecond;
        GActor?[] left = [.. jailers, cage, guard];
        foreach (var one in left) if (one is not null && GAMgr.Instance.GetBySID(one.ServerInstID) == one) Dismiss(one);
        jailers.Clear();
        (cage, guard) = (null, null);
    }

    protected override void Begin()
    {
        if (RowOrLeave(Room) is not { } row) return;
        FightFor(NumbersOf(row.StepTime).ElementAtOrDefault(1) is > 0 and var time ? time : 300);
        var middle = PlaceOf(GeneralDefine.guardDungeonCageNPCID);
        cage = Call(GeneralDefine.guardDungeonCageNPCID, middle);
        cage?.LockHp(1);
        int[] kinds = [.. NumbersOf(row.RefreshNPC).Where(static kind => kind != GeneralDefine.guardDungeonCageNPCID)];
        for (int i = 0; i < kinds.Length; i++)
        {
            float turn = MathF.Tau * i / kinds.Length;
            if (Call(kinds[i], middle + new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * RoundCage) is { } jailer) jailers.Add(jailer);
        }
        Next(Jailers, kinds.FirstOrDefault());
    }

    static GA_NpcClientFightNorm? Call(int kind, Vector3 at)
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
    void Next(int now, int first)
    {
        step = now;
        if (Hero is { } hero) hero.aiHandler.PriorityNpcID = first;
        Dungeons.UpdateFakeDungeonMission(MapIds.StrawJail, new() { lineID = Room.lineId, step = now });
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (step is Jailers or CageLeft) CallForHelp();
        if (step == Jailers && jailers.TrueForAll(static one => one.ActorInfo.serverDie))
        {
            cage?.LockHp(0);
            Next(CageLeft, GeneralDefine.guardDungeonCageNPCID);
        }
        else if (step == CageLeft && cage is null or { ActorInfo.serverDie: true }) Free();
    }

    void CallForHelp()
    {
        if (cage?.MP_Name is not { } over || Clocks.Real - calledAt < GeneralDefine.guardBubbleInterval + Quiet) return;
        calledAt = Clocks.Real;
        DialogueBubblePool.Require(DialogueBubble.Pattern.NPC)?.Show(Language.Get(calls[called++ % calls.Length]), over,
            CameraController.Instance.Live()?.CameraObject);
    }

    void Free()
    {
        Next(Thanks, 0);
        guard = Stand<GA_NpcClientFunc>(talk.npcId, E_ActorGroup.FuncNpc, cage?.Pos ?? PlaceOf(talk.npcId), 180);
    }

    void PerSecond() { if (!thanked && guard is { } freed && WalksUp(freed, Earshot)) Listen(); }

    void OnTalk(E_NpcType kind, int npcId, uint id) { if (id == guard?.ServerInstID) Listen(); }

    void Listen()
    {
        if (thanked || WindowCenter.Instance.IsOpen<NormalDialogueWin>()) return;
        WindowCenter.Instance.Close<MainInterfaceWin>();
        NormalDialogueWin.customDialogueInfo = talk;
        WindowCenter.Instance.Open<NormalDialogueWin>();
    }

    void OnThanked()
    {
        if (guard is null || thanked) return;
        thanked = true;
        StopAlarms();
        GameNetSystem.Instance.SendInfo(new CB101_tagCMClientEndFB { MapID = MapIds.StrawJail });
    }
}
