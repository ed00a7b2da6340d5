using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// Creates the prefab of a layout: the objects with their components. All fields are set before any hook runs. Invalid values are logged with the
/// layout and element, and skipped.
/// </summary>
public sealed class TemplateReader : IFillContext
{
    static readonly HashSet<string> common =
        ["name", "at", "size", "fill", "pivot", "position", "turn", "scale", "hidden", "layer", "bind", "class", "style", LayoutText.LayoutAttribute];

    readonly string layout;
    /// <summary>The root components of the surrounding layouts, the innermost last. The attribute "bind" sets their fields.</summary>
    readonly List<Component> owners = [];
    /// <summary>While a postponed action runs: the <see cref="owners"/> at the time when it was created.</summary>
    List<Component> ownersAt = [];
    readonly List<Action> postponedActions = [];
    readonly Dictionary<(Component, Members.Slot), List<object?>> lists = [];
    bool hasWarnedOfMissingClass;
    TreeObject? at;
    TreeObject root = null!;

    TemplateReader(string layout) => this.layout = layout;

    /// <param name="text">The layout's text with all other layouts already inserted.</param>
    internal static TreeObject Read(string layout, XElement text)
    {
        var reader = new TemplateReader(layout);
        reader.Build(text, null, new("node"));
        for (int i = 0; i < reader.postponedActions.Count; i++) reader.postponedActions[i]();
        foreach (var ((owner, slot), items) in reader.lists) slot.Set(owner, FieldFiller.Collect(slot.Type, FieldFiller.ItemType(slot.Type)!, items));
        return reader.root;
    }

    TreeObject Build(XElement element, TreeObject? parent, ElementKind above)
    {
        var kind = ElementKinds.Find(element.Name.LocalName);
        if (kind is null) { Warn($"nothing is called '{element.Name.LocalName}'"); kind = new("node"); }
        if (kind.Name == "node") kind = kind with { IsInterface = above.IsInterface };
        string? GetAttribute(string name) => ReadAttribute(element, name);
        var from = GetAttribute(LayoutText.LayoutAttribute)?.Split(' ');
        var one = TreeObject.Template(GetAttribute("name") ?? GetFieldName(GetAttribute("bind"))
            ?? (parent is null ? layout : from?[^1] ?? kind.Title));
        if (parent is null) root = one; else one.At.SetParent(parent.At, false);
        var outer = at;
        at = one;

        if (kind.IsInterface) one.Attach(new UIRect());
        int owned = owners.Count;
        var field = GetAttribute("bind") is { } bind ? FindField(bind) : null;
        var classes = GetClasses(kind, GetAttribute("class"), from, field?.Slot.Type);
        foreach (var type in classes) CreateComponent(one, type);
        foreach (var name in from ?? []) if (ClassNames.FindComponent(name) is { } type && one.Get(type) is { } owner) owners.Add(owner);
        foreach (var (name, value) in kind.Values) SetAttribute(one, kind, name, value);
        if (GetAttribute("style") is { } style) ApplyStyle(one, kind, style);
        foreach (var given in element.Attributes()) if (!common.Contains(given.Name.LocalName))
            SetAttribute(one, kind, given.Name.LocalName, given.Value);
        if (element.Nodes().OfType<XText>().FirstOrDefault() is { } text) SetAttribute(one, kind, "text", text.Value);
        Place(one, element, kind, above);
        foreach (var child in element.Elements())
            if (char.IsUpper(child.Name.LocalName[0])) AddComponent(one, child); else Build(child, one, kind);
        foreach (var (child, name) in kind.Parts) AssignChild(one, child, name);
        if (field is { } wanted) postponedActions.Add(In(one, () => Bind(one, wanted.Owner, wanted.Slot, wanted.Index)));
        else if (GetAttribute("bind") is { Length: > 0 } lost) WarnOfMissingField(lost);

        owners.RemoveRange(owned, owners.Count - owned);
        at = outer;
        return one;
    }

