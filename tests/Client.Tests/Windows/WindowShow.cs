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

    /// <summary>
    /// The map on which players meet the window, and the line of its dungeon; 0 for the village. The hero travels there, so that the main interface
    /// is in the same state and the window lies over the right scene. By default this is the first dungeon that opens the window.
    /// </summary>
    public virtual (int Map, int Line) GetPlace(string window)
    {
        bool Opens(DungeonScreenConfig row) => row.IsCrossServer == 0
            && row.ArrivalWindows.Concat([.. row.AllGoalWindows, .. row.GetResultWindows(true), .. row.GetResultWindows(false)]).Contains(window);
        return DungeonScreenConfig.GetValues().FirstOrDefault(Opens) is { } row ? (row.DataMapID, 0) : default;
    }

    /// <summary>Prepares the data and opens the window, or its tab if it is a page of another one.</summary>
    public virtual void Open(string window)
    {
        if (Array.Find(WindowConfig.Get().windows, one => one.orderTables.Any(tab => tab.window == window)) is { } around)
            WindowCenter.Instance.Open(around.parent, false, around.orderTables.First(tab => tab.window == window).order);
        else WindowCenter.Instance.Open(window);
    }

    /// <summary>Runs when the window is open, for example to select a tab or a row.</summary>
    public virtual void Ready() { }

    /// <summary>Runs before the window closes: ends a scene that <see cref="Open"/> has started.</summary>
    public virtual void End() { }

    /// <summary>True for windows that players see before they are in the world. There is no main interface behind them.</summary>
    public virtual bool IsBeforeGame => false;

    /// <summary>
    /// True if nobody can say what the window is for: an effect without any text or button, or a window that the game never opens. Its picture is
    /// saved in the folder "effects".
    /// </summary>
    public virtual bool HasNothingToRead => false;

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
