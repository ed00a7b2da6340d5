using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// Backgrounds of panels, buttons, bars and cells, drawn from the shapes in ui/look/skins.xml and paintings.xml. Their borders keep their size
/// when they are stretched.
/// </summary>
public static class Skins
{
    static Dictionary<string, XElement>? skins;
    static Dictionary<string, XElement> All =>
        skins ??= Theme.ReadElements("ui/look/skins.xml").Concat(Theme.ReadElements("ui/look/paintings.xml"))
        .ToDictionary(skin => skin.Name.LocalName);
    public static IEnumerable<string> Names => All.Keys;

    /// <summary>Skins of at least this area take so long to draw that they are drawn in advance.</summary>
    const int LargeArea = 150_000;

    /// <summary>Draws the large skins in the background, so that windows don't have to wait for them.</summary>
    public static void DrawAhead()
    {
        if (WindowHost.Current is null) return;
        float density = DrawnTexture.Density;
        DrawnTexture[] due = [.. Names.Select(Sprites.Find).Select(static one => one?.Texture).OfType<DrawnTexture>()
            .Where(static one => one.Width * one.Height >= LargeArea && !one.IsUpToDate)];
        Background.Run(() => { foreach (var texture in due) texture.DrawAhead(density); });
    }

    /// <summary>"cell-lit@purple" is drawn with the light in this colour.</summary>
    internal static Sprite? Draw(string name)
    {
        int mark = name.IndexOf('@');
        if (!All.TryGetValue(mark < 0 ? name : name[..mark], out var skin)) return null;
        var light = mark < 0 ? "paper" : name[(mark + 1)..];
        var size = ValueText.Read<Vector2>(ReadAttribute(skin, "size") ?? "48");
        var texture = new DrawnTexture(name, (int)size.X, (int)size.Y, canvas =>
        {
            foreach (var shape in skin.Elements()) Shapes.Draw(canvas, shape, size, light);
        });
        return new(name, texture, null, ValueText.ReadEdges(ReadAttribute(skin, "border") ?? "0"));
    }
}
