using Vexal.UI;

/// <summary>The player's own actor. It is kept when the map changes.</summary>
public partial class GA_Hero : GActorPlayerBase
{
    /// <summary>Id of the dodge roll, a skill that every hero has.</summary>
    public const int Roll = 190;

    /// <summary>True while the hero changes maps. Input and automatic behaviours are off.</summary>
    public static bool s_MapSwitching;
    /// <summary>True while the hero flies above the map on the way to another one.</summary>
    public static bool s_Flying;

    /// <summary>Offset of the server's map, in cells. Only X and Z are used.</summary>
    public static Vector3 MapOffset;
    /// <summary>The last position that the server gave the hero, in its cells.</summary>
    public static Vector3 recordServerPos;

    /// <summary>Raised with the attacker's id when an actor starts to attack the hero, and when its last hit is a while ago.</summary>
    public static event Action<uint>? OnStartBeAttacked, OnStopBeAttacked;
    /// <summary>Raised when a skill animation starts, with its length in seconds.</summary>
    public static event Action<float>? OnStateEnter;
    /// <summary>Raised when a skill animation has ended.</summary>
    public static event Action? OnStateEnd;
    /// <summary>Raised with the server id when the player selects another target.</summary>
    public static event Action<uint>? OnLockTargetChanged;
    /// <summary>Raised when the hero has killed a player, with that player's id and name.</summary>
    public static event Action<uint, string>? OnKillPlayer;
    /// <summary>Called when the hero enters (true) or leaves (false) an area.</summary>
    public static Action<MapArea.E_Type, bool>? OnEnterOrExitArea;

    public static void CallOnStartBeAttacked(uint sid) => Signals.RaiseEach(OnStartBeAttacked, sid);
    public static void CallOnStopBeAttacked(uint sid) => Signals.RaiseEach(OnStopBeAttacked, sid);
    public static void CallOnStateEnter(float length) => Signals.RaiseEach(OnStateEnter, length);
    public static void CallOnStateEnd() => Signals.RaiseEach(OnStateEnd);
    public static void CallLockTargetChanged(uint sid) => Signals.RaiseEach(OnLockTargetChanged, sid);
    public static void KillPlayer(uint sid, string name) => Signals.RaiseEach(OnKillPlayer, sid, name);

    public GA_Hero() => Behaviour = new(this);

    public HeroAIHandler aiHandler { get; } = new();
    public HeroBehaviour Behaviour { get; }
    Bhv_FindEnemy? m_BhvFindEnemy;

    /// <summary>Attack speed for divisions. It is never 0.</summary>
    internal float AtkSpeed => ActorInfo.atkSpeed > 0 ? ActorInfo.atkSpeed : 1;
    /// <summary>A slowed hero walks at half his pace.</summary>
    internal override float WalkingSpeed =>
        StatusMgr.Instance.Get(ServerInstID, SkillStatus.Slowed) is null ? base.WalkingSpeed : base.WalkingSpeed / SkillStatus.SlowFactor;

    protected override void OnInit(GameNetPackBasic? package)
    {
        var root = Root!.Owner;
        var collider = root.GetOrAdd<CapsuleCollider>();
        (collider.Height, collider.Centre, collider.Radius) = (1.2f, new(0, 0.6f, 0), 0.4f);
        root.Layer = LayerUtility.Hero;
        m_BhvFindEnemy = root.GetOrAdd<Bhv_FindEnemy>();
        JobSetup = JobSetupConfig.Get(JobNumber);
        base.OnInit(package);
        ActorInfo.familyID = PlayerDatas.Instance.baseData.FamilyId;
        SetListening(true);
        m_LastSyncTickTime = Clocks.Real;
        HeroControl.Instance.NoteInput();
    }

    /// <summary>Ends the automatic behaviours and removes the event handlers when the hero is released.</summary>
    protected override void OnUnit()
    {
        aiHandler.Stop();
        SetListening(false);
        m_BhvFindEnemy.IfAlive()?.Destroy();
        RlsSuitEffect();
        ReleaseLight();
        ShowArrow(false);
        LockTarget = null;
        base.OnUnit();
    }

    void SetListening(bool on)
    {
        UserInputHandler.OnCirclePanelTouched -= OnCirclePanelTouched;
        UserInputHandler.OnClickedFloor -= OnClickedFloor;
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionOpen;
        var roots = ReikiRootModel.Instance;
        roots.onReikiRootEffectRefresh -= OnReikiEffectRefresh;
        TaskModel.Event_MainlineTask -= OnMainQuestChanged;
        if (!on) return;
        TaskModel.Event_MainlineTask += OnMainQuestChanged;
        roots.onReikiRootEffectRefresh += OnReikiEffectRefresh;
        UserInputHandler.OnCirclePanelTouched += OnCirclePanelTouched;
        UserInputHandler.OnClickedFloor += OnClickedFloor;
        HeroBehaviour.OnUserClickSkill += OnUserClickSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionOpen;
    }

    static void OnClickedFloor(Vector3 place) => HeroControl.Instance.OnSteered();
    static void OnCirclePanelTouched() => HeroControl.Instance.OnSteered();
    static void OnUserClickSkill(int skill) => HeroControl.Instance.NoteInput();

    /// <summary>When realms are unlocked, the hero's realm appears next to his name.</summary>
    void OnFunctionOpen(int function)
    {
        const int realms = 12;
        if (function != realms) return;
        SwitchRealm(Data.baseData.realmLevel);
        RequestName();
    }

    /// <summary>Stops everything that the hero is doing, including auto-fight.</summary>
    public void StopAll()
    {
        Behaviour.StopHandupAI(true);
        Halt();
    }

    /// <summary>The hero stands still, for example because the map changes. His order stays, and he goes on with it as soon as he can.</summary>
    internal void Halt()
    {
        if (aiHandler.IsAuto()) Behaviour.StopFighting();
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
    }

    /// <summary>Shows the guard, a small companion, that the hero has equipped.</summary>
    public void CallGuard()
    {
        const int guardSlot = 14;
        int serverSlot = EquipSet.ClientPlaceToServerPlace(new(0, guardSlot));
        if (PackModel.Instance.GetItemByIndex(PackType.Equip, serverSlot) is { } guard) SwitchGuard(guard.itemId);
    }
}
