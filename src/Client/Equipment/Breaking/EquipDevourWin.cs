using System.Text;

namespace Vexal.UI;

/// <summary>
/// Page of the bag where equipment is dismantled. It lists the pieces that the hero doesn't need, selects them up to a chosen quality, and shows
/// the experience he gains.
/// </summary>
public class EquipDevourWin : Window
{
    const int singleLineNum = 6, AwardItem = 2125;
    const double RatioBase = 10000;

    ScrollerController gridCtrl;
    TickBox[] colorSelectlist = [];
    Label decomLvText, expNumText, m_Attributes, getMatProgressText, m_Chosen;
    SlideBar expSlider, m_Then;
    ItemCell getMatIcon;
    PressButton devourBtn;
    TreeObject m_Nothing, equipDevourEffect;
    [Tunable("EquipDecomposeAward")] int getMatCycle { get; set; } = 1;

    List<ItemModel> devourModellist = [];

    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners()
    {
        TunableReader.Fill(this);
        gridCtrl.OnRefreshCell += (_, cell) => (cell as DevourGridRow)?.Display(devourModellist);
        devourBtn.AddListener(ClickEquipDecomBtn);
        ListenWhileOpen(Packs, nameof(PackModel.RefreshColorSelectAct), (Action<PackModel.EquipColorType>)(_ => OnRefreshColor()));
        ListenWhileOpen(Packs, nameof(PackModel.RefreshEquipDecomNumAct), RefreshDecomPreviewAttr);
        ListenWhileOpen(Packs, nameof(PackModel.RefreshDecomAttrAct), RefreshDecomAttr);
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), (Action<PackType, int, int>)OnItemCountChanged);
        RefreshAfterReconnect(() => ShowPieces(keepsChoices: true));
    }

    protected override void OnPreOpen()
    {
        getMatIcon.Init(new ItemCellModel(AwardItem, true));
        getMatIcon.button.SetListener(static () => ItemTipUtility.Show(AwardItem));
        OnRefreshColor();
    }

    /// <summary>The bag can change while the window is open, because the hero may continue to fight automatically.</summary>
    void OnItemCountChanged(PackType pack, int grid, int item)
    {
        if (pack != PackType.Item) return;
        var before = devourModellist;
        devourModellist = Packs.GetDevourModellist() ?? [];
        if (!devourModellist.SequenceEqual(before))
        {
            Packs.UpdateSelection(devourModellist.Except(before));
            CreateCell();
        }
        RefreshDecomPreviewAttr();
    }

    /// <summary>Selects pieces by quality again. Pieces that the player has selected by hand are deselected.</summary>
    void OnRefreshColor() => ShowPieces(keepsChoices: false);

    void ShowPieces(bool keepsChoices)
    {
        devourModellist = Packs.GetDevourModellist() ?? [];
        Packs.GetSelectDevourList(keepsChoices);
        CreateCell();
        ShowQualityFilters();
        RefreshDecomPreviewAttr();
    }

    void CreateCell()
    {
        m_Nothing.Active = devourModellist.Count == 0;
        gridCtrl.Refresh();
        for (int row = 0; row * singleLineNum < devourModellist.Count; row++) gridCtrl.AddCell(ScrollerDataType.Header, row);
        gridCtrl.Restart();
    }

    /// <summary>Quality filters: none, then each quality that can be dismantled.</summary>
    void ShowQualityFilters()
    {
        for (int i = 0; i < colorSelectlist.Length; i++)
        {
            var (box, quality) = (colorSelectlist[i], (PackModel.EquipColorType)i);
            box.SetActive(i == 0 || GeneralDefine.equipDecomposeScreen.Contains(i));
            box.RemoveAllListeners();
            box.IsOn = Packs.colorType == quality;
            box.SetListener(on => { if (on) Packs.SetColorSelect(quality); });
        }
    }

    static int GetExp(ItemModel item) => item.config is not { } row ? 0
        : row.EquipPlace != 0 ? PetEatEquipConfig.GetEquipColorAndEquipClass(row.ItemColor, row.LV)?.Exp ?? 0 : item.count * row.EffectValueA1;

    /// <summary>Experience for the selected pieces, including the VIP bonus.</summary>
    static int GetPreviewExpByDevour()
    {
        int sum = Packs.Selected.Sum(GetExp);
        return sum + (int)(sum * (VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.Minion) / RatioBase));
    }

    static int GetNeededExp(int level) => EquipDeComposeConfig.Get(level)?.UpNeedExp ?? 0;

    static int GetPreviewDecomposeLv(int level, int gain)
    {
        int rest = Packs.decomposeExp + gain;
        while (GetNeededExp(level) > 0 && rest >= GetNeededExp(level) && !Packs.IsMaxDecomLv(level + 1, out _)) rest -= GetNeededExp(level++);
        return level;
    }

    void RefreshDecomPreviewAttr()
    {
        int level = Packs.decomposeLv, gain = GetPreviewExpByDevour(), need = GetNeededExp(level);
        decomLvText.Text = Language.Get("Devour_Level", level);
        expNumText.Text = need == 0 ? Language.Get("Devour_Last") : Language.Get("Devour_Exp",
            gain == 0 ? $"{Packs.decomposeExp}" : $"{Packs.decomposeExp} {UIHelper.AppendColor(TextColType.Green, $"+{gain}", true)}", need);
        expSlider.Value = need == 0 ? 1 : Math.Min(1, (float)Packs.decomposeExp / need);
        m_Then.Value = need == 0 ? 1 : Math.Min(1, (float)(Packs.decomposeExp + gain) / need);
        var (now, later) = (Packs.GetDecomAttrDictByLv(level) ?? [], Packs.GetDecomAttrDictByLv(GetPreviewDecomposeLv(level, gain)) ?? []);
        var text = new StringBuilder();
        foreach (var (property, value) in now)
        {
            int more = later.GetValueOrDefault(property, value) - value;
            text.Append($"{PlayerPropertyConfig.Get(property)?.Name}: {value}{(more > 0 ? UIHelper.AppendColor(TextColType.Green, $" +{more}", true) : "")}\n");
        }
        m_Attributes.Text = text.ToString().TrimEnd();
        getMatProgressText.Text = Language.Get("Devour_Award", Packs.decomposeProgress, getMatCycle);
        m_Chosen.Text = Language.Get("Devour_Chosen", Packs.Selected.Count);
        gridCtrl.m_Scorller.RefreshVisible();
    }

    void ClickEquipDecomBtn()
    {
        if (Packs.Selected.Count == 0) { SysNotifyMgr.Instance.ShowTip("EquipDevour_Text_1"); return; }
        int better = Packs.Selected
            .Where(static item => ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) == 1).Sum(static item => item.count);
        if (better == 0) Send(true);
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
            Language.Get("EquipResolve_Text_1", better, Packs.Selected.Sum(static item => item.count)), Send);
    }

    /// <summary>Plays the effect only if the request was really sent.</summary>
    void Send(bool isConfirmed)
    {
        if (!isConfirmed) return;
        if (Packs.SendEquipdevourQuest(false)) equipDevourEffect.FindBelow<UIEffect>(true)?.Play();
        else SysNotifyMgr.Instance.ShowTip("EquipDevour_Wait");
    }

    /// <summary>Also called when equipment was dismantled automatically.</summary>
    void RefreshDecomAttr()
    {
        ShowPieces(keepsChoices: true);
        if (Packs.getItems is { Length: > 0 }) WindowCenter.Instance.Open<DecomposeGetItemWin>();
    }
}

