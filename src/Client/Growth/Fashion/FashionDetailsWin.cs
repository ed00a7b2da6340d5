namespace Vexal.UI;

/// <summary>Details of one piece of fashion: the attributes of its current and next star, and where to get the material.</summary>
public class FashionDetailsWin : Window
{
    Label? nameText, fashionPartText, jobText, resourceText;
    ItemCell? itemBaisc;
    FashionAttrBeh? currentFashionAttr, nextFashionAttr;
    TipGetWayEntranceWidget m_GetWayEntranceWidget;
    TipGetWaysWidget m_GetWaysWidget;

    static FashionDressModel Model => FashionDressModel.Instance;

    protected override void OnPreOpen()
    {
        if (!Model.TryGetFashionDress(Model.viewFashionDressId, out var dress) || ItemConfig.Get(dress.GetEquipItemId(0)) is not { } thing) return;
        nameText.Write(UIHelper.AppendColor(thing.ItemColor, thing.ItemName, true));
        fashionPartText.Write(thing.ItemTypeName);
        jobText.Write(thing.JobLimit == 0 ? "" : JobNameConfig.Get(thing.JobLimit)?.name ?? "");
        itemBaisc.OrNullIfDestroyed()?.Init(new ItemCellModel(thing.ID));
        resourceText.Write(thing.Description);
        int stars = Model.GetFashionDressLevel(dress.id);
        currentFashionAttr.OrNullIfDestroyed()?.Display(dress, stars, isNext: false);
        nextFashionAttr.OrNullIfDestroyed()?.Display(dress, stars + 1, isNext: true);
        var ways = ItemConfig.Get(dress.requireLevelUpItem)?.GetWay ?? [];
        TipGetWaysWidget.ConnectButton(m_GetWayEntranceWidget, m_GetWaysWidget, new() { itemId = dress.requireLevelUpItem, ways = [.. ways] },
            nameof(FashionDetailsWin), false);
    }
}

/// <summary>Attributes of one star level.</summary>
public class FashionAttrBeh : Component
{
    Label? titleText;
    PropertyBehaviour?[] attrlist = [];

    public void Display(FashionDress dress, int star, bool isNext)
    {
        bool there = star >= 1 && star <= dress.maxLevel;
        Owner.Active = there;
        if (!there) return;
        titleText.Write(Language.Get(isNext ? "FashionDress102" : star < dress.maxLevel ? "FashionDress101"
            : "FashionDress105", star, dress.maxLevel));
        dress.TryGetProperty(star, out var gives);
        for (int i = 0; i < attrlist.Length; i++)
        {
            attrlist[i].SetActive(i < gives.Count);
            if (i < gives.Count) attrlist[i].OrNullIfDestroyed()?.DisplayUpper(gives.ElementAt(i).Key, gives.ElementAt(i).Value);
        }
    }
}
