using System.Runtime.InteropServices;

namespace Groundwork;

public enum ClearMode { All, Depth, Nothing }

/// <summary>A camera. It looks along the forward axis of its object, with x to the right and y up.</summary>
public class Camera : Component
{
    static readonly List<Camera> running = [], interfaceCameras = [];
    static Camera? main;

    public int Mask = -1, Order;
    public ClearMode Clears;
    public Tint Background = new(.74f, .84f, .86f);
    /// <summary>Vertical angle in degrees.</summary>
    public float FieldOfView = 43, Near = .1f, Far = 300;
    /// <summary>
    /// Position and radius of the character that the camera follows. Scenery in front of it becomes partly transparent. A radius of 0 turns this
    /// off.
    /// </summary>
    public Vector4 FollowedSphere;
    /// <summary>True for the camera of the interface. One unit is one interface unit.</summary>
    public bool SeesInterface;
    /// <summary>Light, sky and fog for this camera only. If null, those of the scene are used, or studio light if it draws into a texture.</summary>
    public SceneLighting? Lighting;
    [Kept] ViewTexture? target;

    /// <summary>The texture to draw into; null for the window.</summary>
    public ViewTexture? Target { get => target.IfAlive(); set => target = value; }

    /// <summary>The camera that shows the world on the screen: the one that was set, otherwise the first active one. Can be null.</summary>
    public static Camera? Main
    {
        get
        {
            if (main.IfAlive() is { IsActiveAndEnabled: true } chosen) return chosen;
            foreach (var camera in running) if (!camera.SeesInterface && camera.Target is null) return camera;
            return null;
        }
        set => main = value;
    }

    /// <summary>The active cameras in drawing order.</summary>
    public static IReadOnlyList<Camera> All => running;

    /// <summary>Layer mask of the interface's camera: 0 while it is disabled, all layers if there is none.</summary>
    public static int InterfaceMask
    {
        get
        {
            if (interfaceCameras.Count == 0) return -1;
            int mask = 0;
            foreach (var camera in interfaceCameras) if (camera.IsActiveAndEnabled) mask |= camera.Mask;
            return mask;
        }
    }

    protected internal override void OnCreated() { if (SeesInterface) interfaceCameras.Add(this); }
    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);
    protected internal override void OnDestroyed() => interfaceCameras.Remove(this);

    /// <summary>Sorted by <see cref="Order"/>, then by when they were enabled.</summary>
    internal static ReadOnlySpan<Camera> InOrder()
    {
        for (int i = 1; i < running.Count; i++)
            for (int k = i; k > 0 && running[k - 1].Order > running[k].Order; k--) (running[k], running[k - 1]) = (running[k - 1], running[k]);
        return CollectionsMarshal.AsSpan(running);
    }

    public Vector2 PixelSize => Target is { } texture ? new(texture.Width, texture.Height) : new(ScreenSpace.Width, ScreenSpace.Height);

    /// <summary>Transformation from the world to the camera.</summary>
    public Matrix4x4 View => Matrix4x4.CreateTranslation(-At.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(At.Rotation));

    public Matrix4x4 Projection
    {
        get
        {
            var size = PixelSize;
            float up = 1 / MathF.Tan(FieldOfView * MathF.PI / 360), depth = Far - Near;
            return new(up * size.Y / Math.Max(size.X, 1), 0, 0, 0, 0, up, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>Position in the image as fractions from the lower left, and the distance from the camera, which is negative behind it.</summary>
    public Vector3 ToView(Vector3 world)
    {
        if (SeesInterface) return new((new Vector2(world.X, world.Y) - Centre) / ScreenSpace.Units + new Vector2(.5f), world.Z - At.Position.Z);
        var near = Vector3.Transform(world, View);
        var (across, up) = Slopes;
        float depth = MathF.Abs(near.Z) < 1e-6f ? 1e-6f : near.Z;
        return new(near.X / (depth * across) * .5f + .5f, near.Y / (depth * up) * .5f + .5f, near.Z);
    }

    /// <summary>The position in the world for a result of <see cref="ToView"/>.</summary>
    public Vector3 FromView(Vector3 view)
    {
        if (SeesInterface) return new((new Vector2(view.X, view.Y) - new Vector2(.5f)) * ScreenSpace.Units + Centre, At.Position.Z + view.Z);
        var (across, up) = Slopes;
        return At.Position + Vector3.Transform(new((view.X * 2 - 1) * across * view.Z, (view.Y * 2 - 1) * up * view.Z, view.Z), At.Rotation);
    }

    /// <summary>Position in pixels from the lower left, and the distance from the camera.</summary>
    public Vector3 ToScreen(Vector3 world) => ToView(world) * new Vector3(PixelSize, 1);
    public Vector3 ToWorld(Vector3 screen) => FromView(screen / new Vector3(PixelSize, 1));

    /// <summary>A ray from the camera through a pixel.</summary>
    public (Vector3 From, Vector3 Along) Ray(Vector2 screen)
    {
        var point = ToWorld(new(screen, 1));
        return SeesInterface ? (point with { Z = At.Position.Z }, Vector3.UnitZ) : (At.Position, Vector3.Normalize(point - At.Position));
    }

    Vector2 Centre => new(At.Position.X, At.Position.Y);

    /// <summary>Half the width and height of the visible area at distance 1.</summary>
    (float Across, float Up) Slopes
    {
        get
        {
            var size = PixelSize;
            float up = MathF.Tan(FieldOfView * MathF.PI / 360);
            return (up * size.X / Math.Max(size.Y, 1), up);
        }
    }
}
