using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// Creates the prefab of a layout: the objects with their components. All fields are set before any hook runs. Invalid values are logged with the
/// layout and element, and skipped.
/// </summary>
public sealed class TemplateReader : IFillContext
{
    static readonly HashSet<string> reservedAttributes =
        ["name", "at", "size", "fill", "pivot", "position", "turn", "scale", "hidden", "layer", "bind", "class", "style", LayoutText.LayoutAttribute];

    readonly string layout;
    /// <summary>The root components of the surrounding layouts, the innermost last. The attribute "bind" sets their fields.</summary>
    readonly List<Component> owners = [];
    /// <summary>While a postponed action runs: the <see cref="owners"/> at the time when it was created.</summary>
    List<Component> postponedOwners = [];
    readonly List<Action> postponedActions = [];
    readonly Dictionary<(Component, Members.Member), List<object?>> lists = [];
    bool hasWarnedOfMissingClass;
    TreeObject? currentObject;
    TreeObject root = null!;

    TemplateReader(string layout) => this.layout = layout;

    /// <param name="text">The layout's text with all other layouts already inserted.</param>
    internal static TreeObject Read(string layout, XElement text)
    {
        var reader = new TemplateReader(layout);
        reader.Build(text, null, new("node"));
        for (int i = 0; i < reader.postponedActions.Count; i++) reader.postponedActions[i]();
        foreach (var ((owner, member), items) in reader.lists)
            member.Set(owner, FieldFiller.CreateList(member.Type, FieldFiller.GetItemType(member.Type)!, items));
        return reader.root;
    }

    TreeObject Build(XElement element, TreeObject? parent, ElementKind parentKind)
    {
        var kind = ElementKinds.Find(element.Name.LocalName);
        if (kind is null) { Warn($"nothing is called '{element.Name.LocalName}'"); kind = new("node"); }
        if (kind.Name == "node") kind = kind with { IsInterface = parentKind.IsInterface };
        string? GetAttribute(string name) => ReadAttribute(element, name);
        var layoutNames = GetAttribute(LayoutText.LayoutAttribute)?.Split(' ');
        var target = TreeObject.CreateTemplate(GetAttribute("name") ?? GetFieldName(GetAttribute("bind"))
            ?? (parent is null ? layout : layoutNames?[^1] ?? kind.Title));
        if (parent is null) root = target; else target.At.SetParent(parent.At, false);
        var outer = currentObject;
        currentObject = target;

        if (kind.IsInterface) target.Attach(new UIRect());
        int ownerCount = owners.Count;
        var field = GetAttribute("bind") is { } bind ? FindField(bind) : null;
        var classes = GetClasses(kind, GetAttribute("class"), layoutNames, field?.Member.Type);
        foreach (var type in classes) CreateComponent(target, type);
        foreach (var name in layoutNames ?? []) if (ClassNames.FindComponent(name) is { } type && target.Get(type) is { } owner) owners.Add(owner);
        foreach (var (name, value) in kind.Values) SetAttribute(target, kind, name, value);
        if (GetAttribute("style") is { } style) ApplyStyle(target, kind, style);
        foreach (var attribute in element.Attributes()) if (!reservedAttributes.Contains(attribute.Name.LocalName))
            SetAttribute(target, kind, attribute.Name.LocalName, attribute.Value);
        if (element.Nodes().OfType<XText>().FirstOrDefault() is { } text) SetAttribute(target, kind, "text", text.Value);
        SetPlacement(target, element, kind, parentKind);
        foreach (var child in element.Elements())
            if (char.IsUpper(child.Name.LocalName[0])) AddComponent(target, child); else Build(child, target, kind);
        foreach (var (child, name) in kind.Parts) AssignChild(target, child, name);
        if (field is { } boundField)
            postponedActions.Add(WithCurrentContext(target, () => Bind(target, boundField.Owner, boundField.Member, boundField.Index)));
        else if (GetAttribute("bind") is { Length: > 0 } fieldName) WarnOfMissingField(fieldName);

        owners.RemoveRange(ownerCount, owners.Count - ownerCount);
        currentObject = outer;
        return target;
    }

    Component? CreateComponent(TreeObject target, Type type)
    {
        try
        {
            var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
            target.Attach(component);
            return component;
        }
        catch (Exception failure) { Warn($"{type.Name} cannot be made: {(failure.InnerException ?? failure).Message}"); return null; }
    }

    static string? GetFieldName(string? bind) =>
        string.IsNullOrEmpty(bind) ? null : bind[(bind.LastIndexOf('.') + 1)..].Replace("[", "").Replace("]", "");

