using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the map of a scene from above, with north at the top. It is drawn from the scene itself, so it always matches.</summary>
public static class LandMap
{
    const int Side = 1024;
    static readonly Dictionary<string, Texture> drawn = [];
    /// <summary>The callers that wait for a map while it is being drawn, by scene.</summary>
    static readonly Dictionary<string, Action<Texture?>> waiting = [];

    /// <param name="area">The part of the scene that is shown, in x and z.</param>
    /// <param name="onReady">
    /// Called with the map, at once if the scene was drawn before, or with null if the scene has no ground or can't be drawn. Never called without
    /// a window.
    /// </param>
    /// <returns>True if the map has to be drawn first, which takes some seconds.</returns>
    public static bool Request(string scene, Extent area, Action<Texture?> onReady)
    {
        if (drawn.TryGetValue(scene, out var known) && known.IfAlive() is { } map) { onReady(map); return false; }
        if (WindowHost.Current is null || SceneStore.Find(scene) is not { } file) return false;
        if (waiting.TryGetValue(scene, out var others))
        {
            waiting[scene] = others + onReady;
            return true;
        }
        if (SceneStore.Begin(file) is not { } asset)
        {
            onReady(null);
            return false;
        }
        waiting[scene] = onReady;
        SKImage? picture = null;
        Background.Run(() =>
        {
            asset.BuildLand();
            if (asset.BuiltLand is not { } land) return;
            picture = Paint(land, area);
            land.Picture?.ReleaseImage();
        }, () => MainThread.Post(() => Finish(scene, picture)));
        return true;
    }

    static void Finish(string scene, SKImage? picture)
    {
        waiting.Remove(scene, out var onReady);
        Texture? map = picture is null ? null : drawn[scene] = new($"map of {scene}", picture);
        Signals.RaiseEach(onReady, map);
    }

    static SKImage Paint(LandBuilder land, Extent area)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, (int)(Side * area.Height / area.Width), SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        float scale = Side / area.Width;
        canvas.Translate(0, area.Height * scale);
        canvas.Scale(scale, -scale);
        canvas.Translate(-area.X, -area.Y);
        if (land.Picture?.Image is { } ground)
        {
            var whole = land.Ground.Extent;
            canvas.DrawImage(ground, new SKRect(whole.X, whole.Y, whole.Right, whole.Top),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        DrawWater(canvas, land.Ground);
        // White, because the paint's colour is multiplied with those of the triangles.
        using var paint = new SKPaint { Color = SKColors.White };
        foreach (var model in land.PlacedModels.OrderBy(static one => one.Transform.M42)) Draw(canvas, model, paint);
        return surface.Snapshot();
    }

    static void DrawWater(SKCanvas canvas, SceneGround ground)
    {
        if (ground.Water is not { } level) return;
        using var paint = new SKPaint { Color = new SKColor(58, 128, 140, 200) };
        float cell = ground.Cell / 4;
        var whole = ground.Extent;
        for (float z = whole.Y; z < whole.Top; z += cell)
            for (float x = whole.X; x < whole.Right; x += cell)
                if (ground.GetHeight(x, z) < level) canvas.DrawRect(x, z, cell * 1.1f, cell * 1.1f, paint);
    }

    /// <summary>Draws a model's triangles from the lowest to the highest, lit from above.</summary>
    static void Draw(SKCanvas canvas, PlacedModel model, SKPaint paint)
    {
        var (mesh, palette) = (model.Model.Mesh, model.Model.Palette);
        var order = Enumerable.Range(0, mesh.Indexes.Length / 3).OrderBy(face => mesh.Vertices[mesh.Indexes[face * 3]].Position.Y).ToArray();
        var (points, colours) = (new SKPoint[order.Length * 3], new SKColor[order.Length * 3]);
        for (int i = 0; i < points.Length; i++)
        {
            var vertex = mesh.Vertices[mesh.Indexes[order[i / 3] * 3 + i % 3]];
            var at = Vector3.Transform(vertex.Position, model.Transform);
            var ink = palette[vertex.Bones.D].Colour * model.Tint;
            float light = .72f + .4f * MathF.Max(0, vertex.Normal.Y);
            points[i] = new(at.X, at.Z);
            colours[i] = new(Byte(vertex.Colour.A, ink.R), Byte(vertex.Colour.B, ink.G), Byte(vertex.Colour.C, ink.B));

            byte Byte(byte value, float share) => Bytes4.ToByte(value / 255f * share * light);
        }
        canvas.DrawVertices(SKVertexMode.Triangles, points, null, colours, paint);
    }
}