    Component? CreateComponent(TreeObject one, Type type)
    {
        try
        {
            var part = (Component)Activator.CreateInstance(type, nonPublic: true)!;
            one.Attach(part);
            return part;
        }
        catch (Exception failure) { Warn($"{type.Name} cannot be made: {(failure.InnerException ?? failure).Message}"); return null; }
    }

    static string? GetFieldName(string? bind) =>
        string.IsNullOrEmpty(bind) ? null : bind[(bind.LastIndexOf('.') + 1)..].Replace("[", "").Replace("]", "");

    /// <summary>
    /// The component classes to create. A class of the element's kind is replaced with a subclass if the element or the bound field requires one.
    /// </summary>
    List<Type> GetClasses(ElementKind kind, string? named, string[]? from, Type? bound)
    {
        List<Type> all = [.. kind.Classes];
        foreach (var name in ValueText.SplitWords(named ?? ""))
            if (ClassNames.FindComponent(name) is { } type) AddClass(type, true); else Warn($"there is no component class '{name}'");
        foreach (var name in from ?? []) if (ClassNames.FindComponent(name) is { } type) AddClass(type, true);
        if (bound is { IsAbstract: false } && bound.IsSubclassOf(typeof(Component))) AddClass(bound, false);
        return all;

        void AddClass(Type type, bool always)
        {
            // An element can have only one text component, so another class of text replaces it.
            int general = all.FindIndex(one => type.IsSubclassOf(one)
                || (type.IsSubclassOf(typeof(Label)) && one.IsSubclassOf(typeof(Label)) && !one.IsSubclassOf(type)));
            if (general >= 0) all[general] = type;
            else if (always && !all.Exists(type.IsAssignableFrom)) all.Add(type);
        }
    }

    void Place(TreeObject one, XElement element, ElementKind kind, ElementKind above)
    {
        string? GetAttribute(string name) => ReadAttribute(element, name);
        try
        {
            if (one.Get<UIRect>() is { } box)
            {
                bool free = GetAttribute("at") is null && GetAttribute("size") is null && GetAttribute("fill") is null;
                if (free && above.ArrangesChildren) FitToContent(one, box, above);
                else Placing.Apply(box, GetAttribute("at"), GetAttribute("size"), free ? "0" : GetAttribute("fill"), GetAttribute("pivot"));
            }
            if (GetAttribute("position") is { } position) one.At.LocalPosition = ValueText.Read<Vector3>(position);
            if (GetAttribute("turn") is { } turn) one.At.LocalAngles = kind.IsInterface && ValueText.SplitWords(turn).Length == 1
                ? new(0, 0, ValueText.Number(turn)) : ValueText.Read<Vector3>(turn);
            if (GetAttribute("scale") is { } scale) one.At.Scale = ValueText.Read<Vector3>(scale);
            if (GetAttribute("hidden") is { } hidden) one.Active = !ValueText.Read<bool>(hidden);
            if (GetAttribute("layer") is { } layer) one.Layer = RenderLayers.Number(layer) is >= 0 and var known ? known : ValueText.Read<int>(layer);
            else if (one.At.Parent is { } parent) one.Layer = parent.Owner.Layer;
        }
        catch (FormatException failure) { Warn(failure.Message); }
    }

    /// <summary>
    /// Sets the size of an element without one inside a column, row or scrolling list: the full width and the height of its content; in a row
    /// also the width of its content.
    /// </summary>
    static void FitToContent(TreeObject one, UIRect box, ElementKind above)
    {
        bool inRow = above.Name == "row", wants = one.Get<Label>() is not null || one.Get<LayoutGroup>() is not null;
        var natural = one.Get<Picture>()?.Sprite is { } sprite ? sprite.Size : new(100, 30);
        var edge = one.At.Parent?.Owner.Get<LayoutGroup>()?.Padding ?? default;
        Placing.Apply(box, "top", inRow || !wants ? FormattableString.Invariant($"{natural.X} {natural.Y}")
            : FormattableString.Invariant($"*-{edge.X + edge.Z} 30"), null, null);
        if (wants) one.Attach(new ContentFit { Width = inRow, Height = true });
    }

