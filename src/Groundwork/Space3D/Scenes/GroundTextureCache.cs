using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Groundwork;

/// <summary>
/// Saves painted ground textures in the data folder, so that only the first visit to a scene has to wait for the painting. The file name is a
/// digest of everything that is painted.
/// </summary>
static class GroundTextureCache
{
    const int Quality = 93, MaxFiles = 24;
    static string Folder => Path.Combine(StoreRoots.Persistent, "grounds");

    internal static string GetDigest(XElement land, Vector3 sun, IReadOnlyList<PlacedModel> models)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // Includes the program's version, because another version may paint differently.
        hash.AppendData(typeof(GroundTextureCache).Module.ModuleVersionId.ToByteArray());
        hash.AppendData(Encoding.UTF8.GetBytes(land.ToString(SaveOptions.DisableFormatting)));
        hash.AppendData(MemoryMarshal.AsBytes([sun]));
        var seen = new HashSet<ModelAsset>();
        foreach (var one in models)
        {
            hash.AppendData(MemoryMarshal.AsBytes([one.Transform]));
            if (seen.Add(one.Model)) hash.AppendData(MemoryMarshal.AsBytes(one.Model.Mesh.Vertices.AsSpan()));
        }
        return Convert.ToHexString(hash.GetHashAndReset())[..32];
    }

    /// <summary>Loads a saved texture; null if there is none. The file also contains the map of sunlight for <see cref="SceneGround"/>.</summary>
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

    /// <summary>Saves a texture in the background.</summary>
    internal static void Add(string digest, SKImage painted, byte[] sun, int side)
    {
        // Gets the pixels now, because the image may be disposed before the file is written.
        using var pixels = painted.PeekPixels();
        var copy = SKImage.FromPixelCopy(pixels);
        Background.Run(() =>
        {
            using (copy)
            using (var packed = copy.Encode(SKEncodedImageFormat.Jpeg, Quality))
                SafeFiles.Write(Path.Combine(Folder, digest), [.. BitConverter.GetBytes(side), .. sun, .. packed.ToArray()]);
            foreach (var old in new DirectoryInfo(Folder).GetFiles().OrderByDescending(static one => one.LastWriteTimeUtc).Skip(MaxFiles))
                old.Delete();
        });
    }
}
