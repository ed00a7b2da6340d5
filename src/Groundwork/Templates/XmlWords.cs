using System.Xml.Linq;

namespace Groundwork;

/// <summary>Reads the attributes of XML elements in layouts, models, sounds and animation machines.</summary>
static class XmlWords
{
    internal static string? Word(XElement one, string name) => (string?)one.Attribute(name);
    internal static float Number(XElement one, string name, float none) => Word(one, name) is { } text ? ValueText.Number(text) : none;
    internal static Tint Colour(XElement one, string name, string usual) => Tint.Parse(Word(one, name) ?? usual);
    internal static Vector3 ReadVector3(XElement one, string name, Vector3 none) => Word(one, name) is { } text ? ValueText.Read<Vector3>(text) : none;
}
