namespace Groundwork;

public readonly record struct RayHit(Vector3 Point, TreeObject On, float Distance);

/// <summary>Finds the first solid object in a direction.</summary>
public static class RayQuery
{
    /// <summary>Returns true and the nearest hit on one of the layers in the mask.</summary>
    public static bool Cast(Vector3 from, Vector3 direction, float length, int mask, out RayHit hit)
    {
        hit = default;
        if (!(direction.LengthSquared() > 1e-12f)) return false;
        var along = Vector3.Normalize(direction);
        var over = Vector3.One / along;
        Collider? first = null;
        foreach (var solid in Solids.All)
            if ((mask & RenderLayers.Mask(solid.Owner.Layer)) != 0 && solid.Cast(from, along, over, length) is { } near)
                (first, length) = (solid, near);
        if (first is null) return false;
        hit = new(from + along * length, first.Owner, length);
        return true;
    }
}
