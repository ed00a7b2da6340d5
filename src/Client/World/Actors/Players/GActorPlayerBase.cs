using Vexal.UI;

/// <summary>How a player moves: on foot, with wings, or on a mount.</summary>
public enum E_MovingState { Normal, Fly, Ride }

/// <summary>Base of all actors that look like players, including the hero.</summary>
public abstract partial class GActorPlayerBase : GActorFight
{
    /// <summary>Server id of the pet; 0 for none.</summary>
    public uint petSid { get; set; }
    public E_MovingState MovingState { get; protected set; }
    public bool IsRushing { get; protected set; }
    public JobSetupConfig? JobSetup { get; protected set; }

    static DungeonModel dungeonModel => DungeonModel.Instance;

    /// <summary>Data of a player who exists only on this client.</summary>
    public class PlayerInfo
    {
        public Vector3 pos;
        public byte job;
        public uint playerID, FamilyID, hp, maxHp;
        public string FamilyName = "", name = "";
        public ushort level;
        public CEquipInfo[] itemDatas = [];
    }

    /// <summary>An item and its equipment slot.</summary>
    public record struct CEquipInfo(int id, int place);

    /// <summary>Null for players whom the server has announced.</summary>
    protected PlayerInfo? m_PlayerInfo;

    public void Init(uint serverInstID, uint clientInstID, PlayerInfo info, E_ActorGroup group)
    {
        m_PlayerInfo = info;
        Init(serverInstID, clientInstID, group, null);
    }

    protected override void OnInit(GameNetPackBasic? package)
    {
        (ActorType, MovingState) = (GameObjType.gotPlayer, E_MovingState.Normal);
        ClothesItemID = WeaponItemID = NotSetItem;
        SecondaryID = WingItemID = HorseID = NotSetItem;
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
        ReleaseEquipment();
        m_Horse.Release();
        (m_HorseBindNode, JobSetup, m_PlayerInfo) = (null, null, null);
        base.OnUnit();
    }

    protected override void OnLateUpdate()
    {
        UpdateRush();
        if (LingGenNode.IfAlive() is { } aura && Root is { } root) aura.At.Position = root.Position;
    }
}
