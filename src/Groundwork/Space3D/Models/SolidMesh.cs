using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>A vertex in the format of the graphics card.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct SolidVertex
{
    public Vector3 Position, Normal;
    public Vector2 Uv;
    public Bytes4 Colour;
    /// <summary>The indexes of two bones, the weight of the second, and the index of the colour in the model's palette.</summary>
    public Bytes4 Bones;
    /// <summary>How much the surface moves in the wind, glows, reflects light, and is darkened by the shade on the ground.</summary>
    public Bytes4 SurfaceEffects;
    internal const int Size = 44;
}

[StructLayout(LayoutKind.Sequential, Pack = 1)]
public record struct Bytes4(byte A, byte B, byte C, byte D)
{
    public static Bytes4 FromTint(Tint tint) => new(ToByte(tint.R), ToByte(tint.G), ToByte(tint.B), ToByte(tint.A));
    public static byte ToByte(float fraction) => (byte)(Math.Clamp(fraction, 0, 1) * 255 + .5f);
}

/// <summary>A triangle mesh.</summary>
public sealed class SolidMesh : LiveObject
{
    internal static readonly List<object> ToDelete = [];
    internal object? Uploaded;

    public SolidMesh(string name, IReadOnlyList<SolidVertex> corners) : this(name, MergeVertices(corners)) { }

    internal SolidMesh(string name, (SolidVertex[] Vertices, uint[] Indexes) ready)
    {
        Name = name;
        (Vertices, Indexes) = ready;
        (Centre, Radius) = GetBoundingSphere(Vertices);
    }

    /// <summary>A simplified version for characters that appear small; null for models of which there are never many.</summary>
    internal SolidMesh? CoarseVersion { get; init; }
    public SolidVertex[] Vertices { get; }
    public uint[] Indexes { get; }
    public Vector3 Centre { get; }
    public float Radius { get; }

    /// <summary>Merges equal vertices of adjacent triangles.</summary>
    static (SolidVertex[], uint[]) MergeVertices(IReadOnlyList<SolidVertex> corners)
    {
        var places = new Dictionary<SolidVertex, uint>(corners.Count);
        var indexes = new uint[corners.Count];
        var vertices = new List<SolidVertex>(corners.Count / 2);
        for (int i = 0; i < corners.Count; i++)
        {
            if (!places.TryGetValue(corners[i], out uint at))
            {
                places[corners[i]] = at = (uint)vertices.Count;
                vertices.Add(corners[i]);
            }
            indexes[i] = at;
        }
        return ([.. vertices], indexes);
    }

    static (Vector3, float) GetBoundingSphere(SolidVertex[] vertices)
    {
        if (vertices.Length == 0) return default;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var vertex in vertices) (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        var centre = (min + max) / 2;
        return (centre, MathF.Sqrt(vertices.Max(one => Vector3.DistanceSquared(one.Position, centre))));
    }

    /// <summary>Frees the graphics memory. If the mesh is drawn again, it is uploaded again.</summary>
    public void Release()
    {
        if (Uploaded is not null) ToDelete.Add(Uploaded);
        Uploaded = null;
    }
}
