using System.Xml.Linq;
using SkiaSharp;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>Draws the shapes that skins consist of. Lengths are in interface units, and y points down.</summary>
static class Shapes
{
    internal static SKColor ToSkColor(Tint tint) => new(Bytes4.ToByte(tint.R), Bytes4.ToByte(tint.G), Bytes4.ToByte(tint.B), Bytes4.ToByte(tint.A));

    /// <summary>
    /// Shapes: "box" (inset, radius), or "path" (SVG data in d, in a square of 24 units or the size in field="..."). Overlapping parts of a path
    /// are holes, unless whole="true". paint="a, b" is a vertical gradient; way="across", "slant" or "round" changes its direction. line="2"
    /// draws only the outline. blur and drop turn the shape into a shadow. hold is the length at both ends without a gradient.
    /// </summary>
    internal static void Draw(SKCanvas canvas, XElement shape, Vector2 size, string light)
    {
        string GetAttribute(string name, string defaultValue) => ReadAttribute(shape, name) ?? defaultValue;
        var inset = ValueText.ReadEdges(GetAttribute("inset", "0"));
        var at = new SKRect(inset.X, inset.W, size.X - inset.Z, size.Y - inset.Y);
        float line = ValueText.Number(GetAttribute("line", "0")), blur = ValueText.Number(GetAttribute("blur", "0")),
            drop = ValueText.Number(GetAttribute("drop", "0"));
        using var paint = new SKPaint
        {
            IsAntialias = true, StrokeWidth = line, Style = line > 0 ? SKPaintStyle.Stroke
            : SKPaintStyle.Fill, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        using var filter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        paint.MaskFilter = filter;
        bool isPath = shape.Name.LocalName == "path";
        var field = ValueText.Read<Vector2>(GetAttribute("field", "24"));
        using var shader = CreateShader(paint, GetAttribute("paint", "ink").Replace("light", light), GetAttribute("way", "down"), isPath
            ? new(0, 0, field.X, field.Y) : at, ValueText.Number(GetAttribute("hold", "0")));
        canvas.Save();
        canvas.Translate(0, drop);
        if (isPath) DrawPath(canvas, GetAttribute("d", ""), GetAttribute("whole", "") == "true" ? SKPathFillType.Winding
            : SKPathFillType.EvenOdd, field, at, paint);
        else
        {
            // The outline is drawn inside the shape, because the part outside would be cut off at the image's border.
            at.Inflate(-line / 2, -line / 2);
            float radius = Math.Min(ValueText.Number(GetAttribute("radius", "0")), Math.Min(at.Width, at.Height) / 2);
            canvas.DrawRoundRect(at, radius, radius, paint);
        }
        canvas.Restore();
    }

    static void DrawPath(SKCanvas canvas, string d, SKPathFillType filled, Vector2 field, SKRect at, SKPaint paint)
    {
        using var path = SKPath.ParseSvgPathData(d);
        path.FillType = filled;
        canvas.Translate(at.Left, at.Top);
        canvas.Scale(at.Width / field.X, at.Height / field.Y);
        paint.StrokeWidth *= field.X / at.Width;
        canvas.DrawPath(path, paint);
    }

    static SKShader? CreateShader(SKPaint paint, string colours, string way, SKRect at, float hold)
    {
        var inks = Array.ConvertAll(colours.Split(',', StringSplitOptions.TrimEntries), colour => ToSkColor(Theme.Colour(colour)));
        if (inks.Length == 1) { paint.Color = inks[0]; return null; }
        var shader = way switch
        {
            "round" => SKShader.CreateRadialGradient(new(at.MidX, at.MidY), at.Width * .7f, inks, SKShaderTileMode.Clamp),
            "across" => SKShader.CreateLinearGradient(new(at.Left, 0), new(at.Right, 0), inks, SKShaderTileMode.Clamp),
            "slant" => SKShader.CreateLinearGradient(new(at.Left, at.Top), new(at.Right, at.Bottom), inks, SKShaderTileMode.Clamp),
            _ => SKShader.CreateLinearGradient(new(0, at.Top + hold), new(0, at.Bottom - hold), inks, SKShaderTileMode.Clamp),
        };
        paint.Color = SKColors.White;
        paint.Shader = shader;
        return shader;
    }
}
