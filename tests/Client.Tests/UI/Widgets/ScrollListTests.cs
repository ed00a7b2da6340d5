namespace Client.Tests.UI.Widgets;

public class ScrollListTests
{
    static ScrollerController CreateList(string values = "") => Shown.Now<ScrollerController>($"""
        <node><ScrollList name="List" size="300 400" {values}>
          <image name="Head" class="CellView" type="Header" height="60" size="* 60"/>
          <button name="Row" class="CellView" type="Normal" size="* 50"/>
        </ScrollList></node>
        """);

    static void FillRows(ScrollerController list, int rows, Action<CellView>? click = null)
    {
        list.Refresh();
        for (int i = 0; i < rows; i++) list.AddCell(ScrollerDataType.Normal, i, i % 2 == 0 ? click : null);
        list.Restart();
    }

    static string VisibleRows(ScrollerController list) => string.Join(' ', list.m_Scorller.VisibleCells.Select(cell => cell.Index));

    [Theory]
    [InlineData(EnhanceLockType.None, 0)] [InlineData(EnhanceLockType.LockVerticalBottom, 1100)] [InlineData(EnhanceLockType.LockVerticalTop, 0)]
    [InlineData(EnhanceLockType.KeepVertical, 250)] [InlineData(EnhanceLockType.KeepVertical2, 750)]
    public void A_refilled_list_keeps_its_position(EnhanceLockType rule, float expected)
    {
        var host = new HeadlessHost();
        var list = CreateList();
        list.lockType = rule;
        // With 20 rows the list can scroll by 600, with 30 rows by 1100.
        FillRows(list, 20);
        list.m_Scorller.Position = 250;
        FillRows(list, 30);
        Assert.Equal(expected, list.m_Scorller.Position);
        FillRows(list, 2);
        Assert.Equal(0, list.m_Scorller.Position);
        list.Owner.DestroyNow();
        host.Run();
    }

    /// <summary>Windows fill their lists before they are visible.</summary>
    [Fact]
    public void A_list_begins_at_its_start_when_its_window_is_opened_anew() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList();
        list.lockType = EnhanceLockType.KeepVertical;
        FillRows(list, 20);
        list.m_Scorller.Position = 250;
        list.Owner.Active = false;
        FillRows(list, 20);
        list.Owner.Active = true;
        play.Run(2);
        Assert.Equal(0, list.m_Scorller.Position);
    });

    /// <summary>The bag is refilled each time the hero finds an item.</summary>
    [Fact]
    public void A_list_that_the_player_has_flung_goes_on_gliding_when_it_is_refilled() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList();
        list.lockType = EnhanceLockType.KeepVertical;
        FillRows(list, 40);
        play.Run(2);
        list.mScrollRect.Speed = new(0, 500);
        play.Run();
        float position = list.m_Scorller.Position;
        FillRows(list, 41);
        play.Run(10);
        Assert.InRange(list.m_Scorller.Position, position + 50, position + 100);
    });

    [Fact]
    public void Rows_and_jumps_set_before_a_list_is_visible_take_effect() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        foreach (var rule in (EnhanceLockType[])[EnhanceLockType.None, EnhanceLockType.KeepVertical])
        {
            var list = CreateList("hidden=\"true\"");
            list.lockType = rule;
            FillRows(list, 20);
            list.JumpIndex(4);
            Assert.Empty(list.m_Scorller.VisibleCells);
            list.Owner.Active = true;
            play.Run(2);
            Assert.Equal((200f, "4 5 6 7 8 9 10 11"), (list.m_Scorller.Position, VisibleRows(list)));
            FillRows(list, 20);
            float rest = 0;
            list.JumpIndex(19, ref rest);
            Assert.Equal((600f, 350f), (list.m_Scorller.Position, rest));
        }
    });

    [Fact]
    public void A_list_whose_scrolling_is_off_before_it_is_visible_can_not_be_dragged() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList("hidden=\"true\"");
        list.vertical = false;
        FillRows(list, 20);
        list.Owner.Active = true;
        play.Run(2);
        Assert.False(list.mScrollRect.Vertical);
    });

    [Fact]
    public void Cells_are_filled_for_their_row() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList();
        var (filled, clicked) = (new List<string>(), new List<int>());
        list.OnRefreshCell += (type, cell) => filled.Add($"{type}{cell.index}");
        list.OnGetDynamicSize += (ScrollerDataType _, int index, out float height) => (height = 80) > 0 && index == 1;
        list.Refresh();
        list.AddCell(ScrollerDataType.Header, 0);
        list.AddCell(ScrollerDataType.Normal, 1, new CellInfo(7, 8, "x"));
        list.AddCell((ScrollerDataType)6, 2);
        list.Restart();
        Assert.Equal(["Header0", "Normal1"], filled);
        Assert.Equal((60f, 140f, 7), (list.GetCellSize(0), list.GetPreScrollSize(5), list.GetActiveCellView(1)!.info!.Value.infoInt1));
        FillRows(list, 40, cell => clicked.Add(cell.index));
        play.Run(2);
        for (int i = 0; i < 8; i++) list.GetActiveCellView(i)!.OnBtnClick();
        list.JumpIndex(9);
        play.Run();
        // A reused cell must not keep the click action of its last row.
        for (int i = 9; i < 16; i++) list.GetActiveCellView(i)!.OnBtnClick();
        Assert.Equal([0, 2, 4, 6, 10, 12, 14], clicked);
    });

    [Fact]
    public void Scrolling_allocates_no_memory() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var list = CreateList();
        list.OnRefreshCell += static (_, cell) => cell.info = null;
        FillRows(list, 2000);
        Scroll(300);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Scroll(300);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Scroll(int frames)
        {
            for (; frames > 0; frames--)
            {
                list.m_Scorller.Position += 17;
                host.Run();
            }
        }
    });
}
