using System.Text;

namespace Vexal.UI;

/// <summary>
/// The page of the bag on which gear that nobody needs is taken apart: what lies there, what is chosen by itself up to a quality, and what
/// the hero gets better at by it.
/// </summary>
public class EquipDevourWin : Window
{
    const int InRow = 6, AwardItem = 2125;
    const double Share = 10000;

    ScrollerController m_Grid;
    TickBox[] m_Colours = [];
    Label m_Level, m_Exp, m_Attributes, m_Award, m_Chosen;
    SlideBar m_Now, m_Then;
    ItemCell m_AwardItem;
    PressButton m_Break;
    TreeObject m_Nothing, m_Done;
    [Tunable("EquipDecomposeAward")] int Cycle { get; set; } = 1;

    List<ItemModel> things = [];

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

    protected override void AddListeners()
    {
        TunableReader.Fill(this);
        m_Grid.OnRefreshCell += (_, cell) => (cell as DevourGridRow)?.Display(things);
        m_Break.AddListener(OnBreak);
        WhileOpen(Packs, nameof(PackModel.RefreshColorSelectAct), (Action<PackModel.EquipColorType>)(_ => ChooseByQuality()));
        WhileOpen(Packs, nameof(PackModel.RefreshEquipDecomNumAct), Preview);
        WhileOpen(Packs, nameof(PackModel.RefreshDecomAttrAct), OnReport);
        WhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), (Action<PackType, int, int>)OnCount);
    }

    protected override void OnPreOpen()
    {
        m_AwardItem.Init(new ItemCellModel(AwardItem, true));
        m_AwardItem.button.SetListener(static () => ItemTipUtility.Show(AwardItem));
        ChooseByQuality();
    }

    /// <summary>He may go on hunting meanwhile.</summary>
    void OnCount(PackType pack, int grid, int item)
    {
        if (pack != PackType.Item) return;
        var before = things;
        things = Packs.GetDevourModellist() ?? [];
        if (!things.SequenceEqual(before))
        {
            Packs.KeepSelection(things.Except(before));
            Fill();
        }
        Preview();
    }

    /// <summary>What the player has chosen by hand is forgotten.</summary>
    void ChooseByQuality()
    {
        things = Packs.GetDevourModellist() ?? [];
        Packs.GetSelectDevourList();
        Fill();
        DrawColours();
        Preview();
    }

    void Fill()
    {
        m_Nothing.Active = things.Count == 0;
        m_Grid.Refresh();
        for (int row = 0; row * InRow < things.Count; row++) m_Grid.AddCell(ScrollerDataType.Header, row);
        m_Grid.Restart();
    }

    /// <summary>None, then from the lowest quality on as many as may be taken apart at all.</summary>
    void DrawColours()
    {
        for (int i = 0; i < m_Colours.Length; i++)
        {
            var (box, quality) = (m_Colours[i], (PackModel.EquipColorType)i);
            box.SetActive(i == 0 || GeneralDefine.equipDecomposeScreen.Contains(i));
            box.RemoveAllListeners();
            box.On = Packs.colorType == quality;
            box.SetListener(on => { if (on) Packs.SetColorSelect(quality); });
        }
    }

    static int ExpOf(ItemModel item) => item.config is not { } row ? 0
        : row.EquipPlace != 0 ? PetEatEquipConfig.GetEquipColorAndEquipClass(row.ItemColor, row.LV)?.Exp ?? 0 : item.count * row.EffectValueA1;

    /// <summary>With what guests of honour get on top.</summary>
    static int Gain()
    {
        int sum = Packs.Selected.Sum(ExpOf);
        return sum + (int)(sum * (ModelCenter.Instance.GetModel<VipModel>().GetVipPrivilegeCnt(VipPrivilegeType.Minion) / Share));
    }

    static int NeedOf(int level) => EquipDeComposeConfig.Get(level)?.UpNeedExp ?? 0;

    void Preview()
    {
        int level = Packs.decomposeLv, gain = Gain(), then = level, rest = Packs.decomposeExp + gain, need = NeedOf(level);
        while (NeedOf(then) > 0 && rest >= NeedOf(then) && !Packs.IsMaxDecomLv(then + 1, out _)) rest -= NeedOf(then++);
        m_Level.Text = Language.Get("Devour_Level", level);
        m_Exp.Text = need == 0 ? Language.Get("Devour_Last") : gain == 0 ? $"{Packs.decomposeExp} / {need}"
            : $"{Packs.decomposeExp} {UIHelper.AppendColor(TextColType.Green, $"+{gain}", true)} / {need}";
        m_Now.Value = need == 0 ? 1 : Math.Min(1, (float)Packs.decomposeExp / need);
        m_Then.Value = need == 0 ? 1 : Math.Min(1, (float)(Packs.decomposeExp + gain) / need);
        var (now, later) = (Packs.GetDecomAttrDictByLv(level) ?? [], Packs.GetDecomAttrDictByLv(then) ?? []);
        var text = new StringBuilder();
        foreach (var (property, value) in now)
        {
            int more = later.GetValueOrDefault(property, value) - value;
            text.Append($"{PlayerPropertyConfig.Get(property)?.Name}: {value}{(more > 0 ? UIHelper.AppendColor(TextColType.Green, $" +{more}", true) : "")}\n");
        }
        m_Attributes.Text = text.ToString().TrimEnd();
        m_Award.Text = Language.Get("Devour_Award", Packs.decomposeProgress, Cycle);
        m_Chosen.Text = Language.Get("Devour_Chosen", Packs.Selected.Count);
        m_Grid.m_Scorller.RefreshVisible();
    }

    void OnBreak()
    {
        if (Packs.Selected.Count == 0) { SysNotifyMgr.Instance.ShowTip("EquipDevour_Text_1"); return; }
        int better = Packs.Selected
            .Where(static item => ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) == 1).Sum(static item => item.count);
        if (better == 0) Send(true);
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("EquipResolve_Text_1", better), Send);
    }

    /// <summary>It shines only when something was really sent.</summary>
    void Send(bool yes)
    {
        if (!yes) return;
        if (Packs.SendEquipdevourQuest(false)) m_Done.Below<UIEffect>(true)?.Play();
        else SysNotifyMgr.Instance.ShowTip("EquipDevour_Wait");
    }

    void OnReport()
    {
        ChooseByQuality();
        if (Packs.getItems is { Length: > 0 }) WindowCenter.Instance.Open<DecomposeGetItemWin>();
    }
}

