namespace Groundwork;

public enum Clears { All, Depth, Nothing }

/// <summary>A camera.</summary>
public class Viewer : Component
{
    public static Viewer? Main { get; set; }
    public int Mask = -1, Order;
    public Clears Clears;
    public Tint Background = new(.74f, .84f, .86f);
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 43, Near = .1f, Far = 300;
    public Vector3 ToScreen(Vector3 world) => default;
    public Vector3 ToWorld(Vector3 screen) => default;
    public (Vector3 From, Vector3 Along) Ray(Vector2 screen) => default;
}
