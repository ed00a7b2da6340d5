using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>Collects the coloured shapes of a model and their bones in one mesh.</summary>
/// <param name="isCharacter">True for characters. They also get a simplified mesh for greater distances, because there can be many of them.</param>
sealed class ModelMeshBuilder(List<ModelBone> bones, List<(string Name, Tint Colour)> palette, bool isCharacter)
{
    /// <summary>Fraction of the sides that round shapes have in the simplified mesh.</summary>
    const float CoarseDetail = .6f;

    readonly List<SolidVertex> fine = [], coarse = [];
    readonly List<int> usedBones = [];
    /// <summary>Triangles of the shapes with walk="true".</summary>
    internal readonly List<Vector3> Floors = [];

    internal SolidMesh CreateMesh(string name) => new(name, fine) { CoarseVersion = isCharacter ? new(name + ", coarse", coarse) : null };
    internal int[] UsedBones => usedBones.Count == 0 ? [0] : [.. usedBones];

    internal void Add(XElement element, Matrix4x4 matrix, int bone, bool mirrored)
    {
        Add(element, matrix, bone, mirrored, fine, 1);
        if (isCharacter) Add(element, matrix, bone, mirrored, coarse, CoarseDetail);
    }

    void Add(XElement element, Matrix4x4 matrix, int bone, bool mirrored, List<SolidVertex> into, float detail)
    {
        var points = CreateShape(element, detail, out float crease);
        if (Number(element, "rough", 0) is > 0 and var rough)
            Roughen(points, rough, Number(element, "seed", matrix.M41 * 3 + matrix.M42 * 5 + matrix.M43 * 7));
        for (int i = 0; i < points.Count; i++) points[i] = Vector3.Transform(points[i], matrix);
        if (matrix.GetDeterminant() < 0) ReverseTriangles(points);
        AddVertices(element, points, Number(element, "smooth", crease), bone, into);
        if (ReadAttribute(element, "walk") is "true" && detail == 1) Floors.AddRange(points);
        if (!mirrored) return;
        for (int i = 0; i < points.Count; i++) points[i] = points[i] with { X = -points[i].X };
        ReverseTriangles(points);
        AddVertices(element, points, Number(element, "smooth", crease), GetOppositeBone(bone), into);
    }

    /// <summary>Moves vertices in and out at random. Vertices at the same position move equally, so that there are no gaps.</summary>
    static void Roughen(List<Vector3> points, float rough, float seed)
    {
        for (int i = 0; i < points.Count; i++)
        {
            var near = new Vector3(MathF.Round(points[i].X * 500), MathF.Round(points[i].Y * 500), MathF.Round(points[i].Z * 500)) / 500;
            points[i] *= 1 + (GetRandom(near + new Vector3(seed)) - .5f) * 2 * rough;
        }
    }

    static void ReverseTriangles(List<Vector3> points)
    {
        for (int i = 0; i < points.Count; i += 3) (points[i + 1], points[i + 2]) = (points[i + 2], points[i + 1]);
    }

    /// <summary>Returns the bone on the other side, such as "Bip001 R Hand" for "Bip001 L Hand".</summary>
    int GetOppositeBone(int bone)
    {
        var name = bones[bone].Name;
        var other = name.Contains(" L ") ? name.Replace(" L ", " R ") : name.Replace(" R ", " L ");
        return other == name ? bone : bones.FindIndex(one => one.Name == other) is >= 0 and var found ? found : bone;
    }

