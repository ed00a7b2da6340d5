using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>Builds the static parts of a scene: terrain, plants, buildings, water, and distant mountains.</summary>
sealed class LandBuilder
{
    const float RegionSize = 32, SmallRegionSize = 12, MaxSmallRadius = .55f, SmallVisibleDistance = 34;
    readonly XElement land;
    readonly LandShape shape;
    readonly SceneGround ground;
    readonly List<PlacedModel> placedModels = [];
    readonly List<ModelCollider> colliders = [];
    readonly List<Vector3> floors = [];
    readonly Dictionary<(bool Small, int, int), (List<SolidVertex> Vertices, List<uint> Indexes)> regions = [];
    readonly List<(Vector2 At, float Radius)> occupiedAreas = [], glades = [];

    internal SceneGround Ground => ground;
    internal IReadOnlyList<PlacedModel> PlacedModels => placedModels;
    internal Texture? Picture { get; }
    internal List<(SolidMesh Mesh, Texture? Texture, SceneryKind Kind, float Farthest)> Meshes { get; } = [];
    internal List<(Vector3 At, ModelLight Light)> Lights { get; } = [];

    internal LandBuilder(XElement land, SceneLighting lighting)
    {
        this.land = land;
        shape = new(land);
        ground = new(shape.Middle, Number(land, "size", 120), Number(land, "cell", 1.25f), shape.GetHeight);
        float edge = Number(land, "edge", 0);
        ground.WalkableArea = new(ground.Extent.X + edge, ground.Extent.Y + edge, ground.Extent.Width - edge * 2, ground.Extent.Height - edge * 2);
        if (land.Element("water") is { } wet) ground.Water = Number(wet, "level", -.4f);
        foreach (var element in land.Elements("place")) PlaceModel(element);
        foreach (var element in land.Elements("along")) PlaceAlong(element);
        foreach (var element in land.Elements("glade"))
            glades.Add((ValueText.Read<Vector2>(ReadAttribute(element, "at")!), Number(element, "radius", 8)));
        occupiedAreas.AddRange(glades);
        foreach (var element in land.Elements("scatter")) Scatter(element);
        (ground.Colliders, ground.Floors) = (colliders, floors);
        // Without a window only the data for walking and collisions are needed, which are complete here.
        if (WindowHost.Current is null) return;
        // Painting the ground takes longest, so it runs on another thread while the meshes are built.
        var shading = placedModels.Where(one => one.Model.Mesh.Radius > .35f).ToList();
        var picture = Task.Run(() => new LandPainter(land, shape, ground, lighting.Sun).GetTexture(shading));
        foreach (var one in placedModels) MergeIntoRegion(one);
        foreach (var ((small, x, z), (vertices, indexes)) in regions)
            Meshes.Add((new($"scenery {x} {z}", ([.. vertices], [.. indexes])), null, SceneryKind.Solid, small ? SmallVisibleDistance
                : float.MaxValue));
        var pieces = CreateTerrainMeshes().ToList();
        Picture = picture.GetAwaiter().GetResult();
        foreach (var piece in pieces) Meshes.Add((piece, Picture, SceneryKind.Solid, float.MaxValue));
        if (ground.Water is not null) AddWater(land.Element("water")!);
        foreach (var element in land.Elements("mountains")) AddMountains(element, lighting);
    }

    /// <summary>Adds a single model. If the model doesn't exist, that is logged and it is left out.</summary>
    void PlaceModel(XElement element)
    {
        var at = ValueText.Read<Vector2>(ReadAttribute(element, "at") ?? "0 0");
        float size = Number(element, "size", 1);
        if (ModelAsset.Find(ReadAttribute(element, "model") ?? "") is not { } model) return;
        AddModel(model, at, Number(element, "turn", 0), size, Number(element, "up", 0), Tint.White);
        occupiedAreas.Add((at, MathF.Max(Number(element, "level", 0), model.Mesh.Radius * size * .8f)));
    }

