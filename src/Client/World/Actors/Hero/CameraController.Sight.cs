// Hills and houses between the camera and the hero: it looks over them, or draws near.
public partial class CameraController
{
    /// <summary>Seconds that it takes its time to look from higher up, and to draw back again.</summary>
    const float Rises = 0.4f;
    const float Nearest = 2, Skin = 0.6f;
    /// <summary>What is slim, like a tree, only hides him for a moment, unless the eye would hang in its leaves.</summary>
    const float Slim = 1, Leaves = 4;
    /// <summary>So many trees in a row are looked through.</summary>
    const int Trees = 5;
    /// <summary>The share of the distance that is good enough.</summary>
    const float Enough = 0.7f;
    static readonly float[] lifts = [0, 15, 30, 45];

    /// <summary>How many degrees higher it must hang to see him from far enough.</summary>
    float Lift()
    {
        var (best, farthest) = (0f, 0f);
        foreach (float lift in lifts)
        {
            float free = Free(rotationY + lift);
            if (free >= Distance * Enough) return lift;
            if (free > farthest) (best, farthest) = (lift, free);
        }
        return best;
    }

    /// <summary>How far behind the eye may hang when it looks down so steeply.</summary>
    float Free(float pitch)
    {
        if (LookAtTarget is null) return Distance;
        var (from, back) = (At.Position, Vector3.Transform(-Vector3.UnitZ, Angle.ToRotation(new(pitch, At.Angles.Y, 0))));
        int solid = LayerUtility.WalkbleMask | LayerUtility.WallMask;
        float past = 0;
        for (int tries = 0; tries < Trees && past < Distance; tries++)
        {
            if (!RayQuery.Cast(from + back * past, back, Distance - past, solid, out var hit)) return Distance;
            past += hit.Distance;
            if (hit.On.Get<SolidPost>() is not { Radius: < Slim } post || past > Distance - Leaves)
                return MathF.Max(MathF.Min(Nearest, Distance), past - Skin);
            past += post.Radius * 2;
        }
        return Distance;
    }
}
