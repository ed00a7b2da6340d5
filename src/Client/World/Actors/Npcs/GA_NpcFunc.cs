using Vexal.UI;

/// <summary>Somebody to talk to: the hero goes to him, he turns round, and the server says what he has to say.</summary>
public partial class GA_NpcFunc : GActorNpcNoFight
{
    private protected const float HeroRadius = 0.4f, KeepsAway = 1;
    /// <summary>A table at which one sits; a ring around it would lie under the guests.</summary>
    private protected const int TeaTable = 10204200;
    /// <summary>Nobody is marked there from afar.</summary>

    HeadUpQuestSign? m_MissionSign;

    private protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    private protected int Kind => NpcConfig?.NPCID ?? 0;
    /// <summary>So near the hero can deal with him.</summary>
    private protected float Reach => GeneralDefine.CloseNpcDist + Radius + HeroRadius;
    private protected float ToHero => Hero is { } hero ? MathUtility.DistanceSqrtXZ(hero.Pos, Pos) : float.MaxValue;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        Settle(package);
    }

    /// <summary>What belongs to him beside his place and his body.</summary>
    private protected virtual void Settle(GameNetPackBasic? package)
    {
        if (package is not H0406_tagNPCAppear)
        {
            DebugEx.LogErrorFormat("Npc 执行初始化时, 传入的包错误...{0}", package?.GetType().Name);
            return;
        }
        if (NpcConfig is null) return;
        Face(Kind);
        TaskModel.Event_TaskResponse += OnTaskRefresh;
        Appear(IsWanted(NpcConfig));
    }

    protected override void OnUnit()
    {
        TaskModel.Event_TaskResponse -= OnTaskRefresh;
        TakeOff();
        ReleaseMissionSign();
        base.OnUnit();
    }

    /// <summary>As the table has it for his place, else any way.</summary>
    private protected void Face(int npcId)
    {
        if (Root is { } root && GAStaticDefine.TryGetMapNPCLocation(npcId, PlayerDatas.Instance.baseData.MapID, out var home))
            root.Rotation = MathUtility.GetClientRotationFromAngle(home.face);
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        RequestMissionSign();
        Wear(NpcConfig?.Equips);
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) WriteName(npc.NPCID);
    }

    /// <summary>A boss's stone bears the name of the boss.</summary>
    private protected void WriteName(int npcId)
    {
        var boss = BossInfoConfig.IsStone(npcId) ? BossInfoConfig.GetValues().Find(row => row.StoneNPCID == npcId) : null;
        if (boss is not null) HangName(HeadUpName.Pattern.NpcReborn)?.SetNpcReborn(boss.NPCID);
        else HangName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(npcId);
    }

    protected virtual void OnTaskRefresh(int nowNPCid, int nPCLamp, Dictionary<int, int>? dic) { if (nowNPCid == Kind) RequestMissionSign(); }

    /// <summary>Whoever has to do with a quest shows it.</summary>
    void RequestMissionSign()
    {
        ReleaseMissionSign();
        if (MP_Name is null || TaskModel.Instance.StatusLightQuery(Kind) is not (>= 0 and var sign)) return;
        m_MissionSign = HeadUpQuestSign.RequireHeadUpQuestSign((HeadUpQuestSign.Pattern)sign, MP_Name, 0, CameraController.Instance?.CameraObject);
    }

    void ReleaseMissionSign()
    {
        m_MissionSign.Live()?.Recycle();
        m_MissionSign = null;
    }

    public override void OnSelect()
    {
        if (Kind != TeaTable) SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2);
        if (Kind != GeneralDefine.GatherSoulDZ) TurnHero();
        TurnToHero();
    }

    /// <summary>The talk is over: he looks at the way again.</summary>
    public override void OnUnSelect()
    {
        base.OnUnSelect();
        if (NpcConfig is { AutomaticFace: 1 }) Face(Kind);
    }

    private protected void TurnHero()
    {
        if (Hero is { } hero && MathUtility.ForwardXZ(Pos, hero.Pos) is var way && way != default) hero.Forward = hero.destForward = way;
    }

    private protected void TurnToHero()
    {
        if (NpcConfig is { AutomaticFace: 1 } && Hero is { } hero && MathUtility.ForwardXZ(hero.Pos, Pos) is var way && way != default) Forward = way;
    }

    /// <summary>From afar the hero comes first, and begins to talk when he is there.</summary>
    public override void OnClick()
    {
        if (Hero is not { } hero || NpcConfig is null) return;
        float distance = ToHero, reach = Reach * Reach;
        if (PlayerDatas.Instance.baseData.MapID != MapIds.SoulsDungeon || distance < reach) hero.LockTarget = hero.SelectTarget = this;
        if (distance > reach) MapTransferUtility.Instance.MoveToNPC(Kind, (int)ServerInstID, false);
        else
        {
            HeroControl.Instance.ObeyPlayer();
            TurnToHero();
            HandleOnClick();
        }
    }

    protected virtual void HandleOnClick() => NPCInteractProcessor.InvokeEvent(E_NpcType.Func, Kind, ServerInstID);
}
