using System.Collections;

namespace Vexal.UI;

/// <summary>Page of the wishing pool. The player drags an offered item into a wish slot. A press on an empty slot shows how.</summary>
public class WishingPoolWin : CampaignPage
{
    const int HintRepeats = 2, Columns = 4;

    /// <summary>In seconds: minimum and maximum duration of the hand's movement in the hint, and its fade time.</summary>
    [Kept] float minDuration = 1.5f, maxDuration = 2.5f, alphaDuration = 0.5f;
    PoolItemCell[] poolItemCells = [];
    WishItemCell[] wishingCells = [];
    WishItemView dragItem;
    PressButton freeRefreshWishBtn, moneyRefreshWishBtn, lookAllBtn, maskObj;
    Label m_How, moneyValueText, freeWishCoolText, activityDayText, totalDayText, dayRemainTime;
    TreeObject activityOpenObj, activityCloseObj;
    UIRect handImg;

    static WishingPoolModel Model => WishingPoolModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        lookAllBtn.AddListener(static () => WindowCenter.Instance.Open<WishingWarehouseWin>());
        freeRefreshWishBtn.AddListener(static () =>
            ConfirmIfBestItem(Language.Get("WishingPool106"), static () => Model.SendRefreshPoolInfo(isFree: true)));
        moneyRefreshWishBtn.AddListener(static () => ConfirmIfBestItem(Language.Get("WishingPool106", Model.wishingPrice ?? 0), BuyRefresh));
        maskObj.AddListener(EndGuidance);
        ListenWhileOpen(Model, nameof(WishingPoolModel.UpdatePoolDataEvent), Show);
        ListenWhileOpen(Campaigns, nameof(OperationTimeHepler.operationEndEvent), (Action<Operation, int>)((kind, _) => { if (kind == Model.Kind) Show(); }));
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowOffers);
        foreach (var (i, cell) in poolItemCells.Index()) cell.InitDrag(dragItem, at => Drop(i, at));
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        m_How.Text = UIHelper.ReplaceNewLine(Language.Get("DrawOdds_Well"));
        dragItem.SetActive(false);
        EndGuidance();
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        EndGuidance();
    }

    protected override void Show()
    {
        (activityOpenObj.Active, activityCloseObj.Active) = (Model.IsOpen, !Model.IsOpen);
        foreach (var (i, cell) in poolItemCells.Index()) cell.Display(i);
        foreach (var (i, cell) in wishingCells.Index()) cell.Display(i, () => ShowDragHint(i));
        ShowOffers();
    }

    void ShowOffers()
    {
        bool isCoolingDown = Model.TryGetFreeWishCoolTime(out int left);
        freeRefreshWishBtn.SetActive(!isCoolingDown);
        moneyRefreshWishBtn.SetActive(isCoolingDown && Model.wishingPrice is not null);
        moneyValueText.Text = $"{Model.wishingPrice}";
        freeWishCoolText.Text = isCoolingDown ? Language.Get("WishingPool102", TimeUtility.SecondsToHMS(left)) : "";
        if (Model.GetOperationWishing() is not { } days) return;
        activityDayText.Text = Language.Get("WishingPool103", days.GetActivityDay());
        totalDayText.Text = Language.Get("WishingPool101", Language.Get($"Num_CHS_{days.GetActivitySumDay()}"));
        dayRemainTime.Text = Language.Get("WishingPool104", TimeUtility.SecondsToHMS(days.GetResetSurplusTime()));
    }

    /// <summary>Puts the item into the wish slot over which its centre was dropped. If there is none, it returns to its place.</summary>
    bool Drop(int from, Vector3 at)
    {
        int goal = Array.FindIndex(wishingCells, cell => cell.Contains(at));
        if (goal >= 0) Model.SendRefreshWishInfo(from, goal);
        return goal >= 0;
    }

    /// <summary>Asks for confirmation if the refresh would lose an item of the highest rarity.</summary>
    static void ConfirmIfBestItem(string question, Action action)
    {
        if (!Model.IsBestItem()) action();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, Language.Get("Well_Another"), null, isYes => { if (isYes) action(); });
    }

    /// <summary>Buys other offers. If they have become free while the player was reading a question, they cost nothing.</summary>
    static void BuyRefresh()
    {
        if (!Model.TryGetFreeWishCoolTime(out _)) { Model.SendRefreshPoolInfo(isFree: true); return; }
        if (Model.wishingPrice is not { } price || !Diamonds.CanPay(price)) return;
        if (!Model.isOpenPrompting) { Model.SendRefreshPoolInfo(isFree: false); return; }
        var question = Language.Get("WishingPool105", price);
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), question, Language.Get("ConfirmCancel101", Language.Get("PayFor_Refreshes")),
            static (isYes, dontAskAgain) =>
        {
            if (!isYes) return;
            Model.isOpenPrompting = !dontAskAgain;
            Model.SendRefreshPoolInfo(isFree: !Model.TryGetFreeWishCoolTime(out _));
        });
    }

    /// <summary>Hint: a hand moves twice from the first offered item to the empty slot. A press anywhere ends it.</summary>
    void ShowDragHint(int wishIndex)
    {
        int first = Array.FindIndex(poolItemCells, static cell => cell.HasItem);
        if (maskObj.Owner.Active || first < 0) return;
        maskObj.SetActive(true);
        StartRoutine(PlayDragHint(poolItemCells[first].At.Position, wishingCells[wishIndex].At.Position, GetHintDuration(first, wishIndex)));
    }

    /// <summary>Duration of the hand's movement: half a second for each column between start and goal.</summary>
    float GetHintDuration(int from, int to) => Math.Clamp(Math.Abs(from % Columns - to) * 0.5f, minDuration, maxDuration);

    IEnumerator PlayDragHint(Vector3 from, Vector3 to, float duration)
    {
        var fade = handImg.Owner.GetOrAdd<GroupFade>();
        handImg.Owner.Active = true;
        for (int times = 0; times < HintRepeats; times++)
            for (float time = 0; time < duration + 2 * alphaDuration; time += Clocks.Step)
            {
                handImg.At.Position = Vector3.Lerp(from, to, Math.Clamp((time - alphaDuration) / duration, 0, 1));
                fade.Alpha = Math.Clamp(Math.Min(time, duration + 2 * alphaDuration - time) / alphaDuration, 0, 1);
                yield return null;
            }
        EndGuidance();
    }

    void EndGuidance()
    {
        StopRoutines();
        handImg.Owner.Active = false;
        maskObj.SetActive(false);
    }
}

