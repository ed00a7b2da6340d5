using Vexal.UI;

namespace Client.Tests.Windows;

public class WindowsAliveTests
{
    const string Part = "This part of the windows";
    const int Parts = 4;

    public static TheoryData<int> All => [.. Enumerable.Range(0, Parts)];

    [Theory]
    [MemberData(nameof(All))]
    public void Every_window_opens_is_readable_and_logs_no_error(int part)
    {
        AppContext.SetData(Part, part);
        Fresh.Run(static () =>
        {
            using var stage = new WindowStage(longest: true);
            var faults = new List<string>();
            foreach (var name in WindowStage.All.Where(static name => PartOf(name) == (int)AppContext.GetData(Part)!))
                faults.AddRange(CheckWindow(stage, name));
            Assert.True(faults.Count == 0, string.Join('\n', faults));
        });
    }

    // Some windows have no layout file, such as the bag, which only consists of tabs.
    [Fact]
    public void A_shipped_game_contains_every_window() => Fresh.Run(static () =>
    {
        GameClasses.RegisterAssembly();
        var packs = Path.Combine(StoreRoots.Persistent, "packs");
        Packer.WriteAll(packs);
        var windows = PackStore.Open(Path.Combine(packs, "ui/window"))!;
        Assert.Empty(WindowStage.All.Where(name => !windows.Contains(name)));
    });

    /// <summary>The part depends on the name only, so that a new window doesn't move others to another part.</summary>
    static int PartOf(string window) => window.Sum(static letter => letter) % Parts;

    static IEnumerable<string> CheckWindow(WindowStage stage, string name)
    {
        if (WindowShow.Of(name, stage.Player).ReasonNotShown is not null) return [];
        stage.TravelFor(name);
        using var complaints = new Complaints();
        var faults = new List<string>();
        if (stage.Show(name) is { } missing) faults.Add(missing);
        else
        {
            faults.AddRange(Sight.FindFaults(WindowCenter.Instance.Get(name)!.At));
            if (WindowCenter.Instance.Get(name)!.windowInfo.clickEmptyToClose
                && Pointer.HitsAt(new(ScreenSpace.Width - 1, ScreenSpace.Height - 1)) is [{ Name: "Veil" }, ..])
                faults.Add("its veil takes the clicks beside it");
            if (stage.PressCloseButton(name) is { } dead) faults.Add(dead);
        }
        if (stage.Close(name) is { } staying) faults.Add(staying);
        lock (complaints) return [.. faults.Concat(complaints).Select(fault => $"{name}: {fault}")];
    }
}
