using SkiaSharp;

namespace Groundwork;

/// <summary>What one drawable is to the canvas: its triangles, kept until the mesh changes, and its place in pixels.</summary>
sealed class DrawnMesh(Drawable of)
{
    static readonly MeshSheet sheet = new();

    readonly List<MeshPiece> pieces = [];
    SKRect reach;
    SKMatrix matrix;
    Vector2 size, pivot;
    FlatLook? look;
    float alpha = -1;
    int seen = -1, seenEra = -1;
    long placedAt = -2;
    bool loose;

    internal bool MeshStale = true;

    /// <summary>In pixels from the upper left; empty when there is nothing to see.</summary>
    internal SKRect Bounds { get; private set; }
    internal FlatLook Look => look ?? Surface.Default.Flat;

    /// <summary>By the material in effect; none when that fails.</summary>
    internal FlatLook? FindLook()
    {
        try { return (of.Material ?? Surface.Default).Flat; }
        catch (Exception failure) { TreeHooks.Report(failure, of, "Material"); return null; }
    }

    /// <summary>Grows when pixels changed their size or a glyph sheet began anew: everything is looked at again.</summary>
    internal static int Era { get; private set; }
    internal static void BeginEra() => Era++;

    /// <summary>Brings mesh and place up to date; costs next to nothing when nothing changed.</summary>
    internal void Refresh()
    {
        if (seenEra != Era)
        {
            (seenEra, seen) = (Era, -1);
            of.OnScreenDensityChanged();
        }
        // A text that shows nothing yet is never drawn, and only drawing looks at the material.
        if (Look.Filled < 1 && !ReferenceEquals(of.Material?.Flat, look)) MeshStale = true;
        bool moved = seen != of.At.Version;
        if (moved) Measure();
        if (MeshStale) Build();
        else if (!moved && !loose) return;
        Place(moved);
    }

    void Measure()
    {
        if (of.At.Box is not { } box) return;
        var now = box.Size;
        if (now == size && box.Pivot == pivot) return;
        (size, pivot, MeshStale) = (now, box.Pivot, true);
    }

    void Build()
    {
        MeshStale = false;
        sheet.Clear();
        try
        {
            of.BuildMesh(sheet);
            look = FindLook();
            int shown = (int)MathF.Round(sheet.Indexes.Count / 6 * Look.Filled) * 6;
            if (Look.Filled < 1) sheet.Indexes.RemoveRange(shown, sheet.Indexes.Count - shown);
            foreach (var part in of.Owner.Components) if (part is MeshPass { IsActiveAndEnabled: true } pass) pass.Rework(sheet);
        }
        catch (Exception failure) { TreeHooks.Report(failure, of, "BuildMesh"); }
        Drop();
        reach = MeshPiece.Cut(sheet, of, Look.TwoTextures, pieces);
        Dress(Look);
    }

    /// <summary>From the drawable's units to pixels. Things at rest stand on whole pixels, moving ones wherever they are.</summary>
    void Place(bool moved)
    {
        bool moving = moved && placedAt == Clocks.Frame - 1;
        if (moved) placedAt = Clocks.Frame;
        seen = of.At.Version;
        matrix = PixelSpace.Of(of.At.World);
        bool upright = matrix is { SkewX: 0, SkewY: 0 };
        loose = moving && upright && !of.SnapsToGlyphs;
        if (upright && of.SnapsToGlyphs) Settle(); else if (upright && !moving) Straighten();
        Bounds = reach.Width > 0 && reach.Height > 0 ? matrix.MapRect(reach) : SKRect.Empty;
        float pixels = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        foreach (var piece in pieces) piece.FitLevel(pixels);
    }

    void Settle()
    {
        if (MathF.Abs(matrix.ScaleX - ScreenSpace.ScaleFactor) > .001f || MathF.Abs(matrix.ScaleY + ScreenSpace.ScaleFactor) > .001f) return;
        (matrix.TransX, matrix.TransY) = (MathF.Round(matrix.TransX), MathF.Round(matrix.TransY));
    }

    void Straighten()
    {
        (matrix.ScaleX, matrix.TransX) = Straight(matrix.ScaleX, matrix.TransX, -size.X * pivot.X, size.X);
        (matrix.ScaleY, matrix.TransY) = Straight(matrix.ScaleY, matrix.TransY, -size.Y * pivot.Y, size.Y);
    }

    /// <summary>Both ends on whole pixels; neighbours that share an edge go on sharing it.</summary>
    static (float Scale, float Shift) Straight(float scale, float shift, float start, float length)
    {
        float one = scale * start + shift, other = scale * (start + length) + shift, wide = MathF.Abs(other - one);
        if (wide < .5f || wide > 1e6f) return (scale, shift);
        (one, other) = (MathF.Round(one), MathF.Round(other));
        if (one == other) return (scale, MathF.Round(shift));
        float straight = (other - one) / length;
        return (straight, one - straight * start);
    }

    /// <param name="faded">What the groups above leave of it.</param>
    internal void Draw(SKCanvas canvas, float faded, FlatLook now)
    {
        if (!ReferenceEquals(look, now)) Dress(now);
        if (alpha != faded)
        {
            alpha = faded;
            foreach (var piece in pieces) piece.Paint.Color = SKColors.White.WithAlpha(Bytes4.Byte(faded));
        }
        canvas.SetMatrix(in matrix);
        foreach (var piece in pieces) piece.Draw(canvas);
    }

    /// <summary>Puts on the colours of the material; they change without the triangles.</summary>
    void Dress(FlatLook now)
    {
        if (!ReferenceEquals(now, look) && (now.TwoTextures || Look.TwoTextures || now.Filled != Look.Filled)) MeshStale = true;
        look = now;
        foreach (var piece in pieces) (piece.Paint.ColorFilter, piece.Paint.BlendMode) = (now.Filter, now.Blend);
    }

    internal void Drop()
    {
        foreach (var piece in pieces) piece.Dispose();
        pieces.Clear();
        alpha = -1;
    }

    /// <summary>What <see cref="Draw"/> says to the canvas, for those who measure it.</summary>
    internal IEnumerable<(SKMatrix, SKVertices, SKPaint)> Calls()
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        Draw(nowhere, 1, Look);
        return pieces.Select(piece => (matrix, piece.Vertices, piece.Paint));
    }
}
