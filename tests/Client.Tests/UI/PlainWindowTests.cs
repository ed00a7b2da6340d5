using Vexal.UI;

namespace Client.Tests.UI;

public class PlainRow : CellView
{
    Label m_Words;
    public void Show(int number) => m_Words.Text = $"Row {number}";
}

/// <summary>A window without a layout file.</summary>
public class PlainShopWin : Window
{
    ScrollerController m_Goods;
    SmoothSlider m_Progress;
    FunctionButtonGroup m_Tabs;
    Label price;

    protected override void BindController() => price = UIUtility.GetComponent<Label>(At, "Pivot/Price/Words")!;
    protected override void AddListeners() => m_Goods.OnRefreshCell += (type, cell) => ((PlainRow)cell).Show(cell.index);

    protected override void OnPreOpen()
    {
        price.Text = "340 copper";
        m_Progress.value = 0.5f;
        m_Tabs.AddFunction("FunctionButton_Pattern_1", 1, -1, "Weapons", 0);
        m_Goods.Refresh();
        for (int i = 0; i < 3; i++) m_Goods.AddCell(ScrollerDataType.Normal, i);
        m_Goods.Restart();
    }
}

public class PlainWindowTests
{
    [Fact]
    public void A_tab_shows_its_red_point() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        const int Point = 987654;
        var tab = UIUtility.CreateWidget("FunctionButton_Pattern_1", "Tab")!.Get<FunctionButton>()!;
        tab.redpoint!.redpointId = Point;
        Assert.False(tab.redpoint.simpleRedpoint!.IsActiveInTree);
        new Redpoint(Point).state = RedPointState.Simple;
        host.Run(2);
        Assert.True(tab.redpoint.simpleRedpoint.IsActiveInTree);
    });

    [Fact]
    public void A_window_without_a_layout_gets_a_default_one() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(PlainShopWin).Assembly);
        using var complaints = new Complaints();
        var play = new UITestDriver();
        WindowCenter.Instance.Open<PlainShopWin>(forceSync: true);
        play.Run(40);
        foreach (var words in (string[])["Row 0", "Row 1", "340 copper", "Weapons"]) Assert.NotNull(ScreenProbe.Find(words));
        Assert.Empty(complaints);
    });
}
