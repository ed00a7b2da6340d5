using System.Xml.Linq;
using static Groundwork.XmlWords;

namespace Groundwork;

/// <summary>Panels, buttons, bars and cells, drawn from the shapes in ui/look/skins.xml and paintings.xml; their borders keep their size when stretched.</summary>
public static class Skins
{
    static Dictionary<string, XElement>? skins;
    static Dictionary<string, XElement> All => skins ??= Look.Elements("ui/look/skins.xml").Concat(Look.Elements("ui/look/paintings.xml")).ToDictionary(skin => skin.Name.LocalName);
    public static IEnumerable<string> Names => All.Keys;

    /// <summary>Units of area from which on a picture takes a good part of a frame, or several.</summary>
    const int Great = 150_000;

    /// <summary>Draws the great pictures beside the game, one after another, so that no window waits for its own.</summary>
    public static void DrawAhead()
    {
        if (WindowHost.Current is null) return;
        float density = DrawnTexture.Density;
        DrawnTexture[] due = [.. Names.Select(Sprites.Find).Select(static one => one?.Texture).OfType<DrawnTexture>()
            .Where(static one => one.Width * one.Height >= Great && !one.IsDrawn)];
        Background.Run(() => { foreach (var one in due) one.DrawAhead(density); });
    }

    /// <summary>"cell-lit@purple" is drawn in the light of that colour.</summary>
    internal static Sprite? Draw(string name)
    {
        int mark = name.IndexOf('@');
        if (!All.TryGetValue(mark < 0 ? name : name[..mark], out var skin)) return null;
        var light = mark < 0 ? "paper" : name[(mark + 1)..];
        var size = ValueText.Read<Vector2>(Word(skin, "size") ?? "48");
        var texture = new DrawnTexture(name, (int)size.X, (int)size.Y, canvas =>
        {
            foreach (var shape in skin.Elements()) Shapes.Draw(canvas, shape, size, light);
        });
        return new(name, texture, null, ValueText.Edges(Word(skin, "border") ?? "0"));
    }
}
