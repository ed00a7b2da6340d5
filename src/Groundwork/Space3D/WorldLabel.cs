using SkiaSharp;

namespace Groundwork;

/// <summary>A short text in the world. It always faces the camera and gets smaller with the distance.</summary>
public class WorldLabel : Component
{
    static readonly List<WorldLabel> shown = [];

    public string Text = "";
    public Tint Colour = Tint.Parse("#F6E2B0");
    /// <summary>Height of the letters in the world.</summary>
    public float Height = .28f;
    /// <summary>The text isn't drawn beyond this distance.</summary>
    public float Farthest = 45;

    protected internal override void OnEnabled() => shown.Add(this);
    protected internal override void OnDisabled() => shown.Remove(this);

    internal static void DrawAll(SKCanvas canvas)
    {
        if (shown.Count == 0 || Camera.Main is not { } camera) return;
        using var font = new SKFont(FontFaces.Main);
        using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        using var fill = new SKPaint { IsAntialias = true };
        float unit = ScreenSpace.Height / (2 * MathF.Tan(camera.FieldOfView * MathF.PI / 360));
        foreach (var label in shown)
        {
            if ((camera.Mask & RenderLayers.Mask(label.Owner.Layer)) == 0) continue;
            var at = camera.ToScreen(label.At.Position);
            if (at.Z < camera.Near || at.Z > label.Farthest) continue;
            font.Size = label.Height * label.At.WorldScale.Y * unit / at.Z;
            if (font.Size < 3) continue;
            float clear = Math.Clamp((label.Farthest - at.Z) / (label.Farthest * .2f), 0, 1);
            edge.StrokeWidth = font.Size * .18f;
            edge.ColorF = new SKColorF(.04f, .08f, .10f, .75f * clear * label.Colour.A);
            fill.ColorF = new SKColorF(label.Colour.R, label.Colour.G, label.Colour.B, label.Colour.A * clear);
            canvas.DrawText(label.Text, at.X, ScreenSpace.Height - at.Y, SKTextAlign.Center, font, edge);
            canvas.DrawText(label.Text, at.X, ScreenSpace.Height - at.Y, SKTextAlign.Center, font, fill);
        }
    }
}