    /// <summary>Sets an attribute on the first component that has a field of this name.</summary>
    void SetAttribute(TreeObject one, ElementKind kind, string name, string value)
    {
        foreach (var (brief, member) in kind.Shorts) if (brief == name) name = member;
        // A text that starts with "$" is a key of the language table.
        if (name == "text" && value is ['$', _, ..])
        {
            SetAttribute(one, kind, "isKey", "true");
            value = value[1..];
        }
        foreach (var part in one.Components)
            if (part is not UIRect && Members.Find(part.GetType(), name) is { } slot) { FieldFiller.Set(part, slot, value, this); return; }
        if (!kind.HasMissingClasses) Warn($"no component of this {kind.Name} has a field '{name}'");
    }

    /// <summary>Applies a text style, which consists of attributes and components.</summary>
    void ApplyStyle(TreeObject one, ElementKind kind, string style)
    {
        if (Theme.FindStyle(style) is not { } element) { Warn($"there is no text style '{style}'"); return; }
        foreach (var given in element.Attributes()) SetAttribute(one, kind, given.Name.LocalName, given.Value);
        foreach (var part in element.Elements()) AddComponent(one, part);
    }

    /// <summary>
    /// For an element with the name of a class: adds this component to the surrounding element, or sets the fields of an existing one.
    /// </summary>
    void AddComponent(TreeObject one, XElement element)
    {
        if (ClassNames.FindComponent(element.Name.LocalName) is not { } type) { Warn($"there is neither a layout nor a component class '{element.Name.LocalName}'"); return; }
        var part = one.Get(type);
        if (part is null || part.GetType() != type) part = CreateComponent(one, type);
        if (part is not null) FieldFiller.FillAll(part, element, this);
    }

    void AssignChild(TreeObject one, string child, string field)
    {
        foreach (var part in one.Components)
        {
            if (Members.Find(part.GetType(), field) is not { } slot || !typeof(Component).IsAssignableFrom(slot.Type) || slot.Type == part.GetType())
                continue;
            if (slot.Get(part) is null && Helper(one, child)?.Get(slot.Type) is { } found && found != part) slot.Set(part, found);
            return;
        }
    }

    /// <summary>
    /// Finds the object for a field: the element itself (""), its first child ("*"), the nearest parent with a <see cref="TickGroup"/> ("^"), or
    /// a descendant by name.
    /// </summary>
    static TreeObject? Helper(TreeObject one, string child) => child switch
    {
        "" => one,
        "*" => one.At.Count > 0 ? one.At[0].Owner : null,
        "^" => FindAbove<TickGroup>(one),
        _ => one.FindDeep(child),
    };

    static TreeObject? FindAbove<T>(TreeObject one) where T : class
    {
        for (var at = one.At.Parent; at is not null; at = at.Parent) if (at.Owner.Get<T>() is not null) return at.Owner;
        return null;
    }

    (Component Owner, Members.Slot Slot, int Index)? FindField(string bind)
    {
        int index = -1, dot = bind.IndexOf('.');
        if (bind.EndsWith(']') && bind.IndexOf('[') is > 0 and var open) (index, bind) = (ValueText.Read<int>(bind[(open + 1)..^1]), bind[..open]);
        for (int i = owners.Count - 1; i >= 0; i--)
            if ((dot < 0 || owners[i].GetType().Name == bind[..dot]) && Members.Find(owners[i].GetType(), bind[(dot + 1)..]) is { } slot)
                return (owners[i], slot, index);
        return null;
    }