/// <summary>Pieces beside each other; a press chooses one, or leaves it.</summary>
public class DevourGridRow : CellView
{
    DevourGridCell[] m_Cells = [];

    public void Display(List<ItemModel> things) => FillPlaces(m_Cells, things, static (cell, thing) => cell.SetModel(thing));
}

public class DevourGridCell : Component
{
    ItemCell itemBaisc;
    TreeObject selectImg;

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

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

/// <summary>The bag was full and has made room by itself; this card tells.</summary>
public class EquipDecomposeBehaviour : PushPanel
{
    Label m_Text;
    PressButton m_Close, m_Goto;

    static PackModel Packs => ModelCenter.Instance.GetModel<PackModel>();

    public override void Init()
    {
        Packs.RefreshDecomAttrAct += Look;
        m_Close.SetListener(() => Owner.Active = false);
        m_Goto.SetListener(() =>
        {
            Owner.Active = false;
            WindowCenter.Instance.Open<DecomposeGetItemWin>();
        });
        Look();
    }

    public override void UnInit() => Packs.RefreshDecomAttrAct -= Look;

    void Look()
    {
        Owner.Active = Packs.isAutoDecompose && Packs.addDecomposeExp > 0;
        m_Text.Text = Language.Get("Devour_Auto", Packs.recordAutoDecomNum);
    }
}