    /// <summary>
    /// Creates the triangles of an element. <c>crease</c> is the largest angle between two triangles at which their edge looks smooth.
    /// </summary>
    static List<Vector3> CreateShape(XElement element, float detail, out float crease)
    {
        int sides = (int)Number(element, "sides", 0);
        int Sides(int usual) => sides == 0 ? (int)(usual * detail + .5f) : sides > 4 ? Math.Max(4, (int)(sides * detail + .5f)) : sides;
        crease = 0;
        switch (element.Name.LocalName)
        {
            case "ball":
                crease = 70;
                var span = ReadAttribute(element, "span") is { } text ? ValueText.Numbers(text, 2) : [-1, 1];
                return SolidShapes.Ball(Sides(10), span[0], span[1]);
            case "box":
                var top = ReadAttribute(element, "top") is { } narrowed ? ValueText.Read<Vector2>(narrowed) : Vector2.One;
                return SolidShapes.Box(top, Number(element, "cut", 0));
            case "post": return SolidShapes.Lathe([new(0, 0), new(.5f, 0), new(.5f * Number(element, "top", 1), 1), new(0, 1)], Sides(10));
            case "cone": return SolidShapes.Lathe([new(0, 0), new(.5f, 0), new(0, 1)], Sides(8));
            case "turned": return SolidShapes.Lathe(ReadPairs(element, "profile"), Sides(12), Number(element, "from", 0),
                Number(element, "arc", 360));
            case "tube":
                crease = 60;
                var flatness = ReadAttribute(element, "flat") is { } flat ? ValueText.Read<Vector2>(flat) : Vector2.One;
                return SolidShapes.Tube([.. ReadGroups(element, "path", 4).Select(n => new Vector4(n[0], n[1], n[2], n[3]))], Sides(6), detail < 1
                    ? 1 : (int)Number(element, "steps", 2), flatness);
            case "roof": return SolidShapes.Roof(Number(element, "ridge", 0), Number(element, "curl", .25f), Number(element, "sag", .45f),
                Number(element, "thick", .06f));
            case "plate": return SolidShapes.Extrude(ReadPairs(element, "outline"), Number(element, "thick", .05f), Number(element, "edge", 0));
            case "mesh":
                var points = ReadGroups(element, "points", 3).Select(n => new Vector3(n[0], n[1], n[2])).ToArray();
                return [.. ReadGroups(element, "faces", 3).SelectMany(n => n).Select(n => points[(int)n])];
            default: throw new FormatException($"no solid is called '{element.Name.LocalName}'");
        }
    }

    /// <summary>Parses groups of numbers such as "1 2, 3 4".</summary>
    static IEnumerable<float[]> ReadGroups(XElement element, string name, int length)
    {
        var text = ReadAttribute(element, name) ?? throw new FormatException($"a {element.Name.LocalName} needs '{name}'");
        return text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(part => ValueText.Numbers(part, length));
    }

    static List<Vector2> ReadPairs(XElement element, string name) => [.. ReadGroups(element, name, 2).Select(n => new Vector2(n[0], n[1]))];

    void AddVertices(XElement element, List<Vector3> points, float crease, int bone, List<SolidVertex> into)
    {
        var (slot, colour) = FindColour(ReadAttribute(element, "colour") ?? "white");
        var upper = ReadAttribute(element, "to") is { } to ? FindColour(to).Colour : colour;
        var shade = ReadAttribute(element, "shade") is { } shaded ? ValueText.Numbers(shaded, 2) : [1, 1];
        float mix = Number(element, "mix", 0), tile = Number(element, "tile", 1), alpha = Number(element, "alpha", 1);
        var surfaceEffects = new Bytes4(Bytes4.ToByte(Number(element, "sway", 0)), Bytes4.ToByte(Number(element, "glow", 0)),
            Bytes4.ToByte(Number(element, "gloss", 0)), 0);
        // Grass is lit like the ground below it.
        bool upright = ReadAttribute(element, "upright") is "true";
        var drape = Drape.Read(element, bones);
        byte meshBone = GetMeshBone(bone);
        float low = points.Min(point => point.Y), high = points.Max(point => point.Y), height = Math.Max(high - low, 1e-4f);
        var normals = GetNormals(points, crease);
        for (int i = 0; i < points.Count; i++)
        {
            float up = (points[i].Y - low) / height;
            float light = (shade[0] + (shade[1] - shade[0]) * up) * (1 - mix * GetRandom(points[i - i % 3] + points[i - i % 3 + 1]));
            var tint = Tint.Mix(colour, upper, up);
            var (second, share) = drape is null ? (meshBone, (byte)0) : GetSecondBone(drape, points[i], up, meshBone);
            into.Add(new()
            {
                Position = points[i], Normal = upright ? Vector3.UnitY : normals[i], Uv = Project(points[i], normals[i]) / tile,
                Colour = Bytes4.FromTint(new(tint.R * light, tint.G * light, tint.B * light, alpha)),
                Bones = new(meshBone, second, share, (byte)slot), SurfaceEffects = surfaceEffects,
            });
        }
    }

