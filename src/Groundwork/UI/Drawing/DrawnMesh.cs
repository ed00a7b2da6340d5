using SkiaSharp;

namespace Groundwork;

/// <summary>The prepared mesh of a widget: its triangles, which are kept until the mesh changes, and its position in pixels.</summary>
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

    /// <summary>In pixels from the upper left; empty if nothing is visible.</summary>
    internal SKRect Bounds { get; private set; }
    internal FlatLook Look => look ?? Surface.Default.Flat;

    /// <summary>The look of the current material; null if it can't be read.</summary>
    internal FlatLook? FindLook()
    {
        try { return (of.Material ?? Surface.Default).Flat; }
        catch (Exception failure) { TreeHooks.Report(failure, of, "Material"); return null; }
    }

    /// <summary>Increases when the size of a pixel changes or the glyph textures are cleared. All meshes are then updated.</summary>
    internal static int Era { get; private set; }
    internal static void BeginEra() => Era++;

    /// <summary>Updates mesh and position if something has changed.</summary>
    internal void Refresh()
    {
        if (seenEra != Era)
        {
            (seenEra, seen) = (Era, -1);
            of.OnScreenDensityChanged();
        }
        // Texts that are shown letter by letter may not be drawn yet, so changes of the material must be checked here.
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

    /// <summary>Calculates the transformation to pixels. Widgets that don't move are aligned to whole pixels.</summary>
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

    /// <summary>Aligns both edges to whole pixels, so that adjacent widgets still touch each other.</summary>
    static (float Scale, float Shift) Straight(float scale, float shift, float start, float length)
    {
        float one = scale * start + shift, other = scale * (start + length) + shift, wide = MathF.Abs(other - one);
        if (wide < .5f || wide > 1e6f) return (scale, shift);
        (one, other) = (MathF.Round(one), MathF.Round(other));
        if (one == other) return (scale, MathF.Round(shift));
        float straight = (other - one) / length;
        return (straight, one - straight * start);
    }

    /// <param name="faded">Combined opacity of the groups around the widget.</param>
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

    /// <summary>Applies the colours of the material, which can change without rebuilding the mesh.</summary>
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

    /// <summary>The calls that <see cref="Draw"/> makes, for performance measurements.</summary>
    internal IEnumerable<(SKMatrix, SKVertices, SKPaint)> Calls()
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        Draw(nowhere, 1, Look);
        return pieces.Select(piece => (matrix, piece.Vertices, piece.Paint));
    }
}
