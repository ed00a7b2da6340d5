/*
 * Builds a new XML tree from a layout by recursion: Copy handles one element, CopyInner its
 * content, and InsertLayout takes over where an element names another layout, then calls Copy on
 * that layout's body. Two things travel down with the calls: the parameter values of the layout
 * being copied and the list of elements waiting for its slot. The source trees are only read, so
 * callers can keep them cached. The stack of names in progress stops a layout from being inserted
 * into itself without end.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// Inserts the layouts that a layout uses. Parameters are replaced with their values, attributes are added to the root element, and child
/// elements are inserted at the slot. The result contains no references to other layouts.
/// </summary>
sealed partial class LayoutText(Func<string, XElement?> find)
{
    [GeneratedRegex(@"\{(\w+)(?:\|([^{}]*))?\}")]
    private static partial Regex Parameter();

    /// <summary>Attribute with the names of all layouts whose root is this element, the innermost first.</summary>
    internal const string LayoutAttribute = "layout";
    /// <summary>Names of the parameters that each layout uses.</summary>
    static readonly ConditionalWeakTable<XElement, HashSet<string>> parameters = [];
    readonly Stack<string> expandedLayouts = new();

    internal XElement Expand(string name, XElement text)
    {
        expandedLayouts.Push(name);
        var whole = Copy(text, [], []);
        expandedLayouts.Pop();
        AddLayoutName(whole, name);
        return whole;
    }

    XElement Copy(XElement source, Dictionary<string, string> values, List<XElement> slotContent)
    {
        var name = source.Name.LocalName;
        // An upper-case name that has no layout, or whose layout is being expanded right now, is
        // copied as a plain element. TemplateReader treats such a child as a component class.
        if (char.IsUpper(name[0]) && !expandedLayouts.Contains(name) && find(name) is { } used)
            return InsertLayout(name, used, source, values, slotContent);
        var copy = new XElement(name);
        foreach (var attribute in source.Attributes())
            if (attribute.Name.LocalName is not ("if" or "unless"))
                copy.SetAttributeValue(attribute.Name.LocalName, ReplaceParameters(attribute.Value, values));
        CopyInner(source, copy, values, slotContent);
        return copy;
    }

    /// <summary>
    /// The first slot takes all waiting elements and empties the shared list, so a later slot gets
    /// nothing and InsertLayout can tell what is left over.
    /// </summary>
    void CopyInner(XElement source, XElement to, Dictionary<string, string> values, List<XElement> slotContent)
    {
        foreach (var node in source.Nodes())
            if (node is XText text) { if (!string.IsNullOrWhiteSpace(text.Value)) to.Add(new XText(ReplaceParameters(text.Value.Trim(), values))); }
            else if (node is XElement { Name.LocalName: "slot" }) { to.Add(slotContent); slotContent.Clear(); }
            else if (node is XElement child && IsIncluded(child, values)) to.Add(Copy(child, values, slotContent));
    }

    /// <summary>An element with if="{name}" is only included if the parameter was given, one with unless="{name}" only if it wasn't.</summary>
    static bool IsIncluded(XElement child, Dictionary<string, string> values)
    {
        // With if="{icon}" and no icon given, the text becomes "" and the element is dropped;
        // icon="false" drops it too. An element with both attributes must pass both tests.
        if (child.Attribute("unless") is { } without && IsGiven(without)) return false;
        return child.Attribute("if") is not { } condition || IsGiven(condition);

        bool IsGiven(XAttribute name) => ReplaceParameters(name.Value, values) is not ("" or "false");
    }

    XElement InsertLayout(string name, XElement body, XElement usage, Dictionary<string, string> outer, List<XElement> outerSlotContent)
    {
        var holder = new XElement("holder");
        // The content is expanded with the outer values and before the name goes on the stack, so
        // it can use the surrounding layout's parameters and even contain the same layout again.
        CopyInner(usage, holder, outer, outerSlotContent);
        var children = holder.Elements().ToList();
        // Once the elements are detached, the holder's Value below is only the text written
        // directly in the usage.
        foreach (var child in children) child.Remove();
        // The names are cached by the identity of the body element, so a body must not change
        // after its first use here.
        var parameterNames = parameters.GetValue(body,
            static text => [.. Parameter().Matches(text.ToString(SaveOptions.DisableFormatting)).Select(match => match.Groups[1].Value)]);
        var (values, otherAttributes) = (new Dictionary<string, string>(), new List<(string Name, string Value)>());
        foreach (var attribute in usage.Attributes())
        {
            if (attribute.Name.LocalName is "if" or "unless") continue;
            var value = ReplaceParameters(attribute.Value, outer);
            if (parameterNames.Contains(attribute.Name.LocalName))
                values[attribute.Name.LocalName] = value;
            else otherAttributes.Add((attribute.Name.LocalName, value));
        }
        if (holder.Value is { Length: > 0 } words && parameterNames.Contains("text")) values["text"] = words;

        expandedLayouts.Push(name);
        var copy = Copy(body, values, children);
        expandedLayouts.Pop();
        // Adds nothing if a slot took the children; otherwise they go to the end of the root.
        copy.Add(children);
        // RectAttributes ignores "at" and "size" when there is a "fill", so the placement given by
        // the usage has to remove the other kind from the root.
        if (otherAttributes.Exists(one => one.Name == "fill")) { copy.SetAttributeValue("at", null); copy.SetAttributeValue("size", null); }
        else if (otherAttributes.Exists(one => one.Name is "at" or "size")) copy.SetAttributeValue("fill", null);
        // The attribute "class" is added to the existing one. All other attributes replace existing values.
        foreach (var (attribute, value) in otherAttributes)
            copy.SetAttributeValue(attribute, attribute == "class" && copy.Attribute("class") is { } own ? $"{own.Value} {value}" : value);
        AddLayoutName(copy, name);
        return copy;
    }

    /// <summary>
    /// If the root was itself a layout, its name is already there and the outer one is appended, as
    /// in "Frame Window". TemplateReader names the object after the last.
    /// </summary>
    static void AddLayoutName(XElement root, string name) =>
        root.SetAttributeValue(LayoutAttribute, root.Attribute(LayoutAttribute) is { } before ? $"{before.Value} {name}" : name);

    /// <summary>
    /// For "{width|40}", a given width of 60 yields "60" and a missing one "40"; "{width}" without
    /// a value yields "".
    /// </summary>
    static string ReplaceParameters(string text, Dictionary<string, string> values) => !text.Contains('{') ? text :
        Parameter().Replace(text, match => values.TryGetValue(match.Groups[1].Value, out var value) ? value : match.Groups[2].Value);
}
