using System.Collections;

namespace Vexal.UI;

/// <summary>Refines the worn wings. The player selects feathers and old wings, sees a preview, and feeds the stacks one at a time.</summary>
public partial class WingsRefined : Component
{
    Label? WText, EquipFirstTxt, PlusNum, _AttrNameTextNum1, _AttrNameTextNum2, PlusNum1, PlusNum2, _PmgressText, FullTxt, m_Name;
    PressButton? _refiningBtn, _KeyRefiningBtn, _RefineStopBtn, WingsImage;
    ItemCell m_Worn;
    ScrollerController m_ScrollerController;
    TexturePicture? _wingRawImage;
    SlideBar? _Pmgressbar;
    UIEffect m_UIEffect1;
    UIRect m_Growth, m_NoFood;

    /// <summary>Selected stacks: pack index → item guid. When the pack is sorted, the guid finds the stack again.</summary>
    readonly OrderedDictionary<int, string> _DevourDIc = [];
    List<ItemModel> materialStacks = [];
    bool isAnswered = true;
    Routine? refiningRoutine;

    static PackModel Packs => PackModel.Instance;
    static ItemModel? WornWings => StrengthenModel.WornWings is { } wings && WingRefineExpConfig.Has((int)wings.itemId) ? wings : null;
    static void Tip(string text) => ServerTipDetails.DisplayNormalTip(Language.Get(text));

    protected override void OnFirstFrame()
    {
        WingsImage.AddListener(WingsBGButton);
        _refiningBtn.AddListener(RefiningButton);
        _KeyRefiningBtn.AddListener(KeyRefiningButton);
        _RefineStopBtn.AddListener(RefineStopButton);
    }

    protected override void OnEnabled()
    {
        WingsRedDotModel.Instance.IsBoolOpenWingeWin = true;
        isAnswered = true;
        _DevourDIc.Clear();
        if (m_ScrollerController.IfAlive() is { } list) list.OnRefreshCell += Fill;
        Packs.refreshItemCountEvent += BackpackRefresh;
        Packs.refrechPackEvent += ItemsToRefresh;
        Backpacking();
        WingClassify();
        materialStacks = [.. materialStacks.OrderByDescending(item => _DevourDIc.ContainsKey(item.gridIndex)).ThenByDescending(GetMaxExp)];
        ShowGrid();
        ShowStopButton(false);
        EquipmentPositionJudgment(isNews: false);
    }

    protected override void OnDisabled()
    {
        WingsRedDotModel.Instance.IsBoolOpenWingeWin = false;
        RefineStopButton();
        _DevourDIc.Clear();
        if (m_ScrollerController.IfAlive() is { } list) list.OnRefreshCell -= Fill;
        Packs.refreshItemCountEvent -= BackpackRefresh;
        Packs.refrechPackEvent -= ItemsToRefresh;
        UI3DModelExhibition.Instance.StopShow();
        shownWings = 0;
    }

    void ItemsToRefresh(PackType pack) => OnItemsChanged(pack == PackType.Equip);
    void BackpackRefresh(PackType pack, int index, int item)
    {
        if (pack is PackType.Item or PackType.Equip) OnItemsChanged(pack == PackType.Equip && index == StrengthenModel.WingsPlace);
    }

    void OnItemsChanged(bool wings)
    {
        // After a reconnect the server sends one pack after the other. Without the bag, all selected items would seem to be gone.
        if (Packs.GetSinglePack(PackType.Item) is null) return;
        Backpacking();
        // Fully refined wings need nothing more, so nothing stays selected.
        string[] selected = _currentRefining < _currentRefiningAll ? [.. _DevourDIc.Values] : [];
        _DevourDIc.Clear();
        foreach (var guid in selected) if (Packs.GetItemByGuid(guid) is { packType: PackType.Item } item) _DevourDIc[item.gridIndex] = guid;
        isAnswered = true;
        ShowGrid();
        EquipmentPositionJudgment(wings);
    }

    void Backpacking() => materialStacks = WornWings is null ? [] : (Packs.GetItems(PackType.Item, default) ?? []).FindAll(static item =>
        item.gridIndex <= byte.MaxValue && WingRefineExpConfig.Has((int)item.itemId) && ItemLogicUtility.Instance.IsWing((int)item.itemId));

    void ShowGrid()
    {
        m_NoFood.SetActive(WornWings is not null && materialStacks.Count == 0);
        if (m_ScrollerController.IfAlive() is not { } list) return;
        int rows = Math.Max(1, (materialStacks.Count + WingMaterialRow.ItemsPerRow - 1) / WingMaterialRow.ItemsPerRow);
        if (list.GetNumberOfCells() == rows) { list.m_Scorller.RefreshVisible(); return; }
        list.Refresh();
        for (int row = 0; row < rows; row++) list.AddCell(ScrollerDataType.Header, row);
        list.Restart();
    }

