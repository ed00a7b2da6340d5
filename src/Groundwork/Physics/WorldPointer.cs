namespace Groundwork;

/// <summary>
/// On a camera: sends pointer events to the nearest solid object under the pointer, if no widget is there. Cameras that draw later have priority.
/// </summary>
public class WorldPointer : Component
{
    static readonly List<WorldPointer> all = [];

    /// <summary>Layers that receive pointer events, if the camera sees them.</summary>
    public int Mask = -1;

    protected internal override void OnEnabled()
    {
        all.Add(this);
        Pointer.FindInWorld = Find;
    }
    protected internal override void OnDisabled() => all.Remove(this);

    static WorldHit? Find(Vector2 screen)
    {
        WorldHit? found = null;
        int order = int.MinValue;
        foreach (var pointer in all)
        {
            if (pointer.Get<Camera>() is not { IsActiveAndEnabled: true, Target: null } camera || camera.Order < order) continue;
            var (from, direction) = camera.Ray(screen);
            if (!RayQuery.Cast(from, direction, camera.Far, camera.Mask & pointer.Mask, out var hit)) continue;
            (found, order) = (new(hit.Target, hit.Point, camera), camera.Order);
        }
        return found;
    }
}
