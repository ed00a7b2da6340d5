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

    readonly Dictionary<int, int> bought = [];

    /// <summary>How many of a good the hero has bought already.</summary>
    public int GetBuyCount(int goodId) => bought.GetValueOrDefault(goodId);

    public void RefreshBuyShopLimitModel(HA802_tagMCShopItemDayBuyCntInfo record)
    {
        foreach (var one in record.DayBuyCntList ?? []) bought[(int)one.ItemIndex] = one.BuyCnt;
    }

    public void OnSwitchAccount()
    {
        tcbPlayerData.Clear();
        bought.Clear();
    }
}
