using Vexal.UI;

namespace Client.Tests;

/// <summary>
/// Prepares a window that needs data or a situation. The class for KnapSackWin is called <c>KnapSackWinShow</c> and is found by this name, for
/// the test and the pictures of all windows. Windows without such a class are simply opened.
/// </summary>
abstract class WindowShow
{
    /// <summary>The client, with its hero in the world.</summary>
    public Player Player { get; set; } = null!;

    /// <summary>Prepares the data and opens the window, or its tab if it is a page of another one.</summary>
    public virtual void Open(string window)
    {
        if (Array.Find(WindowConfig.Get().windows, one => one.orderTables.Any(tab => tab.window == window)) is { } around)
            WindowCenter.Instance.Open(around.parent, false, around.orderTables.First(tab => tab.window == window).order);
        else WindowCenter.Instance.Open(window);
    }

    /// <summary>Runs when the window is open, for example to select a tab or a row.</summary>
    public virtual void Ready() { }

    /// <summary>The reason why the window can't be opened for a hero in the world, or null. Such a window is drawn from its layout alone.</summary>
    public virtual string? ReasonNotShown => null;

    /// <summary>Puts an item into the hero's bag. If windows shown before have filled the bag, its last item is removed.</summary>
    protected void PutIntoBag(int item, int count = 1) => Player.World.RunAndWait(() =>
    {
        var (hero, bag) = (Player.World.Heroes.First(), Player.World.Get<PracticeWorld.Features.Packs>());
        if (!bag.HasRoom(hero))
            PracticeWorld.Features.Packs.TakeFromSlot(hero, PackType.Item,
                PracticeWorld.Features.Packs.GetPack(hero, PackType.Item).Keys.Max(), 999);
        bag.TryAdd(hero, item, count);
    });

    public static WindowShow Of(string window, Player player)
    {
        var found = typeof(WindowShow).Assembly.GetTypes()
            .SingleOrDefault(type => type.Name == window + "Show" && type.IsSubclassOf(typeof(WindowShow)));
        var show = found is null ? new Plain() : (WindowShow)Activator.CreateInstance(found)!;
        show.Player = player;
        return show;
    }

    sealed class Plain : WindowShow;
}
