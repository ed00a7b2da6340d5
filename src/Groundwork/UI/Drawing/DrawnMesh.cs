using SkiaSharp;

namespace Groundwork;

/// <summary>The prepared mesh of a widget: its triangles, which are kept until the mesh changes, and its position in pixels.</summary>
sealed class DrawnMesh(Drawable of)
{
    static readonly MeshBuilder sheet = new();

    readonly List<MeshPiece> pieces = [];
    SKRect reach;
    SKMatrix matrix;
    Vector2 size, pivot;
    UIMaterialProperties? look;
    float alpha = -1;
    int lastVersion = -1, lastEra = -1;
    long placedAt = -2;
    bool isMoving;

    internal bool IsMeshOutdated = true;

    /// <summary>In pixels from the upper left; empty if nothing is visible.</summary>
    internal SKRect Bounds { get; private set; }
    internal UIMaterialProperties Look => look ?? Material.Default.Flat;

    /// <summary>The look of the current material; null if it can't be read.</summary>
    internal UIMaterialProperties? FindLook()
    {
        try { return (of.Material ?? Material.Default).Flat; }
        catch (Exception failure) { TreeHooks.Report(failure, of, "Material"); return null; }
    }

    /// <summary>Increases when the size of a pixel changes or the glyph textures are cleared. All meshes are then updated.</summary>
    internal static int LayoutVersion { get; private set; }
    internal static void InvalidateAll() => LayoutVersion++;

    /// <summary>Updates mesh and position if something has changed.</summary>
    internal void Refresh()
    {
        if (lastEra != LayoutVersion)
        {
            (lastEra, lastVersion) = (LayoutVersion, -1);
            of.OnScreenDensityChanged();
        }
        // Texts that are shown letter by letter may not be drawn yet, so changes of the material must be checked here.
        if (Look.VisibleFraction < 1 && !ReferenceEquals(of.Material?.Flat, look)) IsMeshOutdated = true;
        bool moved = lastVersion != of.At.Version;
        if (moved) UpdateSize();
        if (IsMeshOutdated) BuildPieces();
        else if (!moved && !isMoving) return;
        Place(moved);
    }

    void UpdateSize()
    {
        if (of.At.Box is not { } box) return;
        var now = box.Size;
        if (now == size && box.Pivot == pivot) return;
        (size, pivot, IsMeshOutdated) = (now, box.Pivot, true);
    }

    void BuildPieces()
    {
        IsMeshOutdated = false;
        sheet.Clear();
        try
        {
            of.BuildMesh(sheet);
            look = FindLook();
            int shown = (int)MathF.Round(sheet.Indexes.Count / 6 * Look.VisibleFraction) * 6;
            if (Look.VisibleFraction < 1) sheet.Indexes.RemoveRange(shown, sheet.Indexes.Count - shown);
            foreach (var part in of.Owner.Components) if (part is MeshPass { IsActiveAndEnabled: true } pass) pass.Modify(sheet);
        }
        catch (Exception failure) { TreeHooks.Report(failure, of, "BuildMesh"); }
        Drop();
        reach = MeshPiece.Split(sheet, of, Look.TwoTextures, pieces);
        ApplyMaterial(Look);
    }

    /// <summary>Calculates the transformation to pixels. Widgets that don't move are aligned to whole pixels.</summary>
    void Place(bool moved)
    {
        bool moving = moved && placedAt == Clocks.Frame - 1;
        if (moved) placedAt = Clocks.Frame;
        lastVersion = of.At.Version;
        matrix = PixelSpace.ToPixels(of.At.World);
        bool upright = matrix is { SkewX: 0, SkewY: 0 };
        isMoving = moving && upright && !of.SnapsToGlyphs;
        if (upright && of.SnapsToGlyphs) AlignToPixels(); else if (upright && !moving) AlignEdges();
        Bounds = reach.Width > 0 && reach.Height > 0 ? matrix.MapRect(reach) : SKRect.Empty;
        float pixels = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        foreach (var piece in pieces) piece.FitLevel(pixels);
    }

    void AlignToPixels()
    {
        if (MathF.Abs(matrix.ScaleX - ScreenSpace.ScaleFactor) > .001f || MathF.Abs(matrix.ScaleY + ScreenSpace.ScaleFactor) > .001f) return;
        (matrix.TransX, matrix.TransY) = (MathF.Round(matrix.TransX), MathF.Round(matrix.TransY));
    }

    void AlignEdges()
    {
        (matrix.ScaleX, matrix.TransX) = AlignSpan(matrix.ScaleX, matrix.TransX, -size.X * pivot.X, size.X);
        (matrix.ScaleY, matrix.TransY) = AlignSpan(matrix.ScaleY, matrix.TransY, -size.Y * pivot.Y, size.Y);
    }

    /// <summary>Aligns both edges to whole pixels, so that adjacent widgets still touch each other.</summary>
    static (float Scale, float Shift) AlignSpan(float scale, float shift, float start, float length)
    {
        float one = scale * start + shift, other = scale * (start + length) + shift, wide = MathF.Abs(other - one);
        if (wide < .5f || wide > 1e6f) return (scale, shift);
        (one, other) = (MathF.Round(one), MathF.Round(other));
        if (one == other) return (scale, MathF.Round(shift));
        float straight = (other - one) / length;
        return (straight, one - straight * start);
    }

    /// <param name="faded">Combined opacity of the groups around the widget.</param>
    internal void Draw(SKCanvas canvas, float faded, UIMaterialProperties now)
    {
        if (!ReferenceEquals(look, now)) ApplyMaterial(now);
        if (alpha != faded)
        {
            alpha = faded;
            foreach (var piece in pieces) piece.Paint.Color = SKColors.White.WithAlpha(Bytes4.ToByte(faded));
        }
        canvas.SetMatrix(in matrix);
        foreach (var piece in pieces) piece.Draw(canvas);
    }

    /// <summary>Applies the colours of the material, which can change without rebuilding the mesh.</summary>
    void ApplyMaterial(UIMaterialProperties now)
    {
        if (!ReferenceEquals(now, look) && (now.TwoTextures || Look.TwoTextures || now.VisibleFraction != Look.VisibleFraction))
            IsMeshOutdated = true;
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
    internal IEnumerable<(SKMatrix, SKVertices, SKPaint)> GetDrawCalls()
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        Draw(nowhere, 1, Look);
        return pieces.Select(piece => (matrix, piece.Vertices, piece.Paint));
    }
}
