namespace Client.Tests.UI.Widgets;

public class TaskRowTests
{
    const int Tasks = 20;

    /// <summary>A list of tasks. The first two have a reward at the beginning, and none has one after the change.</summary>
    sealed class TaskList
    {
        internal readonly UITestDriver Play = new();
        internal readonly List<int> Visited = [];
        internal readonly ScrollerController List = Shown.Now<ScrollerController>("""
            <node size="1000 400">
              <ScrollList name="List" size="1000 280"><TaskRow type="Header"/></ScrollList>
              <button name="Tab" at="top" size="50 50"/>
            </node>
            """);
        internal readonly PressButton Tab = UITestDriver.Find("Tab")!.Get<PressButton>()!;
        int ready = 2;

        internal TaskList()
        {
            List.OnRefreshCell += (_, cell) => ((TaskRow)cell).Show("", cell.index < ready ? 1 : 0, 1, [], false, static () => { },
                () => Visited.Add(cell.index));
            Fill();
            Play.Wait(2);
        }

        internal void Fill()
        {
            List.Refresh();
            for (int i = 0; i < Tasks; i++) List.AddCell(ScrollerDataType.Header, i);
            List.Restart();
        }

        internal void ClaimAll()
        {
            ready = 0;
            Fill();
        }

        /// <summary>Presses "Go" in all rows that are completely visible, and returns how many have reacted.</summary>
        internal int PressAll()
        {
            Play.Run();
            var rows = List.m_Scorller.VisibleCells.Select(static cell => cell.Owner.Find("m_Goto")!).ToArray();
            foreach (var go in rows) Play.Click(UITestDriver.GetClickPoint(go, go.Name));
            return rows.Length - Visited.Count;
        }
    }

    /// <summary>
    /// After a claim the server's answer sorts the list again. A press on "Claim" must not lead to the task that has taken its place. If the player
    /// himself has brought other tasks into view, he wants to press them.
    /// </summary>
    [Theory]
    [InlineData("sorted", 2)]
    [InlineData("scrolled", 0)]
    [InlineData("another page", 0)]
    [InlineData("opened again", 0)]
    public void Only_a_list_that_is_sorted_again_ignores_a_press(string change, int ignored) => Fresh.Run(() =>
    {
        var list = new TaskList();
        switch (change)
        {
            case "sorted": list.ClaimAll(); break;
            case "scrolled": list.List.m_Scorller.Position = 280; break;
            case "another page":
                list.Tab.Clicked.Add(list.ClaimAll);
                list.Play.Click("Tab");
                break;
            default:
                list.List.Owner.Active = false;
                list.ClaimAll();
                list.List.Owner.Active = true;
                break;
        }
        Assert.Equal(ignored, list.PressAll());
    });
}
