namespace Groundwork;

public readonly record struct RayHit(Vector3 Point, TreeObject Target, float Distance);

/// <summary>Finds the first solid object in a direction.</summary>
public static class RayQuery
{
    /// <summary>Returns true and the nearest hit on one of the layers in the mask.</summary>
    public static bool Cast(Vector3 from, Vector3 direction, float length, int mask, out RayHit hit)
    {
        hit = default;
        if (!(direction.LengthSquared() > 1e-12f)) return false;
        var unitDirection = Vector3.Normalize(direction);
        var inverseDirection = Vector3.One / unitDirection;
        Collider? first = null;
        foreach (var solid in ActiveColliders.All)
            if ((mask & RenderLayers.Mask(solid.Owner.Layer)) != 0 && solid.Cast(from, unitDirection, inverseDirection, length) is { } near)
                (first, length) = (solid, near);
        if (first is null) return false;
        hit = new(from + unitDirection * length, first.Owner, length);
        return true;
    }
}