/// <summary>An offered item. It can be dragged; a press opens its description.</summary>
public class PoolItemCell : Component, ITakesDrag
{
    ItemCell itemBaisc;
    Picture bestIcon;
    Label nameText;
    TreeObject m_Thing;
    WishItemView? dragItem;
    Func<Vector3, bool>? drop;
    int index;

    static WishingPoolModel Model => WishingPoolModel.Instance;

    internal bool HasItem => m_Thing.Active;

    internal void InitDrag(WishItemView draggedItem, Func<Vector3, bool> drop) => (this.dragItem, this.drop) = (draggedItem, drop);

    public void Display(int index)
    {
        this.index = index;
        m_Thing.Active = Model.TryGetPoolDataByIndex(index, out var item);
        if (HasItem) WishItemCell.Fill(itemBaisc, nameText, bestIcon, item);
    }

    public void OnDragBegin(PointerEvent at)
    {
        if (dragItem.IfAlive() is not { } view || !Model.TryGetPoolDataByIndex(index, out var item)) return;
        WishItemCell.Fill(view.itemBaisc, view.nameText, view.bestImg, item);
        view.SetActive(true);
        m_Thing.Active = false;
        OnDrag(at);
    }

    public void OnDrag(PointerEvent at) { if (dragItem.IfAlive() is { } view) view.At.Position = UIUtility.ClampWorldPosition(Get<UIRect>(), at); }

    /// <summary>After a successful drop the place stays empty until the server has answered.</summary>
    public void OnDragEnd(PointerEvent at)
    {
        if (dragItem.IfAlive() is not { Owner.Active: true } view) return;
        view.SetActive(false);
        if (drop?.Invoke(view.At.Position) != true) Display(index);
    }
}

