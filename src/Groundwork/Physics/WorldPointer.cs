namespace Groundwork;

/// <summary>
/// On a camera: sends pointer events to the nearest solid object under the pointer, if no widget is there. Cameras that draw later have priority.
/// </summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class WorldPointer : Component
{
    static readonly List<WorldPointer> all = [];

    /// <summary>Layers that receive pointer events, if the camera sees them.</summary>
    public int Mask = -1;
    /// <summary>Position and direction of the camera in the picture that the player saw during the last frame.</summary>
    (Vector3 Position, Quaternion Rotation) seen;

    protected internal override void OnEnabled()
    {
        OnStep();
        all.Add(this);
        Pointer.FindInWorld = Find;
    }
    protected internal override void OnDisabled() => all.Remove(this);
    // Called after all other components, so that those that check a press in OnStep find the same object.
    protected internal override void OnStep() => seen = (At.Position, At.Rotation);

    static WorldHit? Find(Vector2 screen)
    {
        WorldHit? found = null;
        int order = int.MinValue;
        foreach (var pointer in all)
        {
            if (pointer.Get<Camera>() is not { IsActiveAndEnabled: true, Target: null } camera || camera.Order < order) continue;
            if (!pointer.Cast(camera, screen, out var hit)) continue;
            (found, order) = (new(hit.Target, hit.Point, camera), camera.Order);
        }
        return found;
    }

    /// <summary>
    /// If the camera moves, the player clicks where things were in the last picture. On a slow computer they are somewhere else by now.
    /// </summary>
    bool Cast(Camera camera, Vector2 screen, out RayHit hit)
    {
        int mask = camera.Mask & Mask;
        var (from, direction) = camera.Ray(screen);
        return RayQuery.Cast(from, direction, camera.Far, mask, out hit) || seen != (At.Position, At.Rotation)
            && RayQuery.Cast(seen.Position, Vector3.Transform(direction, seen.Rotation * Quaternion.Inverse(At.Rotation)), camera.Far, mask, out hit);
    }
}
