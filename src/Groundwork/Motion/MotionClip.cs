using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// An animation of an object and its descendants, from an XML file in assets/clips: position, rotation, scale and alpha, each as a list of
/// "fraction of the length, value". Characters have their clips in the model file.
/// </summary>
[ReadsAsset("clip", typeof(MotionClip), Folder = "clips")]
public sealed class MotionClip : LiveObject
{
    enum Kind { Move, Turn, Size, Fade }
    readonly record struct Track(string Path, Kind Kind, ModelTrack Keys);

    static readonly Dictionary<string, MotionClip?> cache = [];
    static Dictionary<string, string>? files;
    readonly Track[] tracks;

    MotionClip(string name, XElement text)
    {
        Name = name;
        Length = MathF.Max(Number(text, "length", 1), .001f);
        Loops = ReadAttribute(text, "loop") == "true";
        Events = ClipEvent.Read(text);
        tracks = [.. text.Elements().Where(one => one.Name.LocalName != "event").Select(Read)];
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }
    public bool Loops { get; }
    internal ClipEvent[] Events { get; }

    Track Read(XElement text)
    {
        if (!Enum.TryParse<Kind>(text.Name.LocalName, ignoreCase: true, out var kind))
            throw new FormatException($"a clip knows no '{text.Name.LocalName}'");
        var keys = (ReadAttribute(text, "keys") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(key => ValueText.Numbers(key, kind == Kind.Fade ? 2 : 4))
            .Select(n => (n[0], kind == Kind.Fade ? new Vector3(n[1]) : new Vector3(n[1], n[2], n[3]))).ToArray();
        return new(ReadAttribute(text, "of") ?? "", kind, new(0, kind == Kind.Size ? TrackKind.Size : TrackKind.Move, keys, Loops));
    }

    /// <summary>Sets the object's pose at a time from 0 to 1. Beyond 1 a looping clip repeats, and others stay at the end.</summary>
    public void ApplyPose(TreeObject target, double time)
    {
        float fraction = Loops ? Smoothing.Repeat(time, 1) : (float)Math.Clamp(time, 0, 1);
        foreach (var track in tracks)
        {
            if ((track.Path == "" ? target : target.Find(track.Path)) is not { } part) continue;
            var value = track.Keys.GetValue(fraction);
            switch (track.Kind)
            {
                case Kind.Move: part.At.LocalPosition = value; break;
                case Kind.Turn: part.At.LocalAngles = value; break;
                case Kind.Size: part.At.Scale = value; break;
                default: Fade(part, value.X); break;
            }
        }
    }

    static void Fade(TreeObject part, float alpha)
    {
        if (part.Get<GroupFade>() is { } group) group.Alpha = alpha;
        else if (part.Get<Drawable>() is { } drawable) drawable.Colour = drawable.Colour.WithAlpha(Math.Clamp(alpha, 0, 1));
    }

    public static MotionClip Parse(string name, string xml) => new(name, XElement.Parse(xml));
    static MotionClip Read(AssetFile file) => new(file.Name, file.Xml);

    /// <summary>Finds a clip by its file name in any subfolder of assets/clips. Returns null if there is none.</summary>
    public static MotionClip? Find(string name)
    {
        if (cache.TryGetValue(name, out var found)) return found;
        files ??= AssetFolder.FindFiles("clips", ".xml").ToDictionary(file => Path.GetFileNameWithoutExtension(file));
        try { found = files.TryGetValue(name, out var file) ? new(name, AssetFolder.ReadXml(file)) : null; }
        catch (Exception failure) { LogBook.Exception(failure, $"Clip {name}"); }
        return cache[name] = found;
    }
}