    (byte, byte) GetSecondBone(Drape drape, Vector3 point, float up, byte meshBone)
    {
        var (bone, share) = drape.GetBoneWeight(point, up);
        return (share == 0 ? meshBone : GetMeshBone(bone), Bytes4.ToByte(share));
    }

    byte GetMeshBone(int bone)
    {
        int at = usedBones.IndexOf(bone);
        if (at >= 0) return (byte)at;
        if (usedBones.Count == 255) throw new FormatException("more than 255 bones carry solids");
        usedBones.Add(bone);
        return (byte)(usedBones.Count - 1);
    }

    /// <summary>Parses the name of a palette colour, which can be changed later, or a fixed colour.</summary>
    (int Slot, Tint Colour) FindColour(string text)
    {
        int slot = palette.FindIndex(one => one.Name == text);
        return slot >= 0 ? (slot, Tint.White)
            : (0, Tint.TryParse(text, out var tint) ? tint : throw new FormatException($"the palette has no colour '{text}'"));
    }

    /// <summary>Calculates the normals. Adjacent triangles share them if the angle between the triangles is small.</summary>
    static Vector3[] GetNormals(List<Vector3> points, float crease)
    {
        var faces = new Vector3[points.Count / 3];
        for (int i = 0; i < faces.Length; i++) faces[i] = Vector3.Cross(points[i * 3 + 1] - points[i * 3], points[i * 3 + 2] - points[i * 3]);
        var normals = new Vector3[points.Count];
        float limit = MathF.Cos(crease * MathF.PI / 180);
        var facesByPoint = new Dictionary<(int, int, int), List<int>>();
        if (crease > 0)
            for (int i = 0; i < points.Count; i++)
            {
                if (!facesByPoint.TryGetValue(Quantize(points[i]), out var list)) facesByPoint[Quantize(points[i])] = list = [];
                list.Add(i / 3);
            }
        for (int i = 0; i < points.Count; i++)
        {
            var vector = Unit(faces[i / 3]);
            var sum = faces[i / 3];
            if (crease > 0) foreach (int other in facesByPoint[Quantize(points[i])])
                if (other != i / 3 && Vector3.Dot(vector, Unit(faces[other])) > limit) sum += faces[other];
            normals[i] = Unit(sum);
        }
        return normals;

        static (int, int, int) Quantize(Vector3 point) =>
            ((int)MathF.Round(point.X * 2000), (int)MathF.Round(point.Y * 2000), (int)MathF.Round(point.Z * 2000));
        static Vector3 Unit(Vector3 vector) => vector.LengthSquared() < 1e-20f ? Vector3.UnitY : Vector3.Normalize(vector);
    }

    static Vector2 Project(Vector3 point, Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        return size.Y > size.X && size.Y > size.Z ? new(point.X, point.Z) : size.X > size.Z ? new(point.Z, -point.Y) : new(point.X, -point.Y);
    }

    /// <summary>A pseudo-random number from 0 to 1 that is always the same for a position.</summary>
    static float GetRandom(Vector3 point)
    {
        float scattered = MathF.Sin(point.X * 127.1f + point.Y * 311.7f + point.Z * 74.7f) * 43758.547f;
        return scattered - MathF.Floor(scattered);
    }
}

/// <summary>Cloth that hangs over two limbs. The lower a vertex is, the more it moves with the nearer limb.</summary>
sealed record Drape(int Left, int Right, float Share)
{
    internal static Drape? Read(XElement element, List<ModelBone> bones)
    {
        if (ReadAttribute(element, "drape") is not { } text) return null;
        var words = text.Split(',', StringSplitOptions.TrimEntries);
        if (words.Length != 3) throw new FormatException("drape names two bones and a share");
        return new(ModelAsset.IndexOfBone(bones, words[0]), ModelAsset.IndexOfBone(bones, words[1]), ValueText.Number(words[2]));
    }

    internal (int Bone, float Share) GetBoneWeight(Vector3 point, float up)
    {
        float side = Math.Clamp(MathF.Abs(point.X) / .16f, 0, 1);
        return (point.X < 0 ? Left : Right, Share * MathF.Pow(1 - up, .7f) * side);
    }
}
