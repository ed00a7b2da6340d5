using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>Base of components that cameras draw in the world.</summary>
public abstract class Drawn3D : Component
{
    static readonly List<Drawn3D> running = [];
    internal static ReadOnlySpan<Drawn3D> All => CollectionsMarshal.AsSpan(running);
    internal static int Count => running.Count;

    /// <summary>Objects beyond this distance aren't drawn: unused ones are moved far away instead of being deactivated.</summary>
    const float ParkingDistance = 5000;

    /// <summary>The bounding sphere in the world.</summary>
    internal abstract (Vector3 Centre, float Radius) BoundingSphere { get; }
    /// <summary>Adds what it draws to the lists of the current camera.</summary>
    internal abstract void Gather(InstanceLists lists);

    internal static bool IsParked(Vector3 at) => MathF.Abs(at.X) > ParkingDistance || MathF.Abs(at.Y) > ParkingDistance;

    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);
}
