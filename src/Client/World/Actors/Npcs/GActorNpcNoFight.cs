using Vexal.UI;

/// <summary>Whoever never fights: people to talk to, things to gather.</summary>
public abstract partial class GActorNpcNoFight : GActor, IOtherSelectable
{
    public NPCConfig? NpcConfig { get; protected set; }

    private protected override float Radius => NpcConfig?.ModelRadius ?? base.Radius;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        var (npcId, x, y) = package switch
        {
            H0406_tagNPCAppear seen => (seen.NPCID, seen.PosX, seen.PosY),
            H0408_tagPlayerSummonNPCAppear seen => (seen.NPCID, seen.PosX, seen.PosY),
            _ => default,
        };
        ActorType = GameObjType.gotNPC;
        NpcConfig = NPCConfig.Get((int)npcId);
        if (NpcConfig is not { } npc) return;
        (ActorInfo.PlayerName, ActorInfo.serverBornPos) = (npc.charName, new(x, y));
        SetBody(NpcFigure.Take(this, npc, InstanceResourcesLoader.Default.FuncNpc));
        if (CanBeSelected()) NpcFigure.LetClick(this, npc.ModleHeight, npc.ModelRadius);
        AdjustPos(x, y, true);
        TurnAnyWay();
        IdleImmediate();
        RequestName();
    }

    protected override void OnUnit()
    {
        ReleaseName();
        if (PlayerDatas.Instance.hero is { } hero) hero.Forget(this);
        if (NpcConfig is { } npc) NpcFigure.Return(npc, InstanceResourcesLoader.Default.FuncNpc, Body);
        SetBody(null);
        base.OnUnit();
    }

    // Nothing hurts them.
    public override void Hurt() { }
    public override void HurtDown() { }
    public override void Die() { }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) HangName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(npc.NPCID);
    }

    public virtual bool CanBeSelected() => true;
    public virtual void OnSelect() => SelectionManager.Request(SelectionManager.E_Type.Green, this, (NpcConfig?.ModelRadius ?? 0.5f) * 2);
    public virtual void OnUnSelect() => SelectionManager.Release(SelectionManager.E_Type.Green);
    public virtual void OnClick() { }
}

/// <summary>Somebody to talk to.</summary>
public partial class GA_NpcFunc : GActorNpcNoFight
{
    HeadUpQuestSign? m_MissionSign;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        TaskModel.Event_TaskResponse += OnTaskRefresh;
        RequestMissionSign();
        if (NpcConfig is { } npc && GeneralDefine.NpcPosOffset.TryGetValue(npc.NPCID, out var place)) Pos = OnGround(place);
    }

    protected override void OnUnit()
    {
        TaskModel.Event_TaskResponse -= OnTaskRefresh;
        ReleaseMissionSign();
        base.OnUnit();
    }

    /// <summary>Quests let somebody come and go.</summary>
    [StandIn("people whom quests hide")] public static void SetNpcFuncVisible(int npcID, bool visible, float delayTime, Action? callback, float timeBeforeDisappare) { }

    void OnTaskRefresh(int npc, int sign, Dictionary<int, int>? none) { if (npc == NpcConfig?.NPCID) RequestMissionSign(); }

    void RequestMissionSign()
    {
        ReleaseMissionSign();
        if (MP_Name is null || NpcConfig is not { } npc || ModelCenter.Instance.GetModel<TaskModel>().StatusLightQuery(npc.NPCID) is not (>= 0 and var sign)) return;
        m_MissionSign = HeadUpQuestSign.RequireHeadUpQuestSign((HeadUpQuestSign.Pattern)sign, MP_Name, 0, CameraController.Instance?.CameraObject);
    }

    void ReleaseMissionSign()
    {
        m_MissionSign.Live()?.Recycle();
        m_MissionSign = null;
    }

    /// <summary>The hero goes to him and begins to talk.</summary>
    public override void OnClick() { if (NpcConfig is { } npc) MapTransferUtility.Instance.MoveToNPC(npc.NPCID, (int)ServerInstID, false); }
}

/// <summary>Belongs to the player who called him.</summary>
public partial class GA_NpcSummonFunc : GA_NpcFunc;
/// <summary>Something to gather.</summary>
public partial class GA_NpcCollect : GA_NpcFunc;
