namespace Vexal.UI;

/// <summary>A treasure's model beside a list of the others in its category. A second window above it shows the details for the category.</summary>
public class TreasureBaseWin : Window
{
    const int NameColor = 4;

    static readonly Dictionary<TreasureCategory, string> detailWindows = new()
    {
        [TreasureCategory.Human] = nameof(HumanTreasureWin), [TreasureCategory.Demon] = nameof(DemonTreasureWin),
        [TreasureCategory.Fairy] = nameof(FairyTreasureWin), [TreasureCategory.King] = nameof(KingTreasureWin),
    };

    TexturePicture? m_Figure;
    Label m_Title, m_Name, m_Story;
    ScrollerController m_Treasures;
    KingThreeDimensionsBehaviour m_King;
    string detailWindow = "";

    /// <summary>Checks whether the player can select another treasure. Without a handler, all can be selected.</summary>
    public static Func<int, bool>? allowSelectTreasure { get; set; }
    /// <summary>Whether closing the window returns to <see cref="TreasureSelectWin"/>.</summary>
    internal static bool ReturnToSelection { get; set; }

    static TreasureModel Model => TreasureModel.Instance;
    static List<int> ListedTreasures => Model.GetShownTreasures(Model.currentCategory);

    protected override void AddListeners()
    {
        if (m_Treasures.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => Fill(cell);
    }

    protected override void OnPreOpen()
    {
        if (TreasureConfig.Get(Model.selectedTreasure) is { } chosen) Model.currentCategory = (TreasureCategory)chosen.Category;
        else Model.selectedTreasure = ListedTreasures.FirstOrDefault();
        m_Title.Text = Language.Get(Model.currentCategory == TreasureCategory.King ? "KingTreasure_ListTitle" : "Treasure_Title");
        Model.treasureSelectedEvent += Show;
        WindowCenter.Instance.Close("EffectToFaBaoWin");
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (m_Treasures.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (int treasure in ListedTreasures) list.AddCell(ScrollerDataType.Header, treasure);
            list.Restart();
        }
        Show(Model.selectedTreasure);
        detailWindow = detailWindows.GetValueOrDefault(Model.currentCategory, "");
        if (detailWindow != "") WindowCenter.Instance.Open(detailWindow);
    }

    void Show(int treasure)
    {
        if (TreasureConfig.Get(treasure) is not { } row) return;
        if (m_Figure.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(treasure, stage);
        m_Name.Write(row.Name);
        m_Story.Write(row.Story);
        m_King.IfAlive()?.Dispose();
        m_King.SetActive(row.Category == (int)TreasureCategory.King);
        if (row.Category == (int)TreasureCategory.King) m_King.IfAlive()?.Display(treasure);
        m_Treasures.IfAlive()?.m_Scorller.RefreshVisible();
    }

    static void Fill(CellView cell)
    {
        int treasure = cell.index;
        if (!Model.TryGetTreasure(treasure, out var data) || data.Row is not { } row) return;
        (cell as CompanionRow)?.Display(row.Name, row.Icon, NameColor, Language.Get($"Treasure_{data.state}"), "",
            data.state == TreasureState.Collected,
            treasure == Model.selectedTreasure, Model.GetRedpointId(treasure), () => SelectTreasure(treasure));
    }

    static void SelectTreasure(int treasure) { if (treasure != Model.selectedTreasure && allowSelectTreasure?.Invoke(treasure) != false) Model.selectedTreasure = treasure; }

    protected override void OnPreClose()
    {
        Model.treasureSelectedEvent -= Show;
        m_King.IfAlive()?.Dispose();
        UI3DTreasureExhibition.Instance.Stop();
        WindowCenter.Instance.Close(detailWindow);
    }

    public override void CloseClick()
    {
        bool back = ReturnToSelection;
        base.CloseClick();
        if (back) WindowCenter.Instance.Open<TreasureSelectWin>();
        else if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>()) WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    protected override void OnAfterClose() => ReturnToSelection = false;
}
