/// <summary>The player's own actor. It goes with him from map to map.</summary>
public partial class GA_Hero : GActorPlayerBase
{
    /// <summary>On the way to another map.</summary>
    public static bool s_MapSwitching;

    /// <summary>High above the maps, on the way to another.</summary>
    public static bool s_Flying;

    /// <summary>Where the server's map begins in the world; X and Z count.</summary>
    public static Vector3 MapOffset;
    /// <summary>The last place that the server gave the hero.</summary>
    public static Vector3 recordServerPos;
    /// <summary>On maps where the hero fights by himself from the start.</summary>
    public static bool forceAutoFight;

    /// <summary>Somebody begins to strike the hero.</summary>
    public static event Action<uint>? OnStartBeAttacked;
    /// <summary>The last blow of somebody is a while ago.</summary>
    public static event Action<uint>? OnStopBeAttacked;
    /// <summary>The hero has killed a player: his number and name.</summary>
    public static event Action<uint, string>? OnKillPlayer;
    /// <summary>He begins to play a skill that lasts so many seconds; he has played one.</summary>
    public static event Action<float>? OnStateEnter;
    public static event Action? OnStateEnd;
    /// <summary>The player has turned on somebody else.</summary>
    public static event Action<uint>? OnLockTargetChanged;
    /// <summary>The hero has come into an area of that kind, or has left it.</summary>
    public static Action<MapArea.E_Type, bool>? OnEnterOrExitArea;

    public static void CallOnStateEnter(float length) => Signals.RaiseEach(OnStateEnter, length);
    public static void CallOnStateEnd() => Signals.RaiseEach(OnStateEnd);
    public static void CallLockTargetChanged(uint sid) => Signals.RaiseEach(OnLockTargetChanged, sid);
    public static void CallOnStartBeAttacked(uint sid) => Signals.RaiseEach(OnStartBeAttacked, sid);
    public static void CallOnStopBeAttacked(uint sid) => Signals.RaiseEach(OnStopBeAttacked, sid);
    public static void KillPlayer(uint sid, string name) => Signals.RaiseEach(OnKillPlayer, sid, name);

    GActor? m_SelectTarget;

    public GA_Hero() => Behaviour = new(this);

    /// <summary>Attacked by the automatic fight before all others.</summary>
    public GActor? LockTarget { get; set; }
    /// <summary>Whom the ring on the ground marks.</summary>
    public override GActor? SelectTarget
    {
        get => m_SelectTarget;
        set
        {
            if (m_SelectTarget == value) return;
            var before = m_SelectTarget;
            m_SelectTarget = value;
            (before as IOtherSelectable)?.OnUnSelect();
            (value as IOtherSelectable)?.OnSelect();
        }
    }

    /// <summary>The boss that the hero fights.</summary>
    public uint atkBossID { get; set; }
    /// <summary>Kinds of areas around the hero, as <see cref="MapArea.E_Type"/> bits.</summary>
    public int CurMapArea { get; set; } = 256;
    public HeroAIHandler aiHandler { get; } = new();
    public HeroBehaviour Behaviour { get; }

