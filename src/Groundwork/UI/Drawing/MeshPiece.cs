using SkiaSharp;

namespace Groundwork;

/// <summary>The triangles of a widget that use the same texture.</summary>
sealed class MeshPiece : IDisposable
{
    /// <summary>Vertex indexes have 16 bits.</summary>
    const int MaxVertices = 60000;

    readonly SKVertices vertices;
    readonly Texture? texture;
    /// <summary>Fraction of the texture's area that is drawn on one square unit.</summary>
    readonly float density;
    SKShader? shader;
    int level;

    internal SKPaint Paint { get; }
    internal SKVertices Vertices => vertices;

    MeshPiece(SKVertices vertices, Texture? texture, float density)
    {
        (this.vertices, this.texture, this.density) = (vertices, texture, density);
        // Dithering, because a stretched gradient would show visible steps.
        Paint = new() { IsDither = texture is { IsSmooth: true } };
    }

    /// <summary>Divides the triangles into pieces without changing their order. Returns their bounding rectangle.</summary>
    internal static SKRect Split(MeshBuilder mesh, Drawable widget, bool twoTextures, List<MeshPiece> into)
    {
        // Not an empty rectangle, because that would include the point (0, 0).
        var bounds = new SKRect(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        int begin = 0, end = mesh.Indexes.Count - mesh.Indexes.Count % 3;
        for (int i = 0; i < end; i += 3)
            if (i + 3 == end || GetPage(i + 3) != GetPage(begin) || i + 3 - begin >= MaxVertices)
            {
                int page = GetPage(begin);
                Add(mesh, begin, i + 3, page < 0 ? widget.SecondTexture : widget.GetPageTexture(page), widget.StateTint, into, ref bounds);
                begin = i + 3;
            }
        return bounds;

        int GetPage(int index) => mesh.Vertices[mesh.Indexes[index]] is var vertex && twoTextures && vertex.Normal.X == 1 ? -1 : vertex.Page;
    }

    static void Add(MeshBuilder mesh, int begin, int end, Texture? texture, Tint shade, List<MeshPiece> into, ref SKRect bounds)
    {
        // A small mesh with one texture keeps its shared vertices. Otherwise each triangle gets its own three.
        bool sharesVertices = begin == 0 && end >= mesh.Indexes.Count - 2 && mesh.Count <= MaxVertices;
        int count = sharesVertices ? mesh.Count : end - begin;
        var (positions, uvs, colours, indexes) = (new SKPoint[count], new SKPoint[count], new SKColor[count], new ushort[end - begin]);
        for (int i = 0; i < indexes.Length; i++) indexes[i] = (ushort)(sharesVertices ? mesh.Indexes[i] : i);
        bool isVisible = false, white = texture is not null;
        for (int i = 0; i < count; i++)
        {
            var vertex = mesh.Vertices[sharesVertices ? i : mesh.Indexes[begin + i]];
            positions[i] = new(vertex.Position.X, vertex.Position.Y);
            uvs[i] = new(vertex.Uv0.X, vertex.Uv0.Y);
            colours[i] = Shapes.ToSkColor(vertex.Colour * shade);
            isVisible |= colours[i].Alpha > 0;
            white &= colours[i] == SKColors.White;
        }
        // Invisible widgets that only catch clicks have no colour.
        if (!isVisible) return;
        foreach (int index in indexes) Include(ref bounds, positions[index]);
        // With white vertices no colours are needed, which is faster.
        var made = SKVertices.CreateCopy(SKVertexMode.Triangles, positions, texture is null ? null : uvs, white ? null : colours, indexes);
        into.Add(new(made, texture, GetArea(uvs, indexes) / MathF.Max(GetArea(positions, indexes), 1e-6f)));
    }

    static void Include(ref SKRect bounds, SKPoint to) =>
        bounds = new(MathF.Min(bounds.Left, to.X), MathF.Min(bounds.Top, to.Y), MathF.Max(bounds.Right, to.X), MathF.Max(bounds.Bottom, to.Y));

    static float GetArea(SKPoint[] points, ushort[] indexes)
    {
        float twice = 0;
        for (int i = 0; i < indexes.Length; i += 3)
        {
            var (a, b, c) = (points[indexes[i]], points[indexes[i + 1]], points[indexes[i + 2]]);
            twice += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y));
        }
        return twice / 2;
    }

    /// <param name="pixels">Pixels per square unit. Small images are drawn from a smaller version of the texture.</param>
    internal void FitLevel(float pixels) => level = texture?.GetMipLevel(density / MathF.Max(pixels, 1e-6f)) ?? 0;

    internal void Draw(SKCanvas canvas)
    {
        if (texture is { IsDestroyed: true }) return;
        // Screenshots and 3D views change the image of the same texture.
        if (texture is not null && texture.GetShader(level) is var now && !ReferenceEquals(now, shader)) Paint.Shader = shader = now;
        canvas.DrawVertices(vertices, SKBlendMode.Modulate, Paint);
    }

    public void Dispose()
    {
        vertices.Dispose();
        Paint.Dispose();
    }
}
