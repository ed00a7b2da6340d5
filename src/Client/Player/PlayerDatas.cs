using Vexal.UI;

/// <summary>
/// The one store of the hero's own data: filled whole by the records of a login, then kept current value by value.
/// Listeners are called inside the write, so they already see the new value.
/// </summary>
public partial class PlayerDatas : Singleton<PlayerDatas>
{
    /// <summary>The hero's actor, while he stands on a map.</summary>
    public GA_Hero? hero { get; set; }
    /// <summary>As the server last told it, before and during the game.</summary>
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
    /// <summary>How many levels the last level change brought.</summary>
    public uint changeLV { get; private set; }
    /// <summary>The last value of each code, as it came.</summary>
    public readonly Dictionary<PlayerDataType, int> PlayerDataDict = [];

    public event Action? worldLevelUpdateEvent;
    public event Action<E_AttackMode>? OnSwitchAttackMode;
    /// <summary>A whole record has been applied.</summary>
    public event Action? playerDataUpdateEvent;
    /// <summary>One of the hero's values has come.</summary>
    public event Action<PlayerDataType>? playerDataRefreshEvent;
    /// <summary>One of the eight values of which players are proud rose by so much.</summary>
    public event Action<PlayerDataType, int>? attributePromoteEvent;
    /// <summary>The hero gained treasure potential points.</summary>
    public event Action<long>? spNewGetEvent;

    public int GetPlayerDataByType(PlayerDataType type) => PlayerDataDict.GetValueOrDefault(type);

    /// <summary>Item types that are worn.</summary>
    [Spare] public bool IsEquip(int itemType) => itemType is >= 101 and <= 107;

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
