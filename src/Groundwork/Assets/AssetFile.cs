using System.Text;
using System.Xml.Linq;

namespace Groundwork;

/// <summary>An asset file in a pack: its exact name, its kind, and its content.</summary>
public sealed class AssetFile(string name, string kind, Func<byte[]> read, Func<XElement>? xml = null)
{
    public string Name => name;
    public string Kind => kind;
    public byte[] Bytes => read();
    public string Text => Encoding.UTF8.GetString(read()).TrimStart('\uFEFF');
    public XElement Xml => xml?.Invoke() ?? XElement.Parse(Text);

    /// <summary>Creates an asset whose content is given, such as a part of a larger file.</summary>
    internal static AssetFile Create(string name, string kind, XElement xml) => Create(name, kind, () => xml);
    internal static AssetFile Create(string name, string kind, Func<XElement> xml) =>
        new(name, kind, () => Encoding.UTF8.GetBytes(xml().ToString(SaveOptions.DisableFormatting)), xml);
    internal static AssetFile Create(string name, string kind, string text) => new(name, kind, () => Encoding.UTF8.GetBytes(text));
}
