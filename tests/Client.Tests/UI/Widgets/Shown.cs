namespace Client.Tests.UI.Widgets;

/// <summary>Shows a piece of layout on the screen and returns its component.</summary>
static class Shown
{
    internal static T Now<T>(string xml) where T : class
    {
        GameClasses.RegisterAssembly();
        ClassNames.Add(typeof(Shown).Assembly);
        var screen = TreeRoots.Find("Screen") ?? new TreeObject("Screen");
        screen.GetOrAdd<Canvas>();
        return Layouts.Read("Probe", xml).Copy(screen.At).FindBelow<T>(true)!;
    }
}
