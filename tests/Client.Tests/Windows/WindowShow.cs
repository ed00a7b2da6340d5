using Vexal.UI;

namespace Client.Tests;

/// <summary>
/// How a window that needs a reason gets it: a class <c>KnapSackWinShow</c> beside the window's test. All other windows are
/// simply opened. It is found by its name, for the test that looks at every window and for its picture.
/// </summary>
abstract class WindowShow
{
    /// <summary>The game with a hero in it.</summary>
    public Player Player { get; set; } = null!;

    /// <summary>Brings the window to the screen, a page with its tab; before that whatever it tells of.</summary>
    public virtual void Open(string window)
    {
        if (Array.Find(WindowConfig.Get().windows, one => one.orderTables.Any(tab => tab.window == window)) is { } around)
            WindowCenter.Instance.Open(around.parent, false, around.orderTables.First(tab => tab.window == window).order);
        else WindowCenter.Instance.Open(window);
    }

    /// <summary>The window stands: a tab to choose, a row to press.</summary>
    public virtual void Ready() { }

    /// <summary>Why the window cannot be shown to a hero who stands in the world; it is drawn from its bare layout then.</summary>
    public virtual string? Elsewhere => null;

    /// <summary>A thing comes into the hero's bag. Other windows were shown before: what they have left last makes room.</summary>
    protected void PutIntoBag(int item, int count = 1) => Player.World.RunAndWait(() =>
    {
        var (hero, bag) = (Player.World.Heroes.First(), Player.World.Get<PracticeWorld.Features.Packs>());
        if (!bag.HasRoom(hero)) PracticeWorld.Features.Packs.TakeFrom(hero, PackType.Item, PracticeWorld.Features.Packs.Of(hero, PackType.Item).Keys.Max(), 999);
        bag.Give(hero, item, count);
    });

    public static WindowShow Of(string window, Player player)
    {
        var found = typeof(WindowShow).Assembly.GetTypes().SingleOrDefault(type => type.Name == window + "Show" && type.IsSubclassOf(typeof(WindowShow)));
        var show = found is null ? new Plain() : (WindowShow)Activator.CreateInstance(found)!;
        show.Player = player;
        return show;
    }

    sealed class Plain : WindowShow;
}
