/// <summary>On foot, on wings, on a mount.</summary>
public enum E_MovingState { Normal, Fly, Ride }

/// <summary>Whoever looks like a player: the hero, others, and those whom the client plays.</summary>
public abstract partial class GActorPlayerBase : GActorFight
{
    /// <summary>The pet at his side; 0 for none.</summary>
    public uint petSid { get; set; }
    /// <summary>Which awakened shape of the mount shows.</summary>
    public int horseAwakeId { get; set; }
    public E_MovingState MovingState { get; protected set; }
    public bool IsPolyMorph { get; protected set; }
    public bool IsRushing { get; protected set; }
    public JobSetupConfig? JobSetup { get; protected set; }

    /// <summary>Of whom only this client knows: who he is and what he wears.</summary>
    public class PlayerInfo
    {
        public Vector3 pos;
        public byte job;
        public uint playerID, FamilyID, hp, maxHp;
        public string FamilyName = "", name = "";
        public ushort level;
        public CEquipInfo[] itemDatas = [];
    }

    /// <summary>A thing by its place.</summary>
    public record struct CEquipInfo(int id, int place);

    /// <summary>None for those whom the server tells of.</summary>
    protected PlayerInfo? m_PlayerInfo;

    public void Init(uint serverInstID, uint clientInstID, PlayerInfo info, E_ActorGroup group)
    {
        m_PlayerInfo = info;
        Init(serverInstID, clientInstID, group, null);
    }

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        (ActorType, MovingState) = (GameObjType.gotPlayer, E_MovingState.Normal);
    }

    protected override void OnUnit()
    {
        ReleaseName();
        m_EquipDict.Clear();
        Undress();
        JobSetup = null;
        base.OnUnit();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!m_Dressed) SwitchSuit();
    }

    public void CalculateMoveSpeed(ushort speedValue) => ActorInfo.moveSpeed = Compute("MoveSpeedClient", "speed", speedValue);

    /// <summary>From the pause between blows; nobody strikes slower than he moves, or more than twice as fast.</summary>
    public void CalculateAtkSpeed(float speedValue) =>
        ActorInfo.atkSpeed = Math.Clamp(1000 / MathF.Max(1, Compute("AtkInterval", "atkSpeed", speedValue)), 1, 2);

    static float Compute(string formula, string name, float value)
    {
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue(name, value);
        return Equation.Instance.Eval<float>(FuncConfigConfig.Get(formula)?.Numerical1);
    }

    public bool IsDaZuo() => Animator?.Current.Hash == GAStaticDefine.State_SitDown;
    public bool IsCollect() => Animator?.Current.Hash == GAStaticDefine.State_CollectHash;

    /// <summary>Sits down in meditation.</summary>
    public void Dazuo()
    {
        StopPathFind();
        OnHorse(false);
        NextAction = GAStaticDefine.Act_Dazuo;
        Play(GAStaticDefine.State_SitDown);
    }

    /// <summary>Bends down to gather.</summary>
    public virtual void Collect()
    {
        StopPathFind();
        NextAction = GAStaticDefine.Act_Collect;
    }

    public virtual void OnHorse(bool upOrDown) => MovingState = upOrDown ? E_MovingState.Ride : E_MovingState.Normal;
    /// <summary>By the item that calls the mount; 0 gets off.</summary>
    public void SwitchHorse(uint horseItemID) => OnHorse(horseItemID != 0);
    /// <summary>Calls the little guard that belongs to the item; 0 sends him away.</summary>
    [StandIn("looks of players")] public void SwitchGuard(uint itemId) { }
}
