using System.Xml.Linq;

namespace Groundwork;

/// <summary>Reads the attributes of XML elements in layouts, models, sounds and animation machines.</summary>
static class XmlAttributes
{
    internal static string? ReadAttribute(XElement element, string name) => (string?)element.Attribute(name);
    internal static float Number(XElement element, string name, float none) =>
        ReadAttribute(element, name) is { } text ? ValueText.Number(text) : none;
    internal static Tint Colour(XElement element, string name, string usual) => Tint.Parse(ReadAttribute(element, name) ?? usual);
    internal static Vector3 ReadVector3(XElement element, string name, Vector3 none) =>
        ReadAttribute(element, name) is { } text ? ValueText.Read<Vector3>(text) : none;
}
