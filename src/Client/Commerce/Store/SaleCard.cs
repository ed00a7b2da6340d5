using Vexal.UI;

/// <summary>Something that is cheaper for a while: what is in it, what it cost, what it costs now, and the way to buy it.</summary>
public class SaleCard : Component
{
    Label originalPrice, presentPrice, saleTime, zheText, btnText, soldText;
    Picture originalMoneyIcon, presentMoneyIcon;
    PressButton buybtn;
    CommonItemBaisc[] itemBaiscs = [];

    /// <summary>What stands above it: how long, or how many.</summary>
    public string Note { set => saleTime.Text = value; }

    public void Show(Money kind, int price, int before, IReadOnlyList<Item> things)
    {
        (originalPrice.Text, presentPrice.Text) = ($"{before}", $"{price}");
        UIHelper.SetIconWithMoneyType(originalMoneyIcon, (int)kind);
        UIHelper.SetIconWithMoneyType(presentMoneyIcon, (int)kind);
        // Without an old price there is nothing to compare with.
        zheText.SetActive(before > 0);
        if (before > 0) zheText.Text = Language.Get("MysticalPurchase102", MathF.Round((float)price / before * 10, 1));
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < things.Count);
            if (i >= things.Count) continue;
            int item = things[i].id;
            itemBaiscs[i].Init(new(item, true, (ulong)things[i].count));
            itemBaiscs[i].button.SetListener(() => ItemTipUtility.Show(item));
        }
    }

    /// <summary>What a press does, or in place of the button why there is none.</summary>
    public void Offer(string act, Action press, string? instead = null)
    {
        buybtn.SetActive(instead is null);
        soldText.SetActive(instead is not null);
        btnText.Text = act;
        soldText.Write(instead);
        buybtn.SetListener(press);
    }
}
