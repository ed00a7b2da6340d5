using Vexal.UI;

/// <summary>One way to get an item, with a button that opens it.</summary>
public class WayCell : Component
{
    const int ShowInStore = 1;

    Label m_WayName, m_FunctionName;
    Picture m_Icon;
    PressButton m_Goto;
    readonly List<Action> onClick = [];
    int itemId, getWay;

    protected override void OnCreated() => m_Goto.SetListener(OnClick);

    /// <summary>Fills the cells and hides the unused ones.</summary>
    public static void DisplayAll(IReadOnlyList<WayCell?> cells, int itemId, IReadOnlyList<int> ways)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].SetActive(i < ways.Count);
            if (i < ways.Count) cells[i].IfAlive()?.Display(itemId, ways[i]);
        }
    }

    public void Display(int itemId, int getWay)
    {
        (this.itemId, this.getWay) = (itemId, getWay);
        if (GetItemWaysConfig.Get(getWay) is not { } way) return;
        m_Icon.SetSprite(way.Icon);
        if (m_WayName.IfAlive() is { } text) text.Text = way.Text;
        if (m_FunctionName.IfAlive() is { } name) name.Text = way.name;
    }

    /// <summary>Adds an action that runs before the way opens.</summary>
    public void AddListener(Action action) => onClick.Add(action);
    public void RemoveAllListeners() => onClick.Clear();

    public void OnClick()
    {
        if (GetItemWaysConfig.Get(getWay) is not { } way) return;
        if (way.FuncOpenId != 0 && !FuncOpen.Instance.IsFuncOpen(way.FuncOpenId))
        {
            FuncOpen.Instance.ProcessorFuncErrorTip(way.FuncOpenId);
            return;
        }
        foreach (var action in onClick.ToArray()) action();
        if (way.customize > ShowInStore) MapModel.Instance.wannaLookLocalMap = way.customize;
        var storePage = way.customize == ShowInStore ? StoreLinks.FindItem(itemId) : null;
        WindowJumpMgr.Instance.WindowJumpTo(storePage ?? (JumpUIType)way.OpenpanelId);
    }
}

/// <summary>Lists the ways to get equipment for one slot.</summary>
public class EquipGetWayWidget : Component
{
    WayCell?[] m_GetWayCells = [];
    PressButton? m_Close;

    /// <param name="itemId">The item that the store shows if the player goes there; 0 for none.</param>
    public void DisplayGetWays(List<int>? getWays, int itemId)
    {
        if (getWays is null) return;
        WayCell.DisplayAll(m_GetWayCells, itemId, getWays);
        m_Close.SetListener(static () => EquipModel.Instance.ClearGetWays());
    }
}

/// <summary>Labels that describe a piece of equipment and its source. They are found by their names in the layout.</summary>
[PublicApi] public class EquipSource : Component
{
    readonly Dictionary<string, Label?> texts = [];

    Label? Text(string name) => texts.TryGetValue(name, out var known) ? known : texts[name] = Owner.Find(name)?.Get<Label>();

    public Label? jobTitleText => Text("JobTitleText");
    public Label? jobText => Text("JobText");
    public Label? partTitleText => Text("PartTitleText");
    public Label? partText => Text("PartText");
    public Label? itemDesText => Text("DescribeText");
    public Label? sourceText => Text("InfoText");
}
