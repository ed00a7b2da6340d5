namespace Groundwork;

/// <summary>Defines an element name of layouts: the components that it creates, and the children that are assigned to their fields.</summary>
public sealed record ElementKind(string Name, params Type[] Classes)
{
    /// <summary>Default name of the created object.</summary>
    public string Title { get; init; } = char.ToUpperInvariant(Name[0]) + Name[1..];
    /// <summary>True for interface elements, false for objects in the world.</summary>
    public bool IsInterface { get; init; } = true;
    /// <summary>True if some of its classes don't exist yet. Attributes for them are then ignored.</summary>
    internal bool HasMissingClasses { get; init; }
    /// <summary>True if it arranges its children itself.</summary>
    public bool ArrangesChildren { get; init; }
    /// <summary>Children that are assigned to a field by name: the child "Fill" is assigned to the slider's FillBox.</summary>
    public (string Child, string Field)[] Parts { get; init; } = [];
    /// <summary>Default values that differ from those of the classes, in the form of attributes.</summary>
    public (string Name, string Value)[] Values { get; init; } = [];
    /// <summary>Short attribute names. For example "textsize" is the label's "size", because "size" is always that of the box.</summary>
    public (string Short, string Member)[] Shorts { get; init; } = [];
}

/// <summary>All element names that layouts can use.</summary>
public static class ElementKinds
{
    static readonly (string, string)[] textShorts = [("textsize", "size"), ("align", "alignment")];
    static readonly (string, string)[] pictureShorts = [("share", "fill"), ("as", "kind"), ("texture", "sprite")];
    static readonly (string, string)[] pressShorts = [("click", "Clicked"), ("share", "fill"), ("as", "kind")];
    static readonly Dictionary<string, ElementKind> kinds = [];
    static Dictionary<string, string[]>? gameKinds;

    static ElementKinds()
    {
        Add(new("node"));
        Add(new("group", typeof(GroupFade)));
        Add(new("text", typeof(Label)) { Shorts = textShorts, Values = [("takesHits", "false")] });
        Add(new("image", typeof(Picture)) { Shorts = pictureShorts });
        Add(new("texture", typeof(TexturePicture)));
        Add(new("button", typeof(Picture), typeof(PressButton)) { Shorts = pressShorts, Parts = [("", "Target")] });
        Add(new("toggle", typeof(Picture), typeof(TickBox)) { Shorts = [("change", "Changed"), ("as", "kind")],
            Parts = [("Mark", "Mark"), ("", "Target"), ("^", "group")] });
        Add(new("choice", typeof(TickGroup)));
        Add(new("slider", typeof(SlideBar)) { Shorts = [("change", "Changed")], Parts = [("Fill", "FillBox"), ("Handle", "Handle")] });
        Add(new("entry", typeof(Picture),
            typeof(TextEntry)) { Shorts = [("change", "Changed"), ("done", "Ended"), ("enter", "Entered"), ("as", "kind")],
            Parts = [("Text", "Shown"), ("Hint", "Hint"), ("", "Target")] });
        Add(new("scroll", typeof(Picture), typeof(ScrollArea), typeof(ClipBox))
            { Shorts = [("change", "Changed")], Parts = [("", "View"), ("Content", "Content"), ("*", "Content")],
                Values = [("colour", "#00000000"), ("horizontal", "false")], ArrangesChildren = true });
        Add(new("list", typeof(Picture), typeof(ScrollArea), typeof(ClipBox), typeof(RecyclingList))
            { Parts = [("", "Area"), ("", "View"), ("Content", "Content"), ("*", "Content")],
                Values = [("colour", "#00000000"), ("horizontal", "false")] });
        Add(new("row", typeof(StackGroup)) { Values = [("upright", "false")], ArrangesChildren = true });
        Add(new("column", typeof(StackGroup)) { ArrangesChildren = true });
        Add(new("grid", typeof(GridGroup)) { Shorts = [("cell", "cellSize")], ArrangesChildren = true });
        Add(new("sheet", typeof(Canvas)));
        Add(new("clip", typeof(ClipBox)));
        Add(new("effect"));
        Add(new("sparks", typeof(UIParticles)) { Shorts = pictureShorts });
        Add(new("view", typeof(ModelView)));
        Add(new("thing") { IsInterface = false });
        Add(new("scene") { IsInterface = false });
    }

    public static void Add(ElementKind kind) => kinds[kind.Name] = kind;

    public static ElementKind? Find(string name)
    {
        gameKinds ??= AssetFolder.ReadLines("ui/look/kinds.txt").Select(ValueText.SplitWords).ToDictionary(words => words[0], words => words[1..]);
        if (gameKinds.Remove(name, out var classes)) Add(CreateGameKind(name, classes));
        return kinds.GetValueOrDefault(name);
    }

    /// <summary>
    /// Creates the game's version of an element: ui/look/kinds.txt lists the game's own classes for buttons and texts as "name class class".
    /// </summary>
    static ElementKind CreateGameKind(string name, string[] classes)
    {
        var found = new List<Type>();
        foreach (var text in classes)
            if (ClassNames.FindComponent(text) is { } type) found.Add(type);
            else LogBook.Info("ui/look/kinds.txt: {0} names {1}, which no class is called yet", name, text);
        var plain = kinds.GetValueOrDefault(name) ?? new ElementKind(name);
        return plain with { HasMissingClasses = found.Count < classes.Length,
            Classes = [.. plain.Classes.Where(old => !found.Exists(type => type.IsSubclassOf(old))), .. found] };
    }
}
