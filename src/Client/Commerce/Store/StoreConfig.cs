/// <summary>What the stores of the game sell, and for what.</summary>
public partial class StoreConfig : TableRow<StoreConfig>
{
    public int ID, ShopType;
    public int[] SecondType;
    public int ShopSort, ItemID, ItemCnt, IsBind;
    /// <summary>Extra items given, a JSON array of two-number arrays (item id, count).</summary>
    public string ItemListEx;
    public int MainItemID;
    /// <summary>Job replacement lists, a JSON array of arrays of item ids.</summary>
    public string JobItem;
    public int RefreshType;
    public int[] VIPLV;
    public int LV, LVSee;
    public int[] PurchaseNumber;
    public int MoneyType, MoneyNumber, MoneyOriginal, LimitValue;
    public string SalesStatus;
    public int TheOnlyShop, RemindSuccess, IsHideSellOut;

    public static StoreConfig? GetStoreCfgByItemID(int itemId) => itemId == 0 ? null : GetValues().Find(good => good.ItemID == itemId);
    public static StoreConfig? GetStoreCfg(int itemId, int moneyType, int shopType) =>
        GetValues().Find(good => good.ItemID == itemId && good.MoneyType == moneyType && good.ShopType == shopType);
}
