using Vexal.UI;

/// <summary>An NPC to talk to. The hero walks to the NPC, it turns to him, and the interaction starts.</summary>
public partial class GA_NpcFunc : GActorNpcNoFight
{
    private protected const float HeroRadius = 0.4f, StopDistance = 1;
    /// <summary>NPC id of a table with seats. It has no selection ring, because the ring would be below the guests.</summary>
    private protected const int TeaTableId = 10204200;

    /// <summary>NPC id of the monkey that sleeps where the enemies of a dungeon's wave appear.</summary>
    public const int WaveMarkerId = 81001;

    HeadUpQuestSign? m_MissionSign;

    private protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    private protected int NpcId => NpcConfig?.NPCID ?? 0;
    /// <summary>Distance at which the hero can interact with the NPC.</summary>
    private protected float Reach => GeneralDefine.CloseNpcDist + Radius + HeroRadius;
    private protected float HeroDistanceSquared => Hero is { } hero ? MathUtility.DistanceSqrtXZ(hero.Pos, Pos) : float.MaxValue;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        InitFromRecord(package);
    }

    /// <summary>Sets what depends on the kind of NPC: its direction, its quest events and whether it is visible.</summary>
    private protected virtual void InitFromRecord(GameNetPackBasic? package)
    {
        if (package is not H0406_tagNPCAppear)
        {
            DebugEx.LogErrorFormat("Npc 执行初始化时, 传入的包错误...{0}", package?.GetType().Name);
            return;
        }
        if (NpcConfig is null) return;
        TurnToTableDirection(NpcId);
        TaskModel.Event_TaskResponse += OnTaskRefresh;
        SetVisible(IsVisibleForHero(NpcConfig));
    }

    protected override void OnUnit()
    {
        TaskModel.Event_TaskResponse -= OnTaskRefresh;
        ReleaseGear();
        ReleaseMissionSign();
        base.OnUnit();
    }

    /// <summary>Turns the NPC to the direction in the table. Without an entry it keeps its direction.</summary>
    private protected void TurnToTableDirection(int npcId)
    {
        if (Root is { } root && GAStaticDefine.TryGetMapNPCLocation(npcId, PlayerDatas.Instance.baseData.MapID, out var location))
            root.Rotation = MathUtility.GetClientRotationFromAngle(location.face);
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        RequestMissionSign();
        PutOnEquipment(NpcConfig?.Equips);
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) ShowNpcName(npc.NPCID);
    }

    /// <summary>The respawn stone of a boss shows the boss's name.</summary>
    private protected void ShowNpcName(int npcId)
    {
        var boss = BossInfoConfig.IsStone(npcId) ? BossInfoConfig.GetValues().Find(row => row.StoneNPCID == npcId) : null;
        if (boss is not null) ShowName(HeadUpName.Pattern.NpcReborn)?.SetNpcReborn(boss.NPCID);
        else ShowName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(npcId);
    }

    protected virtual void OnTaskRefresh(int nowNPCid, int nPCLamp, Dictionary<int, int>? dic) { if (nowNPCid == NpcId) RequestMissionSign(); }

    /// <summary>Shows the quest sign if the NPC belongs to a quest of the hero.</summary>
    void RequestMissionSign()
    {
        ReleaseMissionSign();
        if (MP_Name is null || TaskModel.Instance.StatusLightQuery(NpcId) is not (>= 0 and var sign)) return;
        m_MissionSign = HeadUpQuestSign.RequireHeadUpQuestSign((HeadUpQuestSign.Pattern)sign, MP_Name, 0, CameraController.Instance?.CameraObject);
    }

    void ReleaseMissionSign()
    {
        m_MissionSign.IfAlive()?.Recycle();
        m_MissionSign = null;
    }

    public override void OnSelect()
    {
        if (NpcId != TeaTableId) SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2);
        if (NpcId != GeneralDefine.GatherSoulDZ) TurnHeroToNpc();
        TurnToHero();
    }

    /// <summary>The NPC turns back to its normal direction when it is no longer selected.</summary>
    public override void OnUnSelect()
    {
        base.OnUnSelect();
        if (NpcConfig is { AutomaticFace: 1 }) TurnToTableDirection(NpcId);
    }

    private protected void TurnHeroToNpc()
    {
        if (Hero is { } hero && MathUtility.ForwardXZ(Pos, hero.Pos) is var direction && direction != default)
            hero.Forward = hero.destForward = direction;
    }

    private protected void TurnToHero()
    {
        if (NpcConfig is { AutomaticFace: 1 } && Hero is { } hero && MathUtility.ForwardXZ(hero.Pos, Pos) is var direction && direction != default)
            Forward = direction;
    }

    /// <summary>If the hero is too far away, he walks to the NPC, and the interaction starts when he arrives.</summary>
    public override void OnClick()
    {
        if (Hero is not { } hero || NpcConfig is null) return;
        if (NpcId == WaveMarkerId)
        {
            // It doesn't talk, and the hero shouldn't leave the fight for it.
            SysNotifyMgr.Instance.ShowTip("Dungeon_Marker");
            return;
        }
        HeroControl.Instance.LogClick($"person {NpcId}");
        float distance = HeroDistanceSquared, reach = Reach * Reach;
        if (PlayerDatas.Instance.baseData.MapID != MapIds.SoulsDungeon || distance < reach) hero.LockTarget = hero.SelectTarget = this;
        if (distance > reach) MapTransferUtility.Instance.MoveToNPC(NpcId, (int)ServerInstID, false);
        else
        {
            HeroControl.Instance.PauseQuests();
            MapTransferUtility.Instance.EndEarlierOrders();
            TurnToHero();
            HandleOnClick();
        }
    }

    protected virtual void HandleOnClick() => NPCInteractProcessor.InvokeEvent(E_NpcType.Func, NpcId, ServerInstID);
}
