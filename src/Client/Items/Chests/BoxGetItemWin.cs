using System.Collections;

namespace Vexal.UI;

/// <summary>Shows the contents of a chest item by item, with buttons that open further chests.</summary>
public class BoxGetItemWin : Window
{
    const int ManyCount = 10, BeastItemType = 70;
    const float scaleTime = 0.3f;

    TreeObject? getItem;
    UIRect? getItemParent;
    CommonItemBaisc? box;
    PressButton? backBtn, okBtn, useBtn, useBtnTen;
    Label? getCoinsText;
    UIEffect? fireEffect;
    ItemModel? itemModel;
    readonly List<TreeObject> GetItemlist = [];
    Vector2 startPos;
    Routine? reveal;

    static BoxGetItemModel Model => BoxGetItemModel.Instance;
    static PackModel Packs => PackModel.Instance;

    protected override void OnPreOpen()
    {
        startPos = getItemParent.IfAlive()?.Anchored ?? default;
        WindowCenter.Instance.Close<NewItemGetWin>();
        if (getItem.IfAlive() is { } template) template.Active = false;
        Model.RefreshGetItemAct += OnGetItems;
        Packs.refreshItemCountEvent += OnItemCountRefresh;
        backBtn.SetListener(() => CloseImmediately());
        okBtn.SetListener(() => CloseImmediately());
        Refresh();
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Model.getItems is not null && fireEffect.IfAlive() is { IsPlaying: false } effect) effect.Play();
        if (reveal is null) reveal = StartRoutine(ShowItemsOneByOne());
    }

    void OnGetItems(int itemId, int count, BoxGetItemInfo[] items)
    {
        Refresh();
        reveal = StartRoutine(ShowItemsOneByOne());
    }

    void Refresh()
    {
        if (Model.getItems is { } items) CreateCells(items);
        ShowChestsLeft();
        bool hasMoney = Model.getCoinsType != 0 && Model.getCoinsCnt > 0;
        getCoinsText.SetActive(hasMoney);
        if (hasMoney) getCoinsText.Write(Language.Get("BoxGetCoinsText", Model.getCoinsType, Model.getCoinsCnt));
    }

    /// <summary>The new numbers of chests and keys arrive after the contents.</summary>
    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Item) ShowChestsLeft(); }

    void ShowChestsLeft()
    {
        itemModel = Packs.GetItemByGuid(Model.guid);
        box.IfAlive()?.Init(new ItemCellModel(Model.itemId));
        DisplayButtons();
        if (box.IfAlive()?.countText is not { } count) return;
        count.SetActive(true);
        count.Text = $"{itemModel?.count ?? 0}";
    }

    void CreateCells(BoxGetItemInfo[] items)
    {
        Clear();
        if (getItem.IfAlive() is not { } template || getItemParent.IfAlive() is not { } parent) return;
        parent.Anchored = startPos;
        for (int i = 0; i < items.Length; i++)
        {
            var cellObject = template.Copy(parent.At);
            (cellObject.Name, cellObject.Active, cellObject.At.Scale) = ($"CommonItemCell{i}", false, Vector3.Zero);
            GetItemlist.Add(cellObject);
            if (cellObject.FindBelow<CommonItemBaisc>(true) is { } cell) Fill(cell, items[i]);
        }
    }

    static void Fill(CommonItemBaisc cell, BoxGetItemInfo got)
    {
        var data = ConfigParse.Analysis(got.UserData);
        bool isOfBeast = ItemConfig.Get(got.ItemID) is { Type: BeastItemType } or { EquipPlace: >= 101 and <= 105 };
        cell.Init(new ItemCellModel(got.ItemID, false, (ulong)got.Count, "", isOfBeast ? PackType.DogzItem : PackType.Deleted, false, data));
        cell.button.SetListener(() => ShowTip(got.ItemID, data));
    }

    /// <summary>Shows the details of an item, including its individual attributes.</summary>
    static void ShowTip(int itemId, Dictionary<int, List<int>>? data)
    {
        var rules = ItemLogicUtility.Instance;
        if (!rules.IsDogzEquip(itemId) && !rules.IsRealmEquip(itemId)) { ItemTipUtility.Show(itemId); return; }
        ItemTipUtility.ShowCustomEquip(new()
        {
            job = PlayerDatas.Instance.baseData.Job, itemId = itemId, score = rules.GetEquipScore(itemId, data, false),
            legendProperties = ItemTipUtility.GetLegendProperty(itemId, data).properties,
            equipSkillList = data?.GetValueOrDefault(ItemUseDataKey.equipSkills) ?? [],
        });
    }

    IEnumerator ShowItemsOneByOne()
    {
        foreach (var cellObject in GetItemlist.ToArray())
        {
            cellObject.Active = true;
            PropertyAnimation.Scale(cellObject.At, Vector3.One, scaleTime);
            yield return Waits.Seconds(scaleTime);
        }
    }

    void DisplayButtons()
    {
        bool hasChests = itemModel is not null;
        useBtn.SetActive(hasChests && Model.HasKeys(Model.itemId, 1));
        useBtn.SetListener(() => OpenMore(1));
        useBtnTen.SetActive(hasChests && Model.showType == BoxShowType.PrefectShow && itemModel!.count >= ManyCount
            && Model.HasKeys(Model.itemId, ManyCount));
        useBtnTen.SetListener(() => OpenMore(ManyCount));
    }

    /// <summary>
    /// Opens more chests of the same kind. Conditions are checked, and the player chooses an item, as for the first one. On a slow connection the
    /// last contents stay for a moment, and the player presses again. That must not open one chest more.
    /// </summary>
    void OpenMore(int count)
    {
        if (itemModel is not { } chest || Model.IsAnswerDue) return;
        if (count > 1 && Packs.GetEmptyGridCount(PackType.Item) < count) SysNotifyMgr.Instance.ShowTip("GeRen_qorth_676165", (int)PackType.Item);
        else Model.OpenMore(chest.guid, Model.itemId, count);
    }

    void Clear()
    {
        if (reveal is not null) StopRoutine(reveal);
        reveal = null;
        foreach (var cellObject in GetItemlist) cellObject.Destroy();
        GetItemlist.Clear();
    }

    protected override void OnPreClose()
    {
        Model.RefreshGetItemAct -= OnGetItems;
        Packs.refreshItemCountEvent -= OnItemCountRefresh;
        backBtn.RemoveAllListeners();
        okBtn.RemoveAllListeners();
        useBtn.RemoveAllListeners();
        useBtnTen.RemoveAllListeners();
        WindowCenter.Instance.Open<NewItemGetWin>();
        Clear();
    }
}
