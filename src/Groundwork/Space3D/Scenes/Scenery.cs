namespace Groundwork;

public enum SceneryKind { Solid, Water, Backdrop }

/// <summary>A piece of the scene that never moves.</summary>
public class Scenery : Drawn3D
{
    [Kept] SolidMesh? mesh;
    [Kept] Texture? texture;
    [Kept] SceneryKind kind;

    internal SolidMesh Mesh => mesh!;
    internal SceneryKind Kind => kind;

    internal void Take(SolidMesh what, Texture? wears, SceneryKind of) => (mesh, texture, kind) = (what, wears, of);

    /// <summary>From the camera that asked last.</summary>
    internal float Distance { get; private set; }

    /// <summary>Grass and pebbles are left out beyond this distance.</summary>
    public float Farthest = float.MaxValue;

    /// <summary>Worn by the land and by single pieces; tables change it.</summary>
    public Texture? Texture { get => texture.Live(); set => texture = value; }

    protected internal override void OnDestroyed() => mesh?.Release();

    internal override (Vector3 Centre, float Radius) Around => mesh is null ? default : (At.ToWorld(mesh.Centre), mesh.Radius);

    internal override void Gather(InstanceLists lists)
    {
        if (mesh is null) return;
        float far = Farthest == float.MaxValue ? Farthest : Farthest * DrawSettings.SmallObjectDistanceShare;
        Distance = Vector3.Distance(lists.Viewer.At.Position, Around.Centre) - mesh.Radius;
        if (Distance <= far) lists.Scenery.Add(this);
    }
}
