namespace Vexal.UI;

/// <summary>Lists the runes in the pack for the selected hole.</summary>
public class RunePackWin : Window
{
    const int RunesPerRow = 3;

    /// <summary>Hole that the rune will be placed in. Must be set before the window opens.</summary>
    public static int selectHole { get; set; }

    /// <summary>Id of the rune that is listed first, because the player has come for it; 0 for none.</summary>
    internal static int firstRune { get; set; }

    ScrollerController m_Runes;
    Label m_Capacity;
    /// <summary>The rune that the chosen one replaces, so that the player can compare them.</summary>
    Label m_Replaced;
    PressButton m_GetRune, m_Compose;
    TreeObject m_Empty;
    List<int> itemIndexs = [];

    static RuneModel Model => RuneModel.Instance;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    protected override void AddListeners()
    {
        m_GetRune.SetListener(() =>
        {
            CloseImmediately();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RuneTower);
        });
        m_Compose.SetListener(() =>
        {
            CloseImmediately();
            Model.JumpToCompose();
        });
        m_Runes.OnRefreshCell += (_, cell) => ((RunePackCell)cell).Display(cell.index, itemIndexs);
        ListenWhileOpen(Packs, nameof(VirtualPackModel.virtualPackRefresh), (PackType pack) => { if (pack == PackType.RunePack) Display(); });
        ListenWhileOpen(Model, nameof(RuneModel.onRuneHoleRefresh), Display);
    }

    protected override void OnPreOpen() => Display();

    /// <summary>Fills the list: runes that fit come first, then better ones.</summary>
    void Display()
    {
        itemIndexs = [.. RuneModel.PackRunes.Where(static item => item.itemType != RuneModel.RUNE_CREAMTYPE)
            .OrderBy(static item => item.id != firstRune)
            .ThenBy(static item => Model.GetObstacle(item.id, selectHole) != "")
            .ThenByDescending(static item => ItemConfig.Get(item.id)?.ItemColor)
            .ThenByDescending(static item => item.level).ThenByDescending(static item => item.id).Select(static item => item.index)];
        m_Runes.Refresh();
        for (int row = 0; row * RunesPerRow < itemIndexs.Count; row++) m_Runes.AddCell(ScrollerDataType.Normal, row);
        m_Runes.Restart();
        m_Empty.Active = itemIndexs.Count == 0;
        m_Replaced.Text = !Model.TryGetRuneHoleItem(selectHole, out var rune) ? "" : Language.Get("Rune_Replaces",
            ItemConfig.Get(rune.id)?.ItemName, rune.level, Model.GetRunePropertyDescription(rune.id, rune.level).Replace("\n", ", "));
        m_Capacity.Text = Language.Get("Rune_Bag", Packs.GetPackItemCount(PackType.RunePack), Packs.GetPackCapacity(PackType.RunePack));
    }
}

/// <summary>One row of runes.</summary>
public class RunePackCell : CellView
{
    RunePackItem[] m_Items;

    public void Display(int line, List<int> itemIndexs)
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            int position = line * m_Items.Length + i;
            m_Items[i].SetActive(position < itemIndexs.Count);
            if (position < itemIndexs.Count) m_Items[i].Display(itemIndexs[position]);
        }
    }
}

/// <summary>One rune, with the reason if the hero can't equip it, and a mark for an improvement.</summary>
public class RunePackItem : Component
{
    ImageEx m_Icon;
    Label m_Name, m_Property, m_Power;
    /// <summary>Why the hero can't equip the rune.</summary>
    Label m_SameProperty;
    PressButton m_Select;
    TreeObject m_RedDot;

    static RuneModel Model => RuneModel.Instance;

    public void Display(int packIndex)
    {
        if (!VirtualPackModel.Instance.TryGetItem(PackType.RunePack, packIndex, out RuneItem? item)
            || item is null || ItemConfig.Get(item.id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Text = $"{row.ItemName} {Language.Get("Z1024", item.level)}";
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        m_Property.Text = Model.GetRunePropertyDescription(item.id, item.level);
        int gain = Model.GetPowerGain(item, RunePackWin.selectHole);
        m_Power.Text = Language.Get("Rune_Power", $"{gain:+0;-0;0}");
        m_Power.Colour = UIHelper.GetUIColor(gain < 0 ? TextColType.Red : TextColType.Green, true);
        m_SameProperty.Text = Model.GetObstacle(item.id, RunePackWin.selectHole);
        bool isBlocked = m_SameProperty.Text != "";
        // A gain that the hero can't have would only mislead the player.
        m_Power.SetActive(!isBlocked);
        m_RedDot.Active = !isBlocked && Model.IsImprovement(item, RunePackWin.selectHole);
        m_Select.SetListener(() => Model.SelectRunePackItem(item, RunePackWin.selectHole));
    }
}