    /// <summary>Places copies of a model along a line, such as lanterns or fence posts.</summary>
    void PlaceAlong(XElement element)
    {
        if (ModelAsset.Find(ReadAttribute(element, "model") ?? "") is not { } model) return;
        float interval = Number(element, "every", 6), sideOffset = Number(element, "side", 0), turn = Number(element, "turn", 0);
        int sign = 1;
        foreach (var (at, along) in new LandLine(ReadAttribute(element, "line") ?? "0 0").GetPositions(interval))
        {
            var position = at + new Vector2(-along.Y, along.X) * sideOffset * sign;
            AddModel(model, position, MathF.Atan2(along.X, along.Y) * 180 / MathF.PI + turn, Number(element, "size", 1), Number(element, "up", 0),
                Tint.White);
            occupiedAreas.Add((position, .6f));
            if (ReadAttribute(element, "swap") is "true") sign = -sign;
        }
    }

    void Scatter(XElement element)
    {
        var models = ValueText.SplitWords(ReadAttribute(element, "model") ?? "").Select(ModelAsset.Find).OfType<ModelAsset>().ToArray();
        if (models.Length == 0) return;
        var size = ReadAttribute(element, "size") is { } text ? ValueText.Numbers(text, 2) : [.85f, 1.25f];
        var around = ReadAttribute(element, "around") is { } area ? ValueText.Numbers(area, 3)
            : [shape.Middle.X, shape.Middle.Y, ground.Extent.Width * .48f];
        float clear = Number(element, "clear", 1.4f), clump = Number(element, "clump", 0), steep = Number(element, "steep", .3f);
        float apart = Number(element, "apart", 1.2f), inner = Number(element, "inner", 0);
        bool wet = ReadAttribute(element, "wet") is "true";
        int seed = (int)Number(element, "seed", placedModels.Count + 1), count = (int)Number(element, "count", 20);
        var chance = new Random(seed);
        float sink = Number(element, "sink", .06f), vary = Number(element, "vary", .12f);
        for (int tries = 0; count > 0 && tries < 4000 + count * 30; tries++)
        {
            float angle = chance.NextSingle() * MathF.Tau, far = inner + (around[2] - inner) * MathF.Sqrt(chance.NextSingle());
            var at = new Vector2(around[0] + MathF.Cos(angle) * far, around[1] + MathF.Sin(angle) * far);
            if (clump > 0 && Noise.GetLayered(at.X / 11, at.Y / 11, seed) < clump * .5f - .1f) continue;
            if (wet ? !IsAtShore(at) : shape.GetFreeDistance(at) < clear) continue;
            if ( ground.GetNormal(at.X, at.Y).Y < 1 - steep || float.IsNaN(ground.GetHeight(at.X, at.Y))) continue;
            if (apart > 0 && occupiedAreas.Exists(other => Vector2.DistanceSquared(other.At, at) < (other.Radius + apart) * (other.Radius + apart)))
                continue;
            float light = 1 - vary * chance.NextSingle(), warm = (chance.NextSingle() - .5f) * vary;
            float scale = float.Lerp(size[0], size[1], chance.NextSingle());
            var model = models[chance.Next(models.Length)];
            if (HidesPath(at, (model.Mesh.Centre.Y + model.Mesh.Radius) * scale)) continue;
            AddModel(model, at, chance.NextSingle() * 360, scale, -sink, new(light + warm, light, light - warm));
            if (apart > 0) occupiedAreas.Add((at, apart * .5f));
            count--;
        }
    }

    /// <summary>
    /// True if an object of this height would hide a path or clearing from the players. The camera looks north-west and slightly down.
    /// </summary>
    bool HidesPath(Vector2 at, float height)
    {
        const float body = 1.2f, slope = .42f, farthest = 13, step = 1.2f;
        var ahead = new Vector2(-.7071f, .7071f);
        float reach = MathF.Min(farthest, (height - body) / slope);
        for (float distance = step; distance < reach; distance += step)
        {
            var seen = at + ahead * distance;
            if (shape.GetFreeDistance(seen) < .5f
                || glades.Exists(glade => Vector2.DistanceSquared(glade.At, seen) < glade.Radius * glade.Radius * .6f))
                return true;
        }
        return false;
    }

    /// <summary>True at the shore, in shallow water or just above it, where reeds grow.</summary>
    bool IsAtShore(Vector2 at) => ground.Water is { } water && ground.GetHeight(at.X, at.Y) - water is > -.45f and < .12f;

