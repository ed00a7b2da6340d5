using SkiaSharp;

namespace Groundwork;

/// <summary>What one drawable is to the canvas: its triangles, kept until the mesh changes, and its place in pixels.</summary>
sealed class DrawnMesh(Drawable of)
{
    /// <summary>Triangles that lie on one texture.</summary>
    struct Piece { internal SKVertices Vertices; internal SKPaint Paint; internal Texture? Texture; internal SKShader? Shader; internal float Dense; internal int Level; }

    static readonly MeshSheet sheet = new();
    static int era;

    Piece[] pieces = [];
    SKRect reach, bounds;
    SKMatrix matrix;
    Vector2 size, pivot;
    FlatLook? look;
    float alpha = -1;
    int seen = -1, seenEra = -1;
    long placedAt = -2;
    bool loose;

    internal bool MeshStale = true;

    /// <summary>In pixels from the upper left; empty when there is nothing to see.</summary>
    internal SKRect Bounds => bounds;
    internal FlatLook Look => look ?? Surface.Default.Flat;

    /// <summary>Pixels changed their size or the glyph sheets their content: everything is looked at again.</summary>
    internal static int Era => era;
    internal static void BeginEra() => era++;

    /// <summary>Brings mesh and place up to date; costs next to nothing when nothing changed.</summary>
    internal void Refresh()
    {
        if (seenEra != era) { seenEra = era; seen = -1; of.OnNewEra(); }
        bool moved = seen != of.At.Version;
        if (moved) Measure();
        if (MeshStale) { Build(); moved = true; }
        if (moved || loose) Place();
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
            foreach (var part in of.Owner.Components) if (part is MeshPass { Runs: true } pass) pass.Rework(sheet);
        }
        catch (Exception failure) { TreeHooks.Report(failure, of, "BuildMesh"); }
        Drop();
        look = of.Material?.Flat;
        Cut();
    }

    /// <summary>Sorts the triangles into pieces of one texture each, in their order.</summary>
    void Cut()
    {
        var indexes = sheet.Indexes;
        reach = SKRect.Empty;
        if (indexes.Count < 3) return;
        int begin = 0;
        var key = KeyOf(sheet.Vertices[indexes[0]]);
        for (int i = 3; i + 2 < indexes.Count; i += 3)
        {
            var next = KeyOf(sheet.Vertices[indexes[i]]);
            if (next == key && i - begin < 60000) continue;
            Add(begin, i, key);
            (begin, key) = (i, next);
        }
        Add(begin, indexes.Count - indexes.Count % 3, key);
    }

    int KeyOf(in UiVertex vertex) => Look.TwoTextures && vertex.Normal.X == 1 ? -1 : vertex.Page;

    void Add(int begin, int end, int page)
    {
        var texture = page < 0 ? of.SecondTexture : of.PageTexture(page);
        bool whole = begin == 0 && end == sheet.Indexes.Count && sheet.Count <= ushort.MaxValue;
        int count = whole ? sheet.Count : end - begin;
        var places = new SKPoint[count];
        var uvs = texture is null ? null : new SKPoint[count];
        var colours = new SKColor[count];
        var indexes = new ushort[end - begin];
        for (int i = 0; i < indexes.Length; i++) indexes[i] = (ushort)(whole ? sheet.Indexes[i] : i);
        for (int i = 0; i < count; i++)
        {
            var vertex = sheet.Vertices[whole ? i : sheet.Indexes[begin + i]];
            places[i] = new(vertex.Position.X, vertex.Position.Y);
            if (uvs is not null) uvs[i] = new(vertex.Uv0.X, vertex.Uv0.Y);
            colours[i] = Ink(vertex.Colour * of.Shade);
        }
        // Fields that only take hits have no colour at all.
        if (Array.TrueForAll(colours, static one => one.Alpha == 0)) return;
        foreach (int index in indexes) Reach(places[index]);
        Array.Resize(ref pieces, pieces.Length + 1);
        pieces[^1] = new()
        {
            // White leaves a texture as it is, and without colours the canvas has less to do.
            Vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, places, uvs, uvs is not null && Array.TrueForAll(colours, static one => one == SKColors.White) ? null : colours, indexes),
            // A small picture of a faint gradient, stretched over a window, would show its steps.
            Paint = new() { ColorFilter = Look.Filter, BlendMode = Look.Blend, IsDither = texture is { IsSmooth: true } },
            Texture = texture,
            Dense = uvs is null ? 0 : Area(uvs, indexes) / MathF.Max(Area(places, indexes), 1e-6f),
        };
        alpha = -1;
    }

    static float Area(SKPoint[] points, ushort[] indexes)
    {
        float twice = 0;
        for (int i = 0; i + 2 < indexes.Length; i += 3)
        {
            var (a, b, c) = (points[indexes[i]], points[indexes[i + 1]], points[indexes[i + 2]]);
            twice += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y));
        }
        return twice / 2;
    }

    void Reach(SKPoint point) => reach = reach == SKRect.Empty ? new(point.X, point.Y, point.X, point.Y) :
        new(MathF.Min(reach.Left, point.X), MathF.Min(reach.Top, point.Y), MathF.Max(reach.Right, point.X), MathF.Max(reach.Bottom, point.Y));

    static SKColor Ink(Tint tint) => new(Byte(tint.R), Byte(tint.G), Byte(tint.B), Byte(tint.A));
    static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + .5f);

    /// <summary>From the drawable's units to pixels. Things at rest stand on whole pixels, moving ones wherever they are.</summary>
    void Place()
    {
        bool moving = seen != of.At.Version && placedAt == Clocks.Frame - 1;
        if (seen != of.At.Version) placedAt = Clocks.Frame;
        seen = of.At.Version;
        matrix = PixelSpace.Of(of.At.World);
        bool upright = matrix is { SkewX: 0, SkewY: 0 };
        loose = moving && upright && !of.AlignsItself;
        if (upright && of.AlignsItself) Settle(); else if (upright && !moving) Straighten();
        bounds = reach.Width > 0 && reach.Height > 0 ? matrix.MapRect(reach) : SKRect.Empty;
        float pixels = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        for (int i = 0; i < pieces.Length; i++) pieces[i].Level = pieces[i].Texture?.LevelFor(pieces[i].Dense / MathF.Max(pixels, 1e-6f)) ?? 0;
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

    internal void Draw(SKCanvas canvas, float faded, FlatLook now)
    {
        if (!ReferenceEquals(look, now)) Dress(now);
        canvas.SetMatrix(in matrix);
        bool tinted = alpha != faded;
        alpha = faded;
        for (int i = 0; i < pieces.Length; i++)
        {
            ref var piece = ref pieces[i];
            if (tinted) piece.Paint.Color = SKColors.White.WithAlpha(Byte(faded));
            if (piece.Texture?.Shade(piece.Level) is var shader && !ReferenceEquals(shader, piece.Shader)) piece.Paint.Shader = piece.Shader = shader;
            canvas.DrawVertices(piece.Vertices, SKBlendMode.Modulate, piece.Paint);
        }
    }

    /// <summary>What <see cref="Draw"/> says to the canvas, for those who measure it.</summary>
    internal IEnumerable<(SKMatrix, SKVertices, SKPaint)> Calls()
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        Draw(nowhere, 1, Look);
        return pieces.Select(piece => (matrix, piece.Vertices, piece.Paint));
    }

    /// <summary>Values of the material changed, not the triangles.</summary>
    void Dress(FlatLook now)
    {
        if (now.TwoTextures || Look.TwoTextures) MeshStale = true;
        look = now;
        foreach (var piece in pieces) (piece.Paint.ColorFilter, piece.Paint.BlendMode) = (now.Filter, now.Blend);
    }

    internal void Drop()
    {
        foreach (var piece in pieces) { piece.Vertices.Dispose(); piece.Paint.Dispose(); }
        pieces = [];
    }
}
