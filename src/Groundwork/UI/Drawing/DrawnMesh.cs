using SkiaSharp;

namespace Groundwork;

/// <summary>The prepared mesh of a widget: its triangles, which are kept until the mesh changes, and its position in pixels.</summary>
sealed class DrawnMesh(Drawable widget)
{
    static readonly MeshBuilder builder = new();

    readonly List<MeshPiece> pieces = [];
    SKRect localBounds;
    SKMatrix matrix;
    Vector2 size, pivot;
    UIMaterialProperties? properties;
    float alpha = -1;
    int lastVersion = -1, lastLayoutVersion = -1;
    long lastMovedFrame = -2;
    bool isMoving;

    internal bool IsMeshOutdated = true;
    /// <summary>The last frame in which the widget was among those to draw, even if it is transparent.</summary>
    internal long LastDrawnFrame { get; private set; } = -2;

    /// <summary>In pixels from the upper left; empty if nothing is visible.</summary>
    internal SKRect Bounds { get; private set; }
    internal UIMaterialProperties Properties => properties ?? Material.Default.UIProperties;

    /// <summary>The look of the current material; null if it can't be read.</summary>
    internal UIMaterialProperties? FindProperties()
    {
        try { return (widget.Material ?? Material.Default).UIProperties; }
        catch (Exception failure) { TreeHooks.Report(failure, widget, "Material"); return null; }
    }

    /// <summary>Increases when the size of a pixel changes or the glyph textures are cleared. All meshes are then updated.</summary>
    internal static int LayoutVersion { get; private set; }
    internal static void InvalidateAll() => LayoutVersion++;

    /// <summary>Updates mesh and position if something has changed.</summary>
    internal void Refresh()
    {
        LastDrawnFrame = Clocks.Frame;
        if (lastLayoutVersion != LayoutVersion)
        {
            (lastLayoutVersion, lastVersion) = (LayoutVersion, -1);
            widget.OnScreenDensityChanged();
        }
        // Texts that are shown letter by letter may not be drawn yet, so changes of the material must be checked here.
        if (Properties.VisibleFraction < 1 && !ReferenceEquals(widget.Material?.UIProperties, properties)) IsMeshOutdated = true;
        bool moved = lastVersion != widget.At.Version;
        if (moved) UpdateSize();
        if (IsMeshOutdated) BuildPieces();
        else if (!moved && !isMoving) return;
        UpdateMatrix(moved);
    }

    void UpdateSize()
    {
        if (widget.At.Rect is not { } box) return;
        var now = box.Size;
        if (now == size && box.Pivot == pivot) return;
        (size, pivot, IsMeshOutdated) = (now, box.Pivot, true);
    }

    void BuildPieces()
    {
        IsMeshOutdated = false;
        builder.Clear();
        try
        {
            widget.BuildMesh(builder);
            properties = FindProperties();
            int shown = (int)MathF.Round(builder.Indexes.Count / 6 * Properties.VisibleFraction) * 6;
            if (Properties.VisibleFraction < 1) builder.Indexes.RemoveRange(shown, builder.Indexes.Count - shown);
            foreach (var component in widget.Owner.Components) if (component is MeshPass { IsActiveAndEnabled: true } pass) pass.Modify(builder);
        }
        catch (Exception failure) { TreeHooks.Report(failure, widget, "BuildMesh"); }
        ReleasePieces();
        localBounds = MeshPiece.Split(builder, widget, Properties.TwoTextures, pieces);
        ApplyMaterial(Properties);
    }

    /// <summary>Calculates the transformation to pixels. Widgets that don't move are aligned to whole pixels.</summary>
    void UpdateMatrix(bool moved)
    {
        bool moving = moved && lastMovedFrame == Clocks.Frame - 1;
        if (moved) lastMovedFrame = Clocks.Frame;
        lastVersion = widget.At.Version;
        matrix = PixelSpace.ToPixels(widget.At.World);
        bool upright = matrix is { SkewX: 0, SkewY: 0 };
        isMoving = moving && upright && !widget.SnapsToGlyphs;
        if (upright && widget.SnapsToGlyphs) AlignToPixels(); else if (upright && !moving) AlignEdges();
        Bounds = localBounds.Width > 0 && localBounds.Height > 0 ? matrix.MapRect(localBounds) : SKRect.Empty;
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

    /// <param name="groupAlpha">Combined opacity of the groups around the widget.</param>
    internal void Draw(SKCanvas canvas, float groupAlpha, UIMaterialProperties next)
    {
        if (!ReferenceEquals(properties, next)) ApplyMaterial(next);
        if (alpha != groupAlpha)
        {
            alpha = groupAlpha;
            foreach (var piece in pieces) piece.Paint.Color = SKColors.White.WithAlpha(Bytes4.ToByte(groupAlpha));
        }
        canvas.SetMatrix(in matrix);
        foreach (var piece in pieces) piece.Draw(canvas);
    }

    /// <summary>Applies the colours of the material, which can change without rebuilding the mesh.</summary>
    void ApplyMaterial(UIMaterialProperties next)
    {
        if (!ReferenceEquals(next, properties) && (next.TwoTextures || Properties.TwoTextures || next.VisibleFraction != Properties.VisibleFraction))
            IsMeshOutdated = true;
        properties = next;
        foreach (var piece in pieces) (piece.Paint.ColorFilter, piece.Paint.BlendMode) = (next.Filter, next.Blend);
    }

    internal void ReleasePieces()
    {
        foreach (var piece in pieces) piece.Dispose();
        pieces.Clear();
        alpha = -1;
    }

    /// <summary>The calls that <see cref="Draw"/> makes, for performance measurements.</summary>
    internal IEnumerable<(SKMatrix, SKVertices, SKPaint)> GetDrawCalls()
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        Draw(nowhere, 1, Properties);
        return pieces.Select(piece => (matrix, piece.Vertices, piece.Paint));
    }
}
