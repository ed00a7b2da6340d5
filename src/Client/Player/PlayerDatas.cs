using Vexal.UI;

/// <summary>
/// The hero's own data: the records of a login fill all of it, then refreshes update single values. Events are raised after the write, so
/// listeners see the new value.
/// </summary>
public partial class PlayerDatas : Singleton<PlayerDatas>
{
    /// <summary>The hero's actor, or null while he is on no map.</summary>
    public GA_Hero? hero { get; set; }
    /// <summary>The last login information that the server sent.</summary>
    public H0309_tagPlayerLoginInfo? loginInfo { get; set; }
    public PlayerBaseData baseData { get; } = new();
    public PlayerExtersionData extersion { get; } = new();
    public PlayerFairyData fairyData { get; } = new();
    public PlayerSkillDatas skill { get; } = new();

    public uint PlayerId => baseData.PlayerID;
    public PlayerMethodData method => PlayerMethodData.Instance;
    public StoreModel StoreModel => StoreModel.Instance;
    public DungeonAssistModel assistModel => DungeonAssistModel.Instance;

    public int totalExpRate { get; set; }
    public uint worldLv { get; set; }
    public uint worldExpRate { get; set; }
    /// <summary>Players who attacked the hero unprovoked on this map.</summary>
    public readonly List<uint> maliciousAtkPlayer = [];
    /// <summary>By how many levels the last change raised the hero.</summary>
    public uint changeLV { get; private set; }
    /// <summary>The last value received for each code.</summary>
    public readonly Dictionary<PlayerDataType, int> PlayerDataDict = [];

    public event Action? worldLevelUpdateEvent;
    public event Action<E_AttackMode>? OnSwitchAttackMode;
    /// <summary>A full record or a batch of values has been applied.</summary>
    public event Action? playerDataUpdateEvent;
    /// <summary>One value of the hero has been updated.</summary>
    public event Action<PlayerDataType>? playerDataRefreshEvent;
    /// <summary>One of eight fight attributes has risen by this amount.</summary>
    public event Action<PlayerDataType, int>? attributePromoteEvent;
    /// <summary>The hero gained treasure potential points.</summary>
    public event Action<long>? spNewGetEvent;

    public int GetPlayerDataByType(PlayerDataType type) => PlayerDataDict.GetValueOrDefault(type);

    /// <summary>True if items of this type can be equipped.</summary>
    [PublicApi] public bool IsEquip(int itemType) => itemType is >= 101 and <= 107;

    public void OnRefreshWorldLV(uint worldLv, uint worldExpRate)
    {
        (this.worldLv, this.worldExpRate) = (worldLv, worldExpRate);
        Signals.RaiseEach(worldLevelUpdateEvent);
    }

    public void OnRecv_SwitchAttackMode(byte attackMode)
    {
        baseData.AttackMode = attackMode;
        Signals.RaiseEach(OnSwitchAttackMode, (E_AttackMode)attackMode);
        if (hero is not null) ReCheckAttackTarget(null);
    }
}
