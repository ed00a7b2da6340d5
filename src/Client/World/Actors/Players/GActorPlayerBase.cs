using Vexal.UI;

/// <summary>On foot, on wings, on a mount.</summary>
public enum E_MovingState { Normal, Fly, Ride }

/// <summary>Whoever looks like a player: the hero, others, and those whom the client plays.</summary>
public abstract partial class GActorPlayerBase : GActorFight
{
    /// <summary>The pet at his side; 0 for none.</summary>
    public uint petSid { get; set; }
    public E_MovingState MovingState { get; protected set; }
    public bool IsRushing { get; protected set; }
    public JobSetupConfig? JobSetup { get; protected set; }

    static DungeonModel dungeonModel => DungeonModel.Instance;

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
        (ActorType, MovingState) = (GameObjType.gotPlayer, E_MovingState.Normal);
        ClothesItemID = WeaponItemID = Unknown;
        SecondaryID = WingItemID = HorseID = Unknown;
        SystemSetting.qualityLevelChangeEvent += OnGameQualityChange;
        dungeonModel.updateMissionEvent += CheckAncientHeadUp;
        base.OnInit(package);
    }

    protected override void OnUnit()
    {
        ShowOrHideModel(true);
        SystemSetting.qualityLevelChangeEvent -= OnGameQualityChange;
        dungeonModel.updateMissionEvent -= CheckAncientHeadUp;
        SwitchGuard(0);
        EndRush();
        HideHorseEffect();
        RlsLingGenEffect();
        ReleaseName();
        ReleaseShadow();
        m_EquipDict.Clear();
        Undress();
        m_Horse.GiveBack();
        (m_HorseBindNode, JobSetup, m_PlayerInfo) = (null, null, null);
        base.OnUnit();
    }

    protected override void OnLateUpdate()
    {
        UpdateRush();
        if (LingGenNode.Live() is { } light && Root is { } root) light.At.Position = root.Position;
    }
}
