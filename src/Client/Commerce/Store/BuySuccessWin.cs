using Vexal.UI;

/// <summary>Shows the bought item for a second.</summary>
public class BuySuccessWin : Window
{
    const float VisibleSeconds = 1;

    ItemCell _itemCell;
    Label _itemNameText, _itemCountText;
    float delayTime;

    protected override void OnPreOpen() => ShowPurchase();

    internal void ShowPurchase()
    {
        delayTime = VisibleSeconds;
        OnShowWin(BuySuccessModel.Instance.ItemID, BuySuccessModel.Instance.itemCnt);
    }

    public void OnShowWin(int itemId, int count)
    {
        if (ItemConfig.Get(itemId) is not { } item) return;
        _itemCell.Init(new ItemCellModel(itemId, false, (ulong)count));
        _itemNameText.Write(item.ItemName, UIHelper.GetUIColor(item.ItemColor, true));
        _itemCountText.Text = "×" + count;
    }

    protected override void LateUpdate() { if (IsShown && (delayTime -= Clocks.Step) <= 0) CloseImmediately(); }
}
