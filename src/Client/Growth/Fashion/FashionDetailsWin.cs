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
        if (!Model.TryGetFashionDress(Model.viewFashionDressId, out var dress) || ItemConfig.Get(dress.GetEquipItemId(0)) is not { } item) return;
        nameText.Write(UIHelper.AppendColor(item.ItemColor, item.ItemName, true));
        fashionPartText.Write(item.ItemTypeName);
        jobText.Write(item.JobLimit == 0 ? "" : JobNameConfig.Get(item.JobLimit)?.name ?? "");
        itemBaisc.IfAlive()?.Init(new ItemCellModel(item.ID));
        resourceText.Write(item.Description);
        int stars = Model.GetFashionDressLevel(dress.id);
        currentFashionAttr.IfAlive()?.Display(dress, stars, isNext: false);
        nextFashionAttr.IfAlive()?.Display(dress, stars + 1, isNext: true);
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
        bool exists = star >= 1 && star <= dress.maxLevel;
        Owner.Active = exists;
        if (!exists) return;
        titleText.Write(Language.Get(isNext ? "FashionDress102" : star < dress.maxLevel ? "FashionDress101"
            : "FashionDress105", star, dress.maxLevel));
        dress.TryGetProperty(star, out var attributes);
        for (int i = 0; i < attrlist.Length; i++)
        {
            attrlist[i].SetActive(i < attributes.Count);
            if (i < attributes.Count) attrlist[i].IfAlive()?.DisplayUpper(attributes.ElementAt(i).Key, attributes.ElementAt(i).Value);
        }
    }
}
