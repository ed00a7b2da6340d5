using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Groundwork;

/// <summary>
/// Grounds that have been painted before: they lie in the data folder under the digest of all that they show, so that only the first
/// visit to a scene waits for the painter.
/// </summary>
static class LandKeep
{
    const int Quality = 93, Most = 24;
    static string Folder => Path.Combine(StoreRoots.Persistent, "grounds");

    internal static string Digest(XElement land, Vector3 sun, IReadOnlyList<Standing> standing)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // Another painter paints another picture.
        hash.AppendData(typeof(LandKeep).Module.ModuleVersionId.ToByteArray());
        hash.AppendData(Encoding.UTF8.GetBytes(land.ToString(SaveOptions.DisableFormatting)));
        hash.AppendData(MemoryMarshal.AsBytes([sun]));
        var seen = new HashSet<ModelAsset>();
        foreach (var one in standing)
        {
            hash.AppendData(MemoryMarshal.AsBytes([one.At]));
            if (seen.Add(one.Model)) hash.AppendData(MemoryMarshal.AsBytes(one.Model.Mesh.Vertices.AsSpan()));
        }
        return Convert.ToHexString(hash.GetHashAndReset())[..32];
    }

    /// <summary>None before the first visit. The sun that reaches figures lies before the picture.</summary>
    internal static Texture? Find(string digest, SceneGround ground)
    {
        var path = Path.Combine(Folder, digest);
        try
        {
            if (!File.Exists(path)) return null;
            var bytes = File.ReadAllBytes(path);
            int side = BitConverter.ToInt32(bytes), sun = side * side;
            using var data = SKData.CreateCopy(bytes.AsSpan(sizeof(int) + sun));
            using var picture = SKBitmap.Decode(data);
            if (picture is null) return null;
            ground.SetSun(bytes[sizeof(int)..(sizeof(int) + sun)], side);
            picture.SetImmutable();
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            return new("land", SKImage.FromBitmap(picture));
        }
        catch (Exception failure) { LogBook.Warning("The painted ground {0} cannot be used: {1}", digest, failure.Message); }
        return null;
    }

    /// <summary>Nobody waits for it.</summary>
    internal static void Add(string digest, SKImage painted, byte[] sun, int side)
    {
        // The scene may be left, and its picture gone, before this one is written.
        using var pixels = painted.PeekPixels();
        var copy = SKImage.FromPixelCopy(pixels);
        Background.Run(() =>
        {
            using (copy)
            using (var packed = copy.Encode(SKEncodedImageFormat.Jpeg, Quality))
                SafeFiles.Write(Path.Combine(Folder, digest), [.. BitConverter.GetBytes(side), .. sun, .. packed.ToArray()]);
            foreach (var old in new DirectoryInfo(Folder).GetFiles().OrderByDescending(static one => one.LastWriteTimeUtc).Skip(Most)) old.Delete();
        });
    }
}
