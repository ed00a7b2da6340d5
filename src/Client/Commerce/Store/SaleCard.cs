using Vexal.UI;

/// <summary>An offer with a discount: its items, the old price, the new price and a button that buys it.</summary>
public class SaleCard : Component
{
    Label originalPrice, presentPrice, saleTime, zheText, btnText, soldText;
    Picture originalMoneyIcon, presentMoneyIcon;
    PressButton buybtn;
    CommonItemBaisc[] itemBaiscs = [];

    /// <summary>Text above the offer: the remaining time or quantity.</summary>
    public string Note { set => saleTime.Text = value; }

    public void Show(Money kind, int price, int before, IReadOnlyList<Item> things)
    {
        (originalPrice.Text, presentPrice.Text) = ($"{before}", $"{price}");
        UIHelper.SetIconWithMoneyType(originalMoneyIcon, (int)kind);
        UIHelper.SetIconWithMoneyType(presentMoneyIcon, (int)kind);
        // Without an old price there is no discount to show.
        zheText.SetActive(before > 0);
        if (before > 0) zheText.Text = Language.Get("MysticalPurchase102", MathF.Round((float)price / before * 100));
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < things.Count);
            if (i >= things.Count) continue;
            int item = things[i].id;
            itemBaiscs[i].Init(new(item, true, (ulong)things[i].count));
            itemBaiscs[i].button.SetListener(() => ItemTipUtility.Show(item));
        }
    }

    /// <summary>Sets the text and action of the button. If the offer isn't available, the reason replaces the button.</summary>
    public void SetButton(string act, Action press, string? instead = null)
    {
        buybtn.SetActive(instead is null);
        soldText.SetActive(instead is not null);
        btnText.Text = act;
        soldText.Write(instead);
        buybtn.SetListener(press);
    }
}