    private protected override EquipModel.EquipAppearance Look =>
        m_EquipDict.Count > 0 ? base.Look : Vexal.UI.ModelCenter.Instance.GetModel<EquipModel>().GetAppearance();
    private protected override int JobNumber => PlayerDatas.Instance.baseData.Job;
    private protected override int FigureLayer => LayerUtility.Hero;
    private protected override Vexal.UI.HeadUpName.Pattern NameKind => Vexal.UI.HeadUpName.Pattern.Hero;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        JobSetup = JobSetupConfig.Get(JobNumber);
    }

    public override void RequestName()
    {
        var data = PlayerDatas.Instance.baseData;
        (ActorInfo.PlayerName, ActorInfo.familyName) = (data.PlayerName, data.FamilyName);
        base.RequestName();
    }

    protected override void OnUnit()
    {
        LockTarget = null;
        base.OnUnit();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Behaviour.Update();
        UserInputHandler.ReportWay(this);
    }

    /// <summary>Whoever is gone is no target any more.</summary>
    public void Forget(GActor gone)
    {
        if (LockTarget == gone) LockTarget = null;
        if (SelectTarget == gone) SelectTarget = null;
    }

    /// <summary>Marks him; once marked, goes and fights him.</summary>
    public void Attack(GActorNpcFight target)
    {
        bool again = LockTarget == target;
        LockTarget = SelectTarget = target;
        if (again && target.CanAtked()) Behaviour.StartKillUntilDieAI(-1);
    }

    /// <summary>Goes to somebody; when he is there, the talk begins.</summary>
    public void TalkTo(GActorNpcNoFight partner)
    {
        LockTarget = SelectTarget = partner;
        float near = Earshot(partner);
        if (MathUtility.DistanceSqrtXZ(partner.Pos, Pos) <= near * near) { Greet(); return; }
        OnPathFindStop -= Greet;
        OnPathFindStop += Greet;
        MoveToTarget(partner, near * 0.9f, false);
    }

    static float Earshot(GActorNpcNoFight partner) => GeneralDefine.CloseNpcDist + (partner.NpcConfig?.ModelRadius ?? 0);

    /// <summary>His way has ended: beside his partner, or because the player took him elsewhere.</summary>
    void Greet()
    {
        const float Spare = 0.6f;
        OnPathFindStop -= Greet;
        MapTransferUtility.Instance.Clear();
        if (SelectTarget is not GActorNpcNoFight { NpcConfig: { } npc } partner || Vector3.Distance(partner.Pos with { Y = Pos.Y }, Pos) > Earshot(partner) + Spare) return;
        Forward = destForward = MathUtility.ForwardXZ(partner.Pos, Pos);
        partner.Forward = -Forward;
        Vexal.UI.ModelCenter.Instance.GetModel<Vexal.UI.TaskModel>().NpcInterac(npc.NPCType, npc.NPCID, partner.ServerInstID);
    }

    /// <summary>Ends whatever the hero does: his way, his skill, his dash.</summary>
    public void StopAll()
    {
        Behaviour.StopHandupAI(true);
        Behaviour.StopKillUntilDieAI();
        StopPathFind();
        if (!ActorInfo.serverDie) IdleImmediate();
    }

    public override void Die()
    {
        (LockTarget, SelectTarget) = (null, null);
        base.Die();
    }

    public override void Collect()
    {
        if (ActorInfo.serverDie) return;
        base.Collect();
        Behaviour.StopKillUntilDieAI();
        Behaviour.StopHandupAI();
    }

    /// <summary>His shadow has his shape.</summary>
    public override void RequestShadow() => Root?.Owner.GetOrAdd<ActorShadowCaster>().Cast(Body);
    public override void ReleaseShadow() => Root?.Owner.Get<ActorShadowCaster>()?.Cast(null);

    /// <summary>The little guard that he has in his equipment comes to his side.</summary>
    public void CallGuard()
    {
        const int guardPlace = 14;
        int place = EquipSet.ClientPlaceToServerPlace(new(0, guardPlace));
        if (Vexal.UI.ModelCenter.Instance.GetModel<PackModel>().GetItemByIndex(PackType.Equip, place) is { } guard) SwitchGuard(guard.itemId);
    }

    /// <summary>From here on areas are the dens of single bosses.</summary>
    const int BossAreas = 3000;

    /// <summary>The den in which the hero stands.</summary>
    public MapArea? currentBossArea { get; set; }
    /// <summary>Real time when the player last steered, or ended the automatic fight.</summary>
    public float calculAutoFightTime { get; private set; } = Clocks.Real;
    /// <summary>He visits the incidents of the hazy region by himself.</summary>
    public static bool startAutoHazyRegion { get; set; }

    public void EnterArea(int type)
    {
        if (type >= BossAreas) return;
        CurMapArea |= type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, true);
        if ((Peaceful & (MapArea.E_Type)type) == 0 || !aiHandler.IsAuto()) return;
        Behaviour.StopKillUntilDieAI();
        Behaviour.StopHandupAI();
    }

    public void ExitArea(int type)
    {
        if (type >= BossAreas) return;
        CurMapArea &= ~type;
        OnEnterOrExitArea?.Invoke((MapArea.E_Type)type, false);
    }

    public bool IsDungeon() => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 };

    /// <summary>On to the next enemy.</summary>
    [StandIn("the choice of the next enemy")]
    public void SwitchTarget() { }

    /// <summary>Points to where the mission wants him.</summary>
    [StandIn("the hero's looks")]
    public void ShowArrow(bool showOrHide) { }
    /// <summary>Some places are so dark that he carries a light.</summary>
    [StandIn("the hero's looks")]
    public void RequestLight() { }

    /// <summary>Goes on with the quest or begins to fight when his player has done nothing for a while.</summary>
    [StandIn("what the hero does by himself")]
    public void UpdateAutoStartFight() { }
}
