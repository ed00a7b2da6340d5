using Vexal.UI;

/// <summary>An offer with a discount: its items, the old price, the new price and a button that buys it.</summary>
public class SaleCard : Component
{
    /// <summary>Below a single row of items there is room for their names.</summary>
    const int ItemsInRow = 3;

    Label originalPrice, presentPrice, saleTime, zheText, levelText, btnText, soldText, itemNames;
    Picture originalMoneyIcon, presentMoneyIcon;
    PressButton buybtn;
    RareItem[] itemBaiscs = [];

    /// <summary>Text above the offer: the remaining time or quantity.</summary>
    public string Note { set => saleTime.Text = value; }

    /// <param name="mainItem">The item that is shown with a light effect; 0 for none.</param>
    public void Show(Money kind, int price, int oldPrice, IReadOnlyList<Item> items, int mainItem = 0)
    {
        (originalPrice.Text, presentPrice.Text) = ($"{oldPrice}", $"{price}");
        UIHelper.SetIconWithMoneyType(originalMoneyIcon, (int)kind);
        UIHelper.SetIconWithMoneyType(presentMoneyIcon, (int)kind);
        // Without an old price there is no discount to show.
        zheText.SetActive(oldPrice > 0);
        if (oldPrice > 0) zheText.Text = Language.Get("MysticalPurchase102", 100 - MathF.Round((float)price / oldPrice * 100));
        levelText.Text = OfferLevel.GetNote(items);
        itemNames.SetActive(items.Count <= ItemsInRow);
        itemNames.Text = string.Join(Language.Get("ListComma"), items.Select(static item => ItemConfig.Get(item.id)?.ItemName));
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < items.Count);
            if (i >= items.Count) continue;
            int item = items[i].id;
            itemBaiscs[i].SetItemRare(new(item, true, (ulong)items[i].count), item == mainItem);
            itemBaiscs[i].button.SetListener(() => ItemTipUtility.Show(item));
        }
    }

    /// <summary>Sets the text and action of the button. If the offer isn't available, the reason replaces the button.</summary>
    public void SetButton(string text, Action onClick, string? unavailableReason = null)
    {
        buybtn.SetActive(unavailableReason is null);
        soldText.SetActive(unavailableReason is not null);
        btnText.Text = text;
        soldText.Write(unavailableReason);
        buybtn.SetListener(onClick);
    }
}