    /// <summary>
    /// The component classes to create. A class of the element's kind is replaced with a subclass if the element or the bound field requires one.
    /// </summary>
    List<Type> GetClasses(ElementKind kind, string? named, string[]? layoutNames, Type? bound)
    {
        List<Type> all = [.. kind.Classes];
        foreach (var name in ValueText.SplitWords(named ?? ""))
            if (ClassNames.FindComponent(name) is { } type) AddClass(type, true); else Warn($"there is no component class '{name}'");
        foreach (var name in layoutNames ?? []) if (ClassNames.FindComponent(name) is { } type) AddClass(type, true);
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

    void SetPlacement(TreeObject target, XElement element, ElementKind kind, ElementKind parentKind)
    {
        string? GetAttribute(string name) => ReadAttribute(element, name);
        try
        {
            if (target.Get<UIRect>() is { } box)
            {
                bool free = GetAttribute("at") is null && GetAttribute("size") is null && GetAttribute("fill") is null;
                if (free && parentKind.ArrangesChildren) FitToContent(target, box, parentKind);
                else RectAttributes.Apply(box, GetAttribute("at"), GetAttribute("size"), free ? "0" : GetAttribute("fill"), GetAttribute("pivot"));
            }
            if (GetAttribute("position") is { } position) target.At.LocalPosition = ValueText.Read<Vector3>(position);
            if (GetAttribute("turn") is { } turn) target.At.LocalAngles = kind.IsInterface && ValueText.SplitWords(turn).Length == 1
                ? new(0, 0, ValueText.Number(turn)) : ValueText.Read<Vector3>(turn);
            if (GetAttribute("scale") is { } scale) target.At.Scale = ValueText.Read<Vector3>(scale);
            if (GetAttribute("hidden") is { } hidden) target.Active = !ValueText.Read<bool>(hidden);
            if (GetAttribute("layer") is { } layer)
                target.Layer = RenderLayers.GetIndex(layer) is >= 0 and var known ? known : ValueText.Read<int>(layer);
            else if (target.At.Parent is { } parent) target.Layer = parent.Owner.Layer;
        }
        catch (FormatException failure) { Warn(failure.Message); }
    }

    /// <summary>
    /// Sets the size of an element without one inside a column, row or scrolling list: the full width and the height of its content; in a row
    /// also the width of its content.
    /// </summary>
    static void FitToContent(TreeObject target, UIRect box, ElementKind parentKind)
    {
        bool inRow = parentKind.Name == "row", hasContent = target.Get<Label>() is not null || target.Get<LayoutGroup>() is not null;
        var natural = target.Get<Picture>()?.Sprite is { } sprite ? sprite.Size : new(100, 30);
        var edge = target.At.Parent?.Owner.Get<LayoutGroup>()?.Padding ?? default;
        RectAttributes.Apply(box, "top", inRow || !hasContent ? FormattableString.Invariant($"{natural.X} {natural.Y}")
            : FormattableString.Invariant($"*-{edge.X + edge.Z} 30"), null, null);
        if (hasContent) target.Attach(new ContentFit { Width = inRow, Height = true });
    }

    /// <summary>Sets an attribute on the first component that has a field of this name.</summary>
    void SetAttribute(TreeObject target, ElementKind kind, string name, string value)
    {
        foreach (var (shortName, member) in kind.Shorts) if (shortName == name) name = member;
        // A text that starts with "$" is a key of the language table.
        if (name == "text" && value is ['$', _, ..])
        {
            SetAttribute(target, kind, "isKey", "true");
            value = value[1..];
        }
        foreach (var component in target.Components)
            if (component is not UIRect && Members.Find(component.GetType(), name) is { } member)
            {
                FieldFiller.Set(component, member, value, this);
                return;
            }
        if (!kind.HasMissingClasses) Warn($"no component of this {kind.Name} has a field '{name}'");
    }

    /// <summary>Applies a text style, which consists of attributes and components.</summary>
    void ApplyStyle(TreeObject target, ElementKind kind, string style)
    {
        if (Theme.FindStyle(style) is not { } element) { Warn($"there is no text style '{style}'"); return; }
        foreach (var attribute in element.Attributes()) SetAttribute(target, kind, attribute.Name.LocalName, attribute.Value);
        foreach (var component in element.Elements()) AddComponent(target, component);
    }

    /// <summary>
    /// For an element with the name of a class: adds this component to the surrounding element, or sets the fields of an existing one.
    /// </summary>
    void AddComponent(TreeObject target, XElement element)
    {
        if (ClassNames.FindComponent(element.Name.LocalName) is not { } type) { Warn($"there is neither a layout nor a component class '{element.Name.LocalName}'"); return; }
        var component = target.Get(type);
        if (component is null || component.GetType() != type) component = CreateComponent(target, type);
        if (component is not null) FieldFiller.FillAll(component, element, this);
    }

    void AssignChild(TreeObject target, string child, string field)
    {
        foreach (var component in target.Components)
        {
            if (Members.Find(component.GetType(), field) is not { } member || !typeof(Component).IsAssignableFrom(member.Type)
                || member.Type == component.GetType())
                continue;
            if (member.Get(component) is null && FindChild(target, child)?.Get(member.Type) is { } found && found != component)
                member.Set(component, found);
            return;
        }
    }

    /// <summary>
    /// Finds the object for a field: the element itself (""), its first child ("*"), the nearest parent with a <see cref="TickGroup"/> ("^"), or
    /// a descendant by name.
    /// </summary>
    static TreeObject? FindChild(TreeObject target, string child) => child switch
    {
        "" => target,
        "*" => target.At.Count > 0 ? target.At[0].Owner : null,
        "^" => FindAbove<TickGroup>(target),
        _ => target.FindDeep(child),
    };

    static TreeObject? FindAbove<T>(TreeObject target) where T : class
    {
        for (var at = target.At.Parent; at is not null; at = at.Parent) if (at.Owner.Get<T>() is not null) return at.Owner;
        return null;
    }

    (Component Owner, Members.Member Member, int Index)? FindField(string bind)
    {
        int index = -1, dot = bind.IndexOf('.');
        if (bind.EndsWith(']') && bind.IndexOf('[') is > 0 and var open) (index, bind) = (ValueText.Read<int>(bind[(open + 1)..^1]), bind[..open]);
        for (int i = owners.Count - 1; i >= 0; i--)
            if ((dot < 0 || owners[i].GetType().Name == bind[..dot]) && Members.Find(owners[i].GetType(), bind[(dot + 1)..]) is { } member)
                return (owners[i], member, index);
        return null;
    }

    /// <summary>Assigns a component to the bound field. It is taken from the element or its descendants, or added to the element.</summary>
    void Bind(TreeObject target, Component owner, Members.Member member, int index)
    {
        var item = FieldFiller.GetItemType(member.Type);
        var found = FindOrCreate(target, item ?? member.Type, add: true);
        if (found is null) { Warn($"{owner.GetType().Name}.{member.Name} wants a {(item ?? member.Type).Name}, and there is none here"); return; }
        if (item is null) { member.Set(owner, found); return; }
        if (!lists.TryGetValue((owner, member), out var items)) lists[(owner, member)] = items = [];
        if (index < 0) index = items.Count;
        while (items.Count <= index) items.Add(null);
        items[index] = found;
    }

    object? FindOrCreate(TreeObject target, Type type, bool add)
    {
        if (type == typeof(TreeObject) || type == typeof(LiveObject)) return target;
        if (type == typeof(Transform)) return target.At;
        if (type.IsInterface || typeof(Component).IsAssignableFrom(type))
        {
            if (target.Get(type) is { } here) return here;
            if (FindBelow(target, type) is { } below) return below;
        }
        if (!add || type.IsAbstract || !type.IsSubclassOf(typeof(Component))
            || (type.IsSubclassOf(typeof(Drawable)) && target.Get<Drawable>() is not null)) return null;
        return CreateComponent(target, type);
    }

    static Component? FindBelow(TreeObject target, Type type)
    {
        foreach (var child in target.At.Children)
            if ((child.Owner.Get(type) ?? FindBelow(child.Owner, type)) is { } found) return found;
        return null;
    }

    object? IFillContext.FindReference(string text, Type type)
    {
        if (type == typeof(LayoutCall)) return FindListener(text);
        for (var from = currentObject!.At; from is not null; from = from.Parent)
            if ((from.Owner.Name == text ? from.Owner : from.Owner.Find(text) ?? from.Owner.FindDeep(text)) is { } named)
            {
                if (FindOrCreate(named, type, add: false) is { } found) return found;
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
        var candidates = on == "" ? Enumerable.Reverse(postponedOwners)
            : (((IFillContext)this).FindReference(on, typeof(TreeObject)) as TreeObject)?.Components ?? [];
        foreach (var component in candidates)
            for (var type = component.GetType(); type != typeof(Component) && type is not null; type = type.BaseType)
                if (type.GetMethods(System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic).Any(one => one.Name == method))
                    return component;
        Warn($"nobody here has a method '{method}'");
        return null;
    }

    /// <summary>
    /// Logs a bind attribute without a matching field. A missing class is only logged once. Layouts for an abstract class are skipped, because
    /// they are used in the layouts of its subclasses.
    /// </summary>
    void WarnOfMissingField(string fieldName)
    {
        if (ClassNames.Find(layout) is { IsAbstract: true } shared && Members.Find(shared, fieldName) is not null) return;
        if (owners.Count > 0) Warn($"{owners[^1].GetType().Name} has no field '{fieldName}' to bind");
        else if (!hasWarnedOfMissingClass)
        {
            hasWarnedOfMissingClass = true;
            Warn($"bind=\"{fieldName}\", but there is no component class '{layout}'");
        }
    }

    void IFillContext.RunWhenComplete(Action fill) => postponedActions.Add(WithCurrentContext(currentObject!, fill));

    /// <summary>Returns an action that runs the call later with the same current element and owners as now.</summary>
    Action WithCurrentContext(TreeObject target, Action call)
    {
        List<Component> currentOwners = owners.Count > 0 ? [.. owners] : postponedOwners;
        return () => { (currentObject, postponedOwners) = (target, currentOwners); call(); };
    }

    public void Warn(string message) => LogBook.Warning("Layout {0}, {1}: {2}", layout, Path(), message);

    string Path()
    {
        var names = new List<string>();
        for (var placement = currentObject?.At; placement is not null; placement = placement.Parent) names.Insert(0, placement.Owner.Name);
        return names.Count == 0 ? "root" : string.Join('/', names);
    }
}
