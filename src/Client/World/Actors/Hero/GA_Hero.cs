/// <summary>The player's own actor. It goes with him from map to map.</summary>
public partial class GA_Hero : GActorPlayerBase
{
    /// <summary>The skill that every hero has.</summary>
    public const int Roll = 190;

    /// <summary>On the way to another map.</summary>
    public static bool s_MapSwitching;
    /// <summary>High above the maps, on the way to another.</summary>
    public static bool s_Flying;

    /// <summary>Where the server's map begins in the world; X and Z count.</summary>
    public static Vector3 MapOffset;
    /// <summary>The last place that the server gave the hero.</summary>
    public static Vector3 recordServerPos;

    /// <summary>Somebody begins to strike the hero; his last blow is a while ago.</summary>
    public static event Action<uint>? OnStartBeAttacked, OnStopBeAttacked;
    /// <summary>He begins to play a skill that lasts so many seconds; he has played one.</summary>
    public static event Action<float>? OnStateEnter;
    public static event Action? OnStateEnd;
    /// <summary>The player has turned on somebody else.</summary>
    public static event Action<uint>? OnLockTargetChanged;
    /// <summary>The hero has killed a player: his number and name.</summary>
    public static event Action<uint, string>? OnKillPlayer;
    /// <summary>The hero has come into an area of that kind, or has left it.</summary>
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

    /// <summary>As a divisor; nobody strikes infinitely fast.</summary>
    internal float AtkSpeed => ActorInfo.atkSpeed > 0 ? ActorInfo.atkSpeed : 1;

    protected override void OnInit(GameNetPackBasic? package)
    {
        var home = Root!.Owner;
        var post = home.GetOrAdd<SolidPost>();
        (post.Height, post.Centre, post.Radius) = (1.2f, new(0, 0.6f, 0), 0.4f);
        home.Layer = LayerUtility.Hero;
        m_BhvFindEnemy = home.GetOrAdd<Bhv_FindEnemy>();
        JobSetup = JobSetupConfig.Get(JobNumber);
        base.OnInit(package);
        ActorInfo.familyID = PlayerDatas.Instance.baseData.FamilyId;
        Listen(true);
        m_LastSyncTickTime = Clocks.Real;
        HeroControl.Instance.NoteInput();
    }

    /// <summary>Whoever is let go of hears of nothing any more, and what he did by himself ends.</summary>
    protected override void OnUnit()
    {
        aiHandler.Stop();
        Listen(false);
        m_BhvFindEnemy.Live()?.Destroy();
        RlsSuitEffect();
        ReleaseLight();
        ShowArrow(false);
        LockTarget = null;
        base.OnUnit();
    }

    void Listen(bool on)
    {
        UserInputHandler.OnCirclePanelTouched -= OnCirclePanelTouched;
        UserInputHandler.OnClickedFloor -= OnClickedFloor;
        HeroBehaviour.OnStopHandupAI -= OnStopHandupAI;
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionOpen;
        var roots = ReikiRootModel.Instance;
        roots.onReikiRootEffectRefresh -= OnReikiEffectRefresh;
        if (!on) return;
        roots.onReikiRootEffectRefresh += OnReikiEffectRefresh;
        UserInputHandler.OnCirclePanelTouched += OnCirclePanelTouched;
        UserInputHandler.OnClickedFloor += OnClickedFloor;
        HeroBehaviour.OnStopHandupAI += OnStopHandupAI;
        HeroBehaviour.OnUserClickSkill += OnUserClickSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionOpen;
    }

    void OnClickedFloor(Vector3 place) => HeroControl.Instance.OnSentToGround(this);
    void OnCirclePanelTouched() => HeroControl.Instance.OnSteered(this);
    static void OnStopHandupAI() => HeroControl.Instance.OnFightStopped();
    static void OnUserClickSkill(int skill) => HeroControl.Instance.NoteInput();

    /// <summary>From now on his name shows how far he has come.</summary>
    void OnFunctionOpen(int function)
    {
        const int realms = 12;
        if (function != realms) return;
        SwitchRealm(Data.baseData.realmLevel);
        RequestName();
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

    /// <summary>The little guard that he has in his equipment comes to his side.</summary>
    public void CallGuard()
    {
        const int guardPlace = 14;
        int place = EquipSet.ClientPlaceToServerPlace(new(0, guardPlace));
        if (PackModel.Instance.GetItemByIndex(PackType.Equip, place) is { } guard) SwitchGuard(guard.itemId);
    }
}
