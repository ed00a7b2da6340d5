using Vexal.UI;

/// <summary>The stores of the game.</summary>
public partial class StoreModel : Model, ISwitchAccount
{
    readonly Dictionary<PlayerDataType, uint> tcbPlayerData = [];

    public event Action<PlayerDataType>? RefreshTCBPlayerDataEvent;

    /// <summary>Keeps every value of the hero: some of his money has no other place.</summary>
    public void RefreshTCBPlayerData(H0418_tagObjInfoRefresh record)
    {
        var type = (PlayerDataType)record.RefreshType;
        tcbPlayerData[type] = record.Value;
        Signals.RaiseEach(RefreshTCBPlayerDataEvent, type);
    }

    public ulong GetTCBPlayerData(PlayerDataType type) => tcbPlayerData.GetValueOrDefault(type);

    public void OnSwitchAccount() => tcbPlayerData.Clear();
}
