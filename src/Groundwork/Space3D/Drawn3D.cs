using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>Something that cameras see in the world.</summary>
public abstract class Drawn3D : Component
{
    static readonly List<Drawn3D> running = [];
    internal static ReadOnlySpan<Drawn3D> All => CollectionsMarshal.AsSpan(running);
    internal static int Count => running.Count;

    /// <summary>Things put aside are parked far away instead of being switched off.</summary>
    const float Parked = 5000;

    /// <summary>A ball around all that it draws, in the world.</summary>
    internal abstract (Vector3 Centre, float Radius) Around { get; }
    /// <summary>Writes what it draws into the lists of this picture.</summary>
    internal abstract void Gather(InstanceLists lists);

    internal static bool IsParked(Vector3 at) => MathF.Abs(at.X) > Parked || MathF.Abs(at.Y) > Parked;

    protected internal override void OnEnabled() => running.Add(this);
    protected internal override void OnDisabled() => running.Remove(this);
}
