using Vexal.UI;

/// <summary>One item that can be chosen from a chest.</summary>
public class SelectBoxItemCell : Component
{
    const int VariantEffect = 220;

    Picture? chooseImage, NeedImage;
    Label? nameText, haveCntText, noteText;
    PressButton m_ChooseCellBtn;
    CommonItemBaisc? itemBaisc;

    public int ItemId { get; private set; }
    public PressButton? chooseCellBtn => m_ChooseCellBtn.IfAlive();
    internal PressButton? PictureButton => itemBaisc.IfAlive()?.button;

    protected override void OnCreated() => ChooseItemWin.RefreshChooseCellAct += RefreshChooseImage;
    protected override void OnDestroyed() => ChooseItemWin.RefreshChooseCellAct -= RefreshChooseImage;

    public void InitModel(int id)
    {
        ItemId = id;
        int count = BoxGetItemModel.Instance.selectDict.GetValueOrDefault(id);
        nameText.Write(ItemConfig.Get(id)?.ItemName);
        itemBaisc.IfAlive()?.Init(new ItemCellModel(id, true, (ulong)count, "", PackType.Equip, true));
        PictureButton.SetListener(ShowTip);
        haveCntText.Write(Language.Get("HasCount") + GetOwnedCount(id));
        noteText.Write(ItemConfig.Get(id)?.Type == SoulRules.Core ? DescribeCoreSoul(id) : "");
        SetIsChoose(false);
        NeedImage.SetActive(ItemLogicUtility.Instance.IsSatisfyEquipBetterEquip(id));
    }

    /// <summary>Says which equipped souls the hero would lose by equipping this one, and whether he would be stronger.</summary>
    static string DescribeCoreSoul(int id)
    {
        var (replaced, power, level) = GatheringSoulModel.Instance.GetCoreReplacement(id);
        var gain = UIHelper.AppendColor(power < 0 ? TextColType.Red : TextColType.Green, $"{power:+0;-0;0}", true);
        var text = Language.Get("ChooseItem_SoulPower", level, gain);
        return replaced.Length == 0 ? text : $"{text}, {Language.Get("ChooseItem_Replaces", replaced)}";
    }

    public void ShowTip()
    {
        if (ItemLogicUtility.Instance.IsRealmEquip(ItemId)) ItemTipUtility.Show(new ItemTipUtility.ItemViewInfo { itemId = ItemId, compare = true });
        else ItemTipUtility.Show(ItemId);
    }

    static int GetOwnedCount(int id)
    {
        if (ItemConfig.Get(id) is { Effect1: VariantEffect } other) id = other.EffectValueA1;
        if (ItemConfig.Get(id) is not { } row) return 0;
        var (packs, pack) = (PackModel.Instance, (PackType)GeneralDefine.GetPackTypeByItemType(row.Type));
        return pack is PackType.GatherSoul or PackType.RunePack ? VirtualPackModel.Instance.GetItemCountById(pack, id)
            : packs.GetItemCountByID(pack, id, true) + packs.GetItemCountByID(PackType.Equip, id, true);
    }

    public void SetIsChoose(bool isChosen) => chooseImage.SetActive(isChosen);
    public void RefreshChooseImage(int id) => SetIsChoose(id == ItemId);
}

/// <summary>An item cell with a name and a mark for the chosen item.</summary>
public class ChooseCell : CommonItemBaisc
{
    Picture? chooseImage;
    Label? nameText;

    protected override void OnCreated() => ChooseItemWin.RefreshChooseCellAct += RefreshChooseImage;
    protected override void OnDestroyed() => ChooseItemWin.RefreshChooseCellAct -= RefreshChooseImage;

    [PublicApi] public void InitModel(ItemCellModel model)
    {
        Init(model);
        nameText.Write(model.itemConfig?.ItemName);
        SetIsChoose(false);
    }

    public void SetIsChoose(bool isChosen) => chooseImage.SetActive(isChosen);
    public void RefreshChooseImage(int id) => SetIsChoose(id == itemId);
}

namespace Vexal.UI
{
    /// <summary>Lets the player choose one item of a chest, and how many chests to open for it.</summary>
    public class ChooseItemWin : Window
    {
        /// <summary>Raised with the id of the chosen item, so that all cells update their mark.</summary>
        public static event Action<int>? RefreshChooseCellAct;

        SelectBoxItemCell? chooseCell;
        UIRect? getItemParent;
        PressButton? chooseBtn, closeBtn, numBtn, plusBtn, reduceBtn;
        Label? numText;
        NumKeyBoard? numKeyboard;
        int chooseId, useNum = 1;
        readonly List<SelectBoxItemCell> GetList = [];

        static BoxGetItemModel Model => BoxGetItemModel.Instance;
        static int OwnedChests => PackModel.Instance.GetItemByGuid(Model.guid)?.count ?? 0;

        protected override void AddListeners()
        {
            plusBtn.AddListener(() => SetCount(useNum + 1));
            reduceBtn.AddListener(() => SetCount(useNum - 1));
            numBtn.AddListener(() => numKeyboard.IfAlive()?.Open(useNum));
            if (numKeyboard.IfAlive() is not { } keys) return;
            keys.onValueChange.Add(() => { if (long.TryParse(keys.Value, out long typed)) SetCount(typed); });
            keys.onConfirm.Add(_ => keys.SetActive(false));
        }

        protected override void OnPreOpen()
        {
            (useNum, chooseId) = (1, 0);
            numKeyboard.SetActive(false);
            chooseCell.SetActive(false);
            chooseBtn.SetListener(OnChoose);
            closeBtn.SetListener(() => CloseImmediately());
            foreach (var old in GetList) old.Owner.Destroy();
            GetList.Clear();
            foreach (int id in Model.selectDict.Keys) Add(id);
            numText.Write($"{useNum}");
        }

        void Add(int id)
        {
            if (chooseCell.IfAlive() is not { } template || getItemParent.IfAlive() is not { } parent) return;
            var made = template.Owner.Copy(parent.At);
            (made.Name, made.Active) = ($"ChooseCell{id}", true);
            var cell = made.GetOrAdd<SelectBoxItemCell>();
            cell.InitModel(id);
            cell.chooseCellBtn.SetListener(() => Choose(cell));
            cell.PictureButton.SetListener(() => Choose(cell, showDetails: true));
            GetList.Add(cell);
        }

        /// <summary>Selects the item. A press on its picture, or on the item that is already selected, opens its details too.</summary>
        void Choose(SelectBoxItemCell cell, bool showDetails = false)
        {
            if (showDetails || cell.ItemId == chooseId) cell.ShowTip();
            chooseId = cell.ItemId;
            Signals.RaiseEach(RefreshChooseCellAct, chooseId);
        }

        void SetCount(long wanted)
        {
            if (OwnedChests == 0) return;
            if (wanted > OwnedChests) SysNotifyMgr.Instance.ShowTip("MaxUseNum");
            useNum = (int)Math.Clamp(wanted, 1, OwnedChests);
            numText.Write($"{useNum}");
        }

        void OnChoose()
        {
            if (chooseId == 0) { SysNotifyMgr.Instance.ShowTip("ItemSwith_Z"); return; }
            if (OwnedChests > 0) Model.OpenChosen(chooseId, useNum);
            CloseImmediately();
        }

        protected override void OnPreClose()
        {
            Model.selectDict = [];
            chooseBtn.RemoveAllListeners();
            closeBtn.RemoveAllListeners();
        }
    }
}