/// <summary>A wish slot, filled or empty.</summary>
public class WishItemCell : Component
{
    ItemCell itemBaisc;
    TreeObject noneItemObj;
    PressButton noneItemBtn;
    Picture bestIcon;
    Label nameText;

    static WishingPoolModel Model => WishingPoolModel.Instance;

    public void Display(int index, Action showHow)
    {
        bool hasItem = Model.TryGetWishDataByIndex(index, out var item);
        noneItemObj.Active = !hasItem;
        foreach (var part in (Component[])[itemBaisc, bestIcon, nameText]) part.SetActive(hasItem);
        if (hasItem) Fill(itemBaisc, nameText, bestIcon, item);
        noneItemBtn.SetListener(showHow);
    }

    internal bool Contains(Vector3 point) => Get<UIRect>() is { } box && Vector3.Distance(At.Position, point) < box.Width * At.WorldScale.X / 2;

    internal static void Fill(ItemCell cell, Label? name, Picture badge, WishingPoolModel.WishingWellItem item)
    {
        if (ItemConfig.Get(item.itemId) is not { } row) return;
        cell.Init(new ItemCellModel(row.ID, false, (ulong)item.itemCount));
        cell.button.SetListener(() => ItemTipUtility.Show(row.ID));
        name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        badge.SetActive(Model.TryGetItemRareIcon(item.rare, out var icon));
        badge.SetSprite(icon ?? "");
    }
}

/// <summary>Shows all items that the wishing pool can offer, in groups.</summary>
public class WishingWarehouseWin : Window
{
    ScrollerController wishGroupCtrl;

    protected override void AddListeners() => wishGroupCtrl.OnRefreshCell += static (_, cell) => (cell as WishGroupCell)?.Display();

    protected override void OnPreOpen()
    {
        wishGroupCtrl.Refresh();
        foreach (int group in WishingPoolModel.Instance.GetOperationWishing()?.wellItemDict.Keys ?? Enumerable.Empty<int>())
            wishGroupCtrl.AddCell(ScrollerDataType.Header, group);
        wishGroupCtrl.Restart();
    }
}

/// <summary>One group of items.</summary>
public class WishGroupCell : CellView
{
    WishItemView[] poolItems = [];

    public void Display()
    {
        var items = WishingPoolModel.Instance.GetOperationWishing()?.GetWellItemsByGroupType(index) ?? [];
        poolItems.Show([.. items.Select(static one => new WishingPoolModel.WishingWellItem(one.itemId, one.itemCount, one.rare))]);
    }
}

/// <summary>An item with a badge for its rarity.</summary>
public class WishItemView : Component
{
    internal ItemCell itemBaisc;
    internal Picture bestImg;
    internal Label nameText;
}

static class WishItemViewExtensions
{
    /// <summary>Shows the items; cells without an item are hidden.</summary>
    internal static void Show(this WishItemView[] places, IReadOnlyList<WishingPoolModel.WishingWellItem> items)
    {
        for (int i = 0; i < places.Length; i++)
        {
            places[i].SetActive(i < items.Count);
            if (i < items.Count) WishItemCell.Fill(places[i].itemBaisc, places[i].nameText, places[i].bestImg, items[i]);
        }
    }
}

/// <summary>Shows the items that the player has won in the wishing pool. The button claims them.</summary>
public class WishingGetItemWin : Window
{
    WishItemView[] awardItems = [];
    PressButton sureBtn;

    static WishingPoolModel Model => WishingPoolModel.Instance;

    protected override void AddListeners() => sureBtn.AddListener(() =>
    {
        Model.SendGetAwardQuest();
        CloseClick();
    });

    protected override void OnPreOpen() => awardItems.Show([.. Model.wishingAwardDict.Values]);
}

/// <summary>Button on the main screen, visible while items from the wishing pool can be claimed.</summary>
public partial class WishPrizeHudButton : MainScreenButton
{
    protected override bool IsVisible => WishingPoolModel.Instance.wishingAwardDict.Count > 0;
}
