using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>An animation of a model's bones. Its name is that of the state in the animation machine.</summary>
public sealed class ModelClip
{
    public required string Name { get; init; }
    /// <summary>In seconds.</summary>
    public required float Length { get; init; }
    public bool Loops { get; init; }
    internal List<ModelTrack> Tracks { get; init; } = [];

    /// <summary>
    /// Reads a clip. Each track has the rotation, movement or scale of a bone relative to its rest pose, as keys "fraction of the length, three
    /// numbers".
    /// </summary>
    internal static ModelClip Read(XElement text, List<ModelBone> bones)
    {
        var name = ReadAttribute(text, "name") ?? throw new FormatException("a clip has no name");
        bool loops = ReadAttribute(text, "loop") is "true";
        var tracks = new List<ModelTrack>();
        foreach (var element in text.Elements())
        {
            if (!Enum.TryParse<TrackKind>(element.Name.LocalName, ignoreCase: true, out var kind))
                throw new FormatException($"a clip knows no '{element.Name.LocalName}'");
            var title = ReadAttribute(element, "bone") ?? "";
            int bone = ModelAsset.IndexOfBone(bones, title);
            if (bone < 0) throw new FormatException($"clip {name} moves '{title}', which the model lacks");
            var keys = (ReadAttribute(element, "keys") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(part => ValueText.Numbers(part, 4)).Select(n => (At: n[0], Value: new Vector3(n[1], n[2], n[3]))).ToArray();
            tracks.Add(new(bone, kind, keys, loops));
            if (ReadAttribute(element, "opposite") is { } delay)
                tracks.Add(CreateMirroredTrack(bones, bone, kind, keys, loops, ValueText.Number(delay)));
        }
        return new() { Name = name, Length = Number(text, "length", 1), Loops = loops, Tracks = tracks };
    }

    /// <summary>Creates the mirrored track for the opposite limb, with a delay.</summary>
    static ModelTrack CreateMirroredTrack(List<ModelBone> bones, int bone, TrackKind kind, (float At, Vector3 Value)[] keys, bool loops, float delay)
    {
        var name = bones[bone].Name;
        int other = bones.FindIndex(one => one.Name == (name.Contains(" L ") ? name.Replace(" L ", " R ") : name.Replace(" R ", " L ")));
        var mirror = kind switch { TrackKind.Turn => new Vector3(1, -1, -1), TrackKind.Move => new Vector3(-1, 1, 1), _ => Vector3.One };
        var moved = keys.Select(key => (At: delay == 0 ? key.At : (key.At + delay) % 1, key.Value * mirror)).OrderBy(key => key.At).ToArray();
        return new(other, kind, moved, loops);
    }
}

enum TrackKind { Turn, Move, Size }

/// <summary>The animation of one bone in a clip, smooth between its keys.</summary>
sealed class ModelTrack(int bone, TrackKind kind, (float At, Vector3 Value)[] keys, bool loops)
{
    internal int Bone => bone;
    internal TrackKind Kind => kind;

    internal Vector3 GetValue(float fraction)
    {
        int count = keys.Length;
        if (count == 0) return kind == TrackKind.Size ? Vector3.One : default;
        if (count == 1) return keys[0].Value;
        int next = 0;
        while (next < count && keys[next].At <= fraction) next++;
        if (!loops && next == 0) return keys[0].Value;
        if (!loops && next == count) return keys[^1].Value;
        var (a, b, c, d) = (GetKey(next - 2), GetKey(next - 1), GetKey(next), GetKey(next + 1));
        float span = c.At - b.At, t = span <= 0 ? 0 : (fraction - b.At) / span;
        // The slope at a key follows from its neighbours. At the highest and lowest points it is 0, so that the curve doesn't overshoot.
        var slopeOut = GetSlope(a, b, c) * span;
        var slopeIn = GetSlope(b, c, d) * span;
        float t2 = t * t, t3 = t2 * t;
        return b.Value * (2 * t3 - 3 * t2 + 1) + slopeOut * (t3 - 2 * t2 + t) + c.Value * (3 * t2 - 2 * t3) + slopeIn * (t3 - t2);
    }

    (float At, Vector3 Value) GetKey(int index)
    {
        int count = keys.Length;
        if (!loops) return keys[Math.Clamp(index, 0, count - 1)];
        int round = index < 0 ? -1 : index >= count ? 1 : 0;
        var key = keys[index - round * count];
        return (key.At + round, key.Value);
    }

    static Vector3 GetSlope((float At, Vector3 Value) a, (float At, Vector3 Value) b, (float At, Vector3 Value) c)
    {
        if (c.At <= a.At) return default;
        Vector3 before = b.Value - a.Value, after = c.Value - b.Value, slope = (c.Value - a.Value) / (c.At - a.At);
        return new(before.X * after.X <= 0 ? 0 : slope.X, before.Y * after.Y <= 0 ? 0 : slope.Y, before.Z * after.Z <= 0 ? 0 : slope.Z);
    }
}
