using System.Globalization;

namespace Vexal.UI;

// Red points for goods of the honour store that the hero can afford. After the player has looked at a good, its red point stays off until the
// next day.
public partial class CrossServerOneVsOneModel
{
    const int RedTypeAffordable = 6, FirstRedPointKey = 213010400;

    public readonly Dictionary<int, Redpoint> honorRedpointDict = [];

    /// <summary>True if the player hasn't looked at the honour store's goods since the server's day changed.</summary>
    public bool IsNewDay { get; private set; }

    static string HeroId => PlayerDatas.Instance.PlayerId.ToString(CultureInfo.InvariantCulture);
    public string LocalSaveThirdTypeKey => "HonorStoreThirdType" + HeroId;
    static string GetSaveKey(int shopId) => StringUtility.Contact(HeroId, "ShopId", shopId);

    public void SetHonorRedpoint()
    {
        honorRedpointDict.Clear();
        foreach (var good in StoreConfig.GetValues().Where(static row => row.ShopType == (int)StoreFunc.CrossOneVsOneHonor))
            honorRedpointDict[good.ID] = new(CrossHonorStoreRedKey, FirstRedPointKey + good.ID);
    }

    public Redpoint? GetRedpointById(int shopId) => honorRedpointDict.GetValueOrDefault(shopId);

    void UpdateServerOpenDay()
    {
        if (!Season.IsEnterCrossServer(false)) return;
        IsNewDay = !LocalSave.HasKey(LocalSaveThirdTypeKey) || LocalSave.GetInt(LocalSaveThirdTypeKey) != TimeUtility.OpenDay;
        if (IsNewDay) LocalSave.SetInt(LocalSaveThirdTypeKey, TimeUtility.OpenDay);
        UpdateCanBuyRedpoint();
    }

    public void UpdateCanBuyRedpoint()
    {
        if (!Season.IsEnterCrossServer(false)) return;
        var store = PlayerDatas.Instance.StoreModel;
        foreach (var good in store.TryGetStoreDatas(StoreFunc.CrossOneVsOneHonor))
            if (store.TryGetRedTypeByShopId(good.shopId, out int rule) && rule == RedTypeAffordable && GetRedpointById(good.shopId) is { } point)
                SetRedPoint(point, !store.TryGetIsSellOut(good.storeConfig, out _) && ShouldHighlight(good.storeConfig));
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    bool ShouldHighlight(StoreConfig good)
    {
        var key = GetSaveKey(good.ID);
        if (UIHelper.GetMoneyCnt(good.MoneyType) < (ulong)good.MoneyNumber) return false;
        if (LocalSave.HasKey(key) && !IsNewDay) return LocalSave.GetBool(key);
        LocalSave.SetBool(key, true);
        return true;
    }

    /// <summary>Turns the red point of a good off after the player has looked at it.</summary>
    public void ClearRedpoint(int shopId)
    {
        IsNewDay = false;
        if (GetRedpointById(shopId) is not { state: not RedPointState.None } point) return;
        point.state = RedPointState.None;
        LocalSave.SetBool(GetSaveKey(shopId), false);
    }
}