    void AddModel(ModelAsset model, Vector2 at, float turn, float size, float up, Tint tint)
    {
        float height = ground.GetHeight(at.X, at.Y);
        if (float.IsNaN(height)) height = 0;
        var transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(at.X, height
            + up, at.Y);
        placedModels.Add(new(model, transform, tint));
        foreach (var light in model.Lights) Lights.Add((Vector3.Transform(light.At, transform), light));
        foreach (var corner in model.Floors) floors.Add(Vector3.Transform(corner, transform));
        foreach (var solid in model.Colliders)
            colliders.Add(solid with { At = Vector3.Transform(solid.At, transform), Size = solid.Size * size, Yaw = solid.Yaw + turn });
    }

    /// <summary>Adds a model to the mesh of its region, with its final colours.</summary>
    void MergeIntoRegion(in PlacedModel one)
    {
        var at = one.Transform.Translation;
        bool small = one.Model.Mesh.Radius < MaxSmallRadius;
        float side = small ? SmallRegionSize : RegionSize;
        var region = (small, (int)MathF.Floor(at.X / side), (int)MathF.Floor(at.Z / side));
        if (!regions.TryGetValue(region, out var into)) regions[region] = into = ([], []);
        var model = one.Model;
        uint first = (uint)into.Vertices.Count;
        float groundHeight = ground.GetHeight(at.X, at.Z);
        foreach (var from in model.Mesh.Vertices)
        {
            var vertex = from;
            var slot = model.Palette[vertex.Bones.D].Colour * one.Tint;
            vertex.Position = Vector3.Transform(vertex.Position, one.Transform);
            if (model.FollowsGround && ground.GetHeight(vertex.Position.X, vertex.Position.Z) - groundHeight is var rise && !float.IsNaN(rise))
                vertex.Position.Y += rise;
            vertex.Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, one.Transform));
            vertex.Colour = new(ScaleByte(vertex.Colour.A, slot.R), ScaleByte(vertex.Colour.B, slot.G), ScaleByte(vertex.Colour.C, slot.B),
                vertex.Colour.D);
            vertex.Bones = default;
            into.Vertices.Add(vertex);
        }
        var indexes = model.Mesh.Indexes;
        for (int i = 0; i < indexes.Length; i += 3)
        {
            uint a = first + indexes[i], b = first + indexes[i + 1], c = first + indexes[i + 2];
            if (!IsUnderside(into.Vertices[(int)a].Position, into.Vertices[(int)b].Position, into.Vertices[(int)c].Position))
                into.Indexes.AddRange([a, b, c]);
        }

        static byte ScaleByte(byte value, float light) => Bytes4.ToByte(value / 255f * light);
    }

    /// <summary>
    /// True for a triangle that faces the ground on which it lies. Far away, its edge would be a row of dark dots: sometimes a pixel wide and
    /// sometimes nothing.
    /// </summary>
    bool IsUnderside(Vector3 a, Vector3 b, Vector3 c)
    {
        const float gap = .05f;
        return Vector3.Cross(b - a, c - a).Y < 0 && IsLow(a) && IsLow(b) && IsLow(c);

        bool IsLow(Vector3 point) => point.Y < ground.GetHeight(point.X, point.Z) + gap;
    }

    IEnumerable<SolidMesh> CreateTerrainMeshes()
    {
        int step = (int)MathF.Round(RegionSize / ground.Cell);
        for (int z = 0; z < ground.Count; z += step)
            for (int x = 0; x < ground.Count; x += step)
            {
                var corners = new List<SolidVertex>();
                for (int k = z; k < Math.Min(z + step, ground.Count); k++)
                    for (int i = x; i < Math.Min(x + step, ground.Count); i++)
                    {
                        Vector3 a = ground.GetPoint(i, k), b = ground.GetPoint(i + 1, k), c = ground.GetPoint(i + 1, k + 1),
                            d = ground.GetPoint(i, k + 1);
                        if (SceneGround.RisesRight(i, k)) { Add(a, c, b); Add(a, d, c); } else { Add(a, d, b); Add(b, d, c); }
                    }
                yield return new($"land {x} {z}", corners);

                void Add(Vector3 a, Vector3 b, Vector3 c)
                {
                    var flat = Vector3.Normalize(Vector3.Cross(b - a, c - a));
                    foreach (var point in (ReadOnlySpan<Vector3>)[a, b, c])
                        corners.Add(new()
                        {
                            Position = point, Normal = Vector3.Normalize(flat * .45f + ground.GetNormal(point.X, point.Z)),
                            Colour = new(255, 255, 255, 255),
                            Uv = (new Vector2(point.X, point.Z) - ground.Extent.Min) / ground.Extent.Size,
                        });
                }
            }
    }

    void AddWater(XElement element)
    {
        float level = ground.Water!.Value;
        var colour = Bytes4.FromTint(Tint.Parse(ReadAttribute(element, "colour") ?? "#4E9AA0").WithAlpha(Number(element, "alpha", .72f)));
        var corners = new List<SolidVertex>();
        for (int z = 0; z < ground.Count; z++)
            for (int x = 0; x < ground.Count; x++)
            {
                Vector3 a = ground.GetPoint(x, z), b = ground.GetPoint(x + 1, z), c = ground.GetPoint(x + 1, z + 1), d = ground.GetPoint(x, z + 1);
                if (MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)) > level) continue;
                foreach (var point in (ReadOnlySpan<Vector3>)[a, c, b, a, d, c])
                    corners.Add(new() { Position = point with { Y = level }, Normal = Vector3.UnitY, Colour = colour });
            }
        if (corners.Count > 0) Meshes.Add((new("water", corners), null, SceneryKind.Water, float.MaxValue));
    }

    /// <summary>Adds several mountain ranges behind each other. The farther they are, the paler their colours; no fog is added later.</summary>
    void AddMountains(XElement element, SceneLighting lighting)
    {
        float near = Number(element, "near", 120), far = Number(element, "far", 260), height = Number(element, "height", 46);
        int rows = (int)Number(element, "rows", 4), seed = (int)Number(element, "seed", 3);
        var colour = Tint.Parse(ReadAttribute(element, "colour") ?? "#6E97A6");
        float peaks = Number(element, "peaks", 1);
        var corners = new List<SolidVertex>();
        for (int row = 0; row < rows; row++)
        {
            const int sides = 160;
            float fraction = rows == 1 ? 0 : (float)row / (rows - 1), distance = near + (far - near) * fraction;
            var top = Tint.Mix(colour, lighting.Horizon, .12f + fraction * .72f);
            var foot = Tint.Mix(top, lighting.Horizon, .85f);
            Vector3 At(int side, float up)
            {
                float angle = MathF.Tau * side / sides;
                return new(shape.Middle.X + MathF.Sin(angle) * distance, up, shape.Middle.Y + MathF.Cos(angle) * distance);
            }
            float GetHeight(int side)
            {
                side %= sides;
                // Samples the noise along a circle, so that the end fits the start. Some steep peaks stand between long ridges.
                float angle = MathF.Tau * side / sides, x = MathF.Sin(angle) * 5 + 9 + row * 31, y = MathF.Cos(angle) * 5 + 9;
                float back = Noise.GetLayered(x, y, seed + row, 5) * .5f + .5f,
                    peak = MathF.Pow(Noise.GetSmooth(x * 2.1f, y * 2.1f, seed + row + 40), 4) * peaks;
                return height * (.25f + back * .75f + peak * 1.3f) * (.55f + fraction * .75f);
            }
            for (int side = 0; side < sides; side++)
            {
                Vector3 a = At(side, -14), b = At(side + 1, -14), c = At(side + 1, GetHeight(side + 1)), d = At(side, GetHeight(side));
                Vector3 middleA = Vector3.Lerp(a, d, .55f), middleB = Vector3.Lerp(b, c, .55f);
                var between = Tint.Mix(foot, top, .62f);
                AddStrip(a, b, middleB, middleA, foot, between);
                AddStrip(middleA, middleB, c, d, between, top);
            }
        }
        Meshes.Add((new("mountains", corners), null, SceneryKind.Backdrop, float.MaxValue));

        void AddStrip(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Tint low, Tint high)
        {
            // Ordered so that the triangles are visible from inside the ring.
            foreach (var (point, tint) in ((Vector3, Tint)[])[(a, low), (c, high), (b, low), (a, low), (d, high), (c, high)])
                corners.Add(new() { Position = point, Normal = Vector3.UnitY, Colour = Bytes4.FromTint(tint), SurfaceEffects = new(0, 0, 0, 255) });
        }
    }
}
