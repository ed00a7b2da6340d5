namespace Groundwork;

/// <summary>The land of a scene: heights on a grid, and the shade that lies on it.</summary>
public sealed class SceneGround
{
    public Extent Extent { get; internal set; }
    public Texture? Shade { get; internal set; }
    public float HeightAt(float x, float z) => 0;
    public Vector3 NormalAt(float x, float z) => Vector3.UnitY;
    public float SunAt(float x, float z) => 1;
}
