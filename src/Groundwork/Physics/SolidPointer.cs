namespace Groundwork;

/// <summary>
/// On a camera: where no part of the interface lies under the pointer, the nearest solid that the camera sees there gets the
/// pointer's events. Cameras that draw later are asked first.
/// </summary>
public class SolidPointer : Component
{
    static readonly List<SolidPointer> all = [];

    /// <summary>Layers that take the pointer, among those that the camera sees.</summary>
    public int Mask = -1;

    protected internal override void OnEnabled()
    {
        all.Add(this);
        Pointer.World = Find;
    }
    protected internal override void OnDisabled() => all.Remove(this);

    static WorldHit? Find(Vector2 screen)
    {
        WorldHit? found = null;
        int order = int.MinValue;
        foreach (var one in all)
        {
            if (one.Get<Viewer>() is not { IsActiveAndEnabled: true, Target: null } viewer || viewer.Order < order) continue;
            var (from, along) = viewer.Ray(screen);
            if (!RayQuery.Cast(from, along, viewer.Far, viewer.Mask & one.Mask, out var hit)) continue;
            (found, order) = (new(hit.On, hit.Point, viewer), viewer.Order);
        }
        return found;
    }
}