    /// <summary>Assigns a component to the bound field. It is taken from the element or its descendants, or added to the element.</summary>
    void Bind(TreeObject one, Component owner, Members.Slot slot, int index)
    {
        var item = FieldFiller.ItemType(slot.Type);
        var found = Part(one, item ?? slot.Type, add: true);
        if (found is null) { Warn($"{owner.GetType().Name}.{slot.Name} wants a {(item ?? slot.Type).Name}, and there is none here"); return; }
        if (item is null) { slot.Set(owner, found); return; }
        if (!lists.TryGetValue((owner, slot), out var items)) lists[(owner, slot)] = items = [];
        if (index < 0) index = items.Count;
        while (items.Count <= index) items.Add(null);
        items[index] = found;
    }

    object? Part(TreeObject one, Type type, bool add)
    {
        if (type == typeof(TreeObject) || type == typeof(LiveObject)) return one;
        if (type == typeof(Transform)) return one.At;
        if (type.IsInterface || typeof(Component).IsAssignableFrom(type))
        {
            if (one.Get(type) is { } here) return here;
            if (FindBelow(one, type) is { } below) return below;
        }
        if (!add || type.IsAbstract || !type.IsSubclassOf(typeof(Component))
            || (type.IsSubclassOf(typeof(Drawable)) && one.Get<Drawable>() is not null)) return null;
        return CreateComponent(one, type);
    }

    static Component? FindBelow(TreeObject one, Type type)
    {
        foreach (var child in one.At.Children)
            if ((child.Owner.Get(type) ?? FindBelow(child.Owner, type)) is { } found) return found;
        return null;
    }

    object? IFillContext.FindReference(string text, Type type)
    {
        if (type == typeof(LayoutCall)) return FindListener(text);
        for (var from = at!.At; from is not null; from = from.Parent)
            if ((from.Owner.Name == text ? from.Owner : from.Owner.Find(text) ?? from.Owner.FindDeep(text)) is { } named)
            {
                if (Part(named, type, add: false) is { } found) return found;
                Warn($"'#{text}' has no {type.Name}");
                return null;
            }
        Warn($"there is no element '#{text}'");
        return null;
    }

    /// <summary>Finds the component with the called method: on the named element, or on the root of a surrounding layout.</summary>
    Component? FindListener(string text)
    {
        int dot = text.LastIndexOf('.');
        var (on, method) = (text[..dot], text[(dot + 1)..]);
        var among = on == "" ? Enumerable.Reverse(ownersAt)
            : (((IFillContext)this).FindReference(on, typeof(TreeObject)) as TreeObject)?.Components ?? [];
        foreach (var part in among)
            for (var type = part.GetType(); type != typeof(Component) && type is not null; type = type.BaseType)
                if (type.GetMethods(System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic).Any(one => one.Name == method)) return part;
        Warn($"nobody here has a method '{method}'");
        return null;
    }

    /// <summary>
    /// Logs a bind attribute without a matching field. A missing class is only logged once. Layouts for an abstract class are skipped, because
    /// they are used in the layouts of its subclasses.
    /// </summary>
    void WarnOfMissingField(string lost)
    {
        if (ClassNames.Find(layout) is { IsAbstract: true } shared && Members.Find(shared, lost) is not null) return;
        if (owners.Count > 0) Warn($"{owners[^1].GetType().Name} has no field '{lost}' to bind");
        else if (!hasWarnedOfMissingClass) { hasWarnedOfMissingClass = true; Warn($"bind=\"{lost}\", but there is no component class '{layout}'"); }
    }

    void IFillContext.RunWhenComplete(Action fill) => postponedActions.Add(In(at!, fill));

    /// <summary>Returns an action that runs the call later with the same current element and owners as now.</summary>
    Action In(TreeObject place, Action call)
    {
        List<Component> around = owners.Count > 0 ? [.. owners] : ownersAt;
        return () => { (at, ownersAt) = (place, around); call(); };
    }

    public void Warn(string message) => LogBook.Warning("Layout {0}, {1}: {2}", layout, Path(), message);

    string Path()
    {
        var names = new List<string>();
        for (var placement = at?.At; placement is not null; placement = placement.Parent) names.Insert(0, placement.Owner.Name);
        return names.Count == 0 ? "root" : string.Join('/', names);
    }
}
