namespace Groundwork;

public enum SceneryKind { Solid, Water, Backdrop }

/// <summary>A static part of the scene.</summary>
public class Scenery : Drawn3D
{
    [Kept] SolidMesh? mesh;
    [Kept] Texture? texture;
    [Kept] SceneryKind kind;

    internal SolidMesh Mesh => mesh!;
    internal SceneryKind Kind => kind;

    internal void SetMesh(SolidMesh newMesh, Texture? newTexture, SceneryKind newKind) => (mesh, texture, kind) = (newMesh, newTexture, newKind);

    /// <summary>Distance from the camera that was drawn last.</summary>
    internal float Distance { get; private set; }

    /// <summary>The object isn't drawn beyond this distance. Used for grass and pebbles.</summary>
    public float Farthest = float.MaxValue;

    /// <summary>Used for the terrain and for single objects. Tables can change it.</summary>
    public Texture? Texture { get => texture.IfAlive(); set => texture = value; }

    protected internal override void OnDestroyed() => mesh?.Release();

    internal override (Vector3 Centre, float Radius) BoundingSphere => mesh is null ? default : (At.ToWorld(mesh.Centre), mesh.Radius);

    internal override void Gather(InstanceLists lists)
    {
        if (mesh is null) return;
        float far = Farthest == float.MaxValue ? Farthest : Farthest * DrawSettings.SmallObjectDistanceShare;
        Distance = Vector3.Distance(lists.Camera.At.Position, BoundingSphere.Centre) - mesh.Radius;
        if (Distance <= far) lists.Scenery.Add(this);
    }
}