    void Fill(ScrollerDataType type, CellView cell) =>
        (cell as WingMaterialRow)?.Display([.. materialStacks.Skip(cell.index * WingMaterialRow.ItemsPerRow).Take(WingMaterialRow.ItemsPerRow)],
            item => _DevourDIc.ContainsKey(item.gridIndex), ToggleSelection);

    void ToggleSelection(ItemModel item)
    {
        if (!_DevourDIc.Remove(item.gridIndex))
        {
            if (!IsAbsorb) { SysNotifyMgr.Instance.ShowTip("WingRefineisFull"); return; }
            _DevourDIc[item.gridIndex] = item.guid;
        }
        m_ScrollerController.IfAlive()?.m_Scorller.RefreshVisible();
        PreviewTheValue();
    }

    void EquipmentPositionJudgment(bool isNews)
    {
        var wings = WornWings;
        WingsImage.SetActive(wings is null);
        EquipFirstTxt.SetActive(wings is null);
        EquipFirstTxt.Write(Language.Get(WingsBouncedWin.GetWearableWings().Any() ? "Wings_None" : "Wings_First"));
        WText.SetActive(wings is not null);
        m_Worn.SetActive(wings is not null);
        m_Growth.SetActive(wings is not null);
        _wingRawImage.SetActive(wings is not null);
        m_Name.Write(wings is null ? ""
            : UIHelper.AppendColor(ItemLogicUtility.Instance.GetItemQuality((int)wings.itemId, wings.useDataDict), wings.config!.ItemName, true));
        if (wings is not null)
        {
            m_Worn.IfAlive()?.Init(wings);
            m_Worn.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(wings.guid, true));
            if (_wingRawImage.IfAlive() is { } stage && shownWings != wings.itemId)
                UI3DModelExhibition.Instance.ShowWing(WingRefineExpConfig.Get((int)wings.itemId)!.Model, stage);
            shownWings = wings.itemId;
            RefiningDegrees(isNews);
        }
        else shownWings = 0;
        PreviewTheValue();
    }

    uint shownWings;

    /// <summary>Opens the list of wings in the pack if the hero wears none.</summary>
    static void WingsBGButton()
    {
        if (WingsBouncedWin.GetWearableWings().Any()) WindowCenter.Instance.Open<WingsBouncedWin>();
        else SysNotifyMgr.Instance.ShowTip("WingsRefine_NoWing");
    }

    /// <summary>Returns whether the selected materials can be fed now. If not, shows the reason.</summary>
    bool JudgeConditions()
    {
        string? refusal = WornWings is null ? "EquipReinforceWin_WingRefLv_2" : _currentRefining >= _currentRefiningAll ? "Z1018"
            : _DevourDIc.Count == 0 ? "EquipReinforceWin_WingHText_1" : null;
        if (refusal is not null) Tip(refusal);
        return refusal is null;
    }

    void RefiningButton() { if (JudgeConditions()) SendRefine(); }
    void SendRefine() => ItemLogicUtility.Instance.RunWhenSorted(_DevourDIc.GetAt(0).Value, static item =>
        GameNetSystem.Instance.SendInfo(new CA32E_tagCMWingUp { Count = 1, WingIndexList = [(byte)item.gridIndex] }));

    void KeyRefiningButton()
    {
        if (!JudgeConditions()) return;
        StopRoutine(refiningRoutine);
        refiningRoutine = StartRoutine(AkeyRefining());
    }

    /// <summary>Feeds all selected stacks. The next one is sent after the server has removed the previous one.</summary>
    IEnumerator AkeyRefining()
    {
        ShowStopButton(true);
        while (WornWings is not null && _currentRefining < _currentRefiningAll && _DevourDIc.Count > 0)
        {
            if (isAnswered)
            {
                isAnswered = false;
                SendRefine();
            }
            yield return null;
        }
        if (WornWings is not null && _currentRefining >= _currentRefiningAll) Tip("Z1018");
        ShowStopButton(false);
    }

    void RefineStopButton()
    {
        StopRoutine(refiningRoutine);
        refiningRoutine = null;
        ShowStopButton(false);
    }

    void ShowStopButton(bool isRefining)
    {
        _RefineStopBtn.SetActive(isRefining);
        _KeyRefiningBtn.SetActive(!isRefining);
        _refiningBtn.SetActive(!isRefining);
    }
}

/// <summary>One row of materials and old wings.</summary>
public class WingMaterialRow : CellView
{
    internal const int ItemsPerRow = 4;

    ItemCell?[] m_Items = [];
    Picture?[] m_Elects = [];

    public void Display(ItemModel[] items, Func<ItemModel, bool> isChosen, Action<ItemModel> toggle)
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            m_Items[i].SetActive(i < items.Length);
            m_Elects.ElementAtOrDefault(i).SetActive(i < items.Length && isChosen(items[i]));
            if (i >= items.Length) continue;
            var item = items[i];
            m_Items[i].IfAlive()?.Init(item);
            m_Items[i].IfAlive()?.button.SetListener(() => toggle(item));
        }
    }
}