/// <summary>A row of pieces. A press selects or deselects one.</summary>
public class DevourGridRow : CellView
{
    DevourGridCell[] m_Cells = [];

    public void Display(List<ItemModel> items) => FillPlaces(m_Cells, items, static (cell, item) => cell.SetModel(item));
}

public class DevourGridCell : Component
{
    ItemCell itemBaisc;
    TreeObject selectImg;

    static PackModel Packs => PackModel.Instance;

    public void SetModel(ItemModel item)
    {
        itemBaisc.Init(item, true);
        selectImg.Active = Packs.Selected.Contains(item);
        itemBaisc.button.SetListener(() =>
        {
            if (Packs.Selected.Contains(item)) Packs.RemoveSelectDevourModellist(item); else Packs.AddSelectDevourModellist(item);
        });
    }
}

/// <summary>Notice that equipment was dismantled automatically because the bag was full.</summary>
public class EquipDecomposeBehaviour : PushPanel
{
    Label m_Text;
    PressButton m_Close, m_Goto;

    static PackModel Packs => PackModel.Instance;

    public override void Init()
    {
        Packs.RefreshDecomAttrAct += Refresh;
        m_Close.SetListener(CloseItemShow);
        m_Goto.SetListener(() =>
        {
            CloseItemShow();
            WindowCenter.Instance.Open<DecomposeGetItemWin>();
        });
        Refresh();
    }

    public override void UnInit() => Packs.RefreshDecomAttrAct -= Refresh;

    /// <summary>Also keeps the notice from coming back when the main interface opens again.</summary>
    void CloseItemShow()
    {
        Packs.isAutoDecompose = false;
        Owner.Active = false;
    }

    void Refresh()
    {
        Owner.Active = Packs.isAutoDecompose && Packs.addDecomposeExp > 0;
        m_Text.Text = Language.Get("Devour_Auto", Packs.recordAutoDecomNum);
    }
}
