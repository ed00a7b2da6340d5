// Keeps hills and buildings from hiding the hero: the camera rises or comes closer.
public partial class CameraController
{
    /// <summary>Smoothing time in seconds for rising and for moving back.</summary>
    const float RiseSeconds = 0.4f;
    const float MinEyeDistance = 2, WallMargin = 0.6f;
    /// <summary>
    /// Obstacles with a smaller radius than the first, such as trees, are ignored, unless the eye would be closer to them than the second.
    /// </summary>
    const float SlimObstacleRadius = 1, TreeCrownSize = 4;
    /// <summary>At most this many slim obstacles in a row are ignored.</summary>
    const int MaxIgnoredTrees = 5;
    /// <summary>The camera rises only if less than this share of the normal distance is free.</summary>
    const float MinFreeShare = 0.7f;
    static readonly float[] riseAngles = [0, 15, 30, 45, 60];

    /// <summary>Degrees by which the camera must rise to see the hero from far enough away.</summary>
    float GetRiseAngle()
    {
        var (best, farthest) = (0f, 0f);
        foreach (float lift in riseAngles)
        {
            float free = GetFreeDistance(rotationY + lift);
            if (free >= Distance * MinFreeShare) return lift;
            if (free > farthest) (best, farthest) = (lift, free);
        }
        return best;
    }

    /// <summary>Free distance behind the camera's target if the camera looks down at this angle.</summary>
    float GetFreeDistance(float pitch)
    {
        if (LookAtTarget is null) return Distance;
        var (from, back) = (At.Position, Vector3.Transform(-Vector3.UnitZ, Angle.ToRotation(new(pitch, At.Angles.Y, 0))));
        int obstacleLayers = LayerUtility.WalkbleMask | LayerUtility.WallMask;
        float distance = 0;
        for (int tries = 0; tries < MaxIgnoredTrees && distance < Distance; tries++)
        {
            if (!RayQuery.Cast(from + back * distance, back, Distance - distance, obstacleLayers, out var hit)) return Distance;
            distance += hit.Distance;
            if (hit.Target.Get<CapsuleCollider>() is not { Radius: < SlimObstacleRadius } obstacle || distance > Distance - TreeCrownSize)
                return MathF.Max(MathF.Min(MinEyeDistance, Distance), distance - WallMargin);
            distance += obstacle.Radius * 2;
        }
        return Distance;
    }
}
