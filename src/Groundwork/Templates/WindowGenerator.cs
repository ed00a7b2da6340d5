using System.Text;
using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// Creates a default layout for a class without one: a standard frame with a row for each field that needs a widget, so that the window can be
/// used. The frames are in ui/look/plain.xml.
/// </summary>
public static class WindowGenerator
{
    /// <summary>All classes for which a layout can be created.</summary>
    internal static IEnumerable<string> ClassNamesWithFrame => ClassNames.All
        .Where(static type => !type.IsNested && ClassNames.FindComponent(type.Name) == type && FindFrame(type, out _) is not null)
        .Select(static type => type.Name);

    /// <summary>Returns null if there is no frame for the class.</summary>
    public static XElement? CreateLayout(string name)
    {
        if (ClassNames.FindComponent(name) is not { } type || FindFrame(type, out var frameClass) is not { } frame) return null;
        var whole = new XElement(frame);
        var lines = whole.DescendantsAndSelf("fields").FirstOrDefault();
        whole.DescendantsAndSelf().Attributes().Where(given => given.Value.Contains("{title}")).ToList()
            .ForEach(given => given.Value = given.Value.Replace("{title}", GetCaption(name)));
        var fields = Members.GetMembers(type).Fields.Where(member => member.Field!.DeclaringType!.IsSubclassOf(frameClass)).Select(CreateLine)
            .OfType<XElement>().ToList();
        var classCode = ClassCode.Read(type, frameClass);
        foreach (var cells in fields.SelectMany(static line => line.Descendants("cells")).ToList())
            cells.ReplaceWith(classCode.Cells.Select(CreateCell));
        if (lines is not null) lines.ReplaceWith(fields); else whole.Add(fields);
        // A frame without rows is filled by the window's own code, so objects that the code searches for aren't added.
        if (lines is not null) AddPaths(whole, classCode.Paths);
        return whole;
    }

    /// <summary>Finds the frame of the nearest base class that has one. The fields of that base class belong to the frame.</summary>
    static XElement? FindFrame(Type type, out Type frameClass)
    {
        for (frameClass = type.BaseType!; frameClass is not null && frameClass != typeof(Component); frameClass = frameClass.BaseType!)
            foreach (var frame in Theme.DefaultFrames)
                if (frame.Name.LocalName == frameClass.Name) return frame.Elements().FirstOrDefault();
        return null;
    }

    /// <summary>The template of a list cell. The second cell class of a list is used for its headings.</summary>
    static XElement CreateCell(Type type, int order) => order switch
    {
        0 => new(type.Name),
        1 => new(type.Name, new XAttribute("type", "Header")),
        _ => new(type.Name, new XAttribute("type", order == 2 ? "Tail" : $"Extra{order - 2}")),
    };

    /// <summary>Adds the objects that the code searches for by path, in a column at the left edge.</summary>
    static void AddPaths(XElement whole, IReadOnlyDictionary<string, Type?> paths)
    {
        int row = 0;
        foreach (var (path, type) in paths)
        {
            var at = whole;
            foreach (var name in path.Split('/'))
            {
                var next = at.Elements().FirstOrDefault(one => one.Attribute("name")?.Value == name);
                if (next is null) at.Add(next = new("node", new XAttribute("name", name)));
                at = next;
            }
            if (type is null || CreateWidget(type, Path.GetFileName(path)) is not { } widget || at.HasElements) continue;
            widget.SetAttributeValue("bind", null);
            widget.SetAttributeValue("name", Path.GetFileName(path));
            widget.SetAttributeValue("at", $"top-left 8 {-80 - 36 * row++}");
            widget.SetAttributeValue("size", "190 32");
            at.ReplaceWith(widget);
        }
    }

    static XElement? CreateLine(Members.Member member)
    {
        var type = FieldFiller.GetItemType(member.Type) is { } item ? item : member.Type;
        if (CreateWidget(type, member.Name) is not { } widget) return null;
        var line = new XElement("PlainLine", new XAttribute("label", GetCaption(member.Name)));
        for (int i = 0; i < (type == member.Type ? 1 : 4); i++) line.Add(new XElement(widget));
        if (type != member.Type && Is<Control>(type)) foreach (var element in line.Elements()) element.SetAttributeValue("size", "130 40");
        return line;
    }

    static XElement? CreateWidget(Type type, string field)
    {
        XElement CreateElement(string layout, params (string, string)[] values) =>
            new(layout, new XAttribute("bind", field), values.Select(value => new XAttribute(value.Item1, value.Item2)));
        if (FindDefaultWidget(type) is { } element) return element.Descendants("fields").Any() ? CreateElement(type.Name)
            : WithBinding(element, field);
        if (Is<PressButton>(type)) return CreateElement("QuietButton", ("text", GetCaption(field)));
        if (Is<TickBox>(type)) return CreateElement("CheckBox");
        if (Is<SlideBar>(type)) return CreateElement("Slider");
        if (Is<TextEntry>(type)) return CreateElement("EntryField");
        if (Is<Label>(type)) return CreateElement("text", ("style", "body"), ("size", "360 32"), ("text", GetCaption(field)));
        if (Is<Picture>(type)) return CreateElement("image", ("sprite", "cell"), ("size", "40 40"));
        if (Is<TexturePicture>(type)) return CreateElement("texture", ("size", "120 80"));
        if (Is<Drawable>(type)) return CreateElement("node", ("size", "120 80"));
        if (Is<RecyclingList>(type) || Is<ScrollArea>(type))
            return CreateElement("list", ("sprite", "well"), ("kind", "Sliced"), ("colour", "#ffffff"), ("size", "480 160"));
        if (type == typeof(UIRect) || type == typeof(TreeObject) || type == typeof(Transform)) return CreateElement("node", ("size", "120 40"));
        if (!typeof(Component).IsAssignableFrom(type) || type.IsAbstract) return null;
        return Layouts.Exists(type.Name) ? CreateElement(type.Name) : CreateElement("node", ("size", "360 40"));
    }

    /// <summary>Finds the default element for a widget of this class or its nearest base class.</summary>
    static XElement? FindDefaultWidget(Type type)
    {
        for (var one = type; one is not null && one != typeof(Component); one = one.BaseType)
            if (Theme.DefaultFrames.Find(frame => frame.Name.LocalName == one.Name) is { } frame)
                return frame.Element("window") is null ? frame.Elements().FirstOrDefault() : null;
        return null;
    }

    static XElement WithBinding(XElement widget, string field)
    {
        var copy = new XElement(widget);
        copy.SetAttributeValue("bind", field);
        return copy;
    }

    static bool Is<T>(Type type) => typeof(T).IsAssignableFrom(type);

    static readonly string[] removedSuffixes = ["Win", "Btn", "Button", "Txt", "Text", "Img", "Image"];

    /// <summary>Converts a field name to a caption: "m_ConfirmBtn" becomes "Confirm".</summary>
    static string GetCaption(string name)
    {
        if (name.StartsWith("m_")) name = name[2..];
        foreach (var ending in removedSuffixes) if (name.Length > ending.Length && name.EndsWith(ending)) { name = name[..^ending.Length]; break; }
        var words = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
        {
            if (i > 0 && char.IsUpper(name[i]) && !char.IsUpper(name[i - 1])) words.Append(' ');
            words.Append(i == 0 ? char.ToUpperInvariant(name[i]) : name[i]);
        }
        return words.ToString();
    }
}
