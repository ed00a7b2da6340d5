namespace Vexal.UI;

/// <summary>Shows the store items of the server's first days.</summary>
public class OSTimeLimitGiftWin : GiftPackagePage
{
    List<StoreConfig> gifts = [];

    static OSTimeLimitGiftModel Model => OSTimeLimitGiftModel.Instance;

    protected override int Count => gifts.Count;
    protected override string TimeLeftText => FormatTimeLeft(Model.SecondsLeft);

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(StoreModel.Instance, nameof(StoreModel.RefreshBuyShopLimitEvent), ShowGifts);
        ListenWhileOpen(typeof(TimeUtility), nameof(TimeUtility.OnServerOpenDayRefresh), ShowGifts);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChanged);
    }

    void OnHeroChanged(PlayerDataType type) { if (type is PlayerDataType.Gold or PlayerDataType.LV) ShowGifts(); }

    protected override void OnPreOpen() => ShowGifts();
    protected override void OnAfterOpen() => Model.SetDayRemind();

    void ShowGifts()
    {
        gifts = Model.Gifts;
        Display();
    }

    protected override void Show(GiftPackageCard card, int index)
    {
        var good = gifts[index];
        var hero = PlayerDatas.Instance.baseData;
        card.Show(Language.Get("OSGiftName_", good.MoneyNumber), Language.Get($"OSGiftDesc_{good.ID}"), [.. good.GetItems(hero.Job)]);
        if (OSTimeLimitGiftModel.IsSoldOut(good)) card.ShowUnavailable(Language.Get("StoreSoldOut"));
        else if (hero.LV < good.LV) card.ShowUnavailable(Language.Get("L1120", good.LV));
        else card.ShowButton((Money)good.MoneyType, good.MoneyNumber, () => Model.Buy(good), good.MoneyOriginal);
    }
}
