namespace Groundwork;

/// <summary>What lies at a point of the screen: drawables that take hits, in sight there, and let through by every filter above them.</summary>
static class HitSearch
{
    static readonly List<(int Order, int Place, Drawable What)> drawn = [];

    internal static TreeObject? First(Vector2 screen)
    {
        Gather();
        for (int i = drawn.Count - 1; i >= 0; i--) if (Takes(drawn[i].What, screen)) return drawn[i].What.Owner;
        return null;
    }

    internal static List<TreeObject> All(Vector2 screen)
    {
        var found = new List<TreeObject>();
        Gather();
        for (int i = drawn.Count - 1; i >= 0; i--) if (Takes(drawn[i].What, screen)) found.Add(drawn[i].What.Owner);
        return found;
    }

    static bool Takes(Drawable what, Vector2 screen)
    {
        if (!what.TakesHits || what.At.Box is not { } box || !Holds(box, screen)) return false;
        return what.Hit(screen, null) && Let(what.At, screen);
    }

    /// <summary>Boxes of scale 0 have no inside.</summary>
    static bool Holds(Box box, Vector2 screen)
    {
        var world = box.At.World;
        float area = world.M11 * world.M22 - world.M12 * world.M21;
        if (MathF.Abs(area) < 1e-9f) return false;
        var way = ScreenSpace.ToPlane(screen) - new Vector2(world.M41, world.M42);
        return box.Inner.Holds(new((way.X * world.M22 - way.Y * world.M21) / area, (way.Y * world.M11 - way.X * world.M12) / area));
    }

    static bool Let(Placement from, Vector2 screen)
    {
        for (var at = from; at is not null; at = at.Parent)
            foreach (var part in at.Owner.Parts)
            {
                if (!part.Runs) continue;
                if (part is IHitFilter filter && !filter.Lets(screen, null)) return false;
                if (part is ClipBox && at != from && at.Box is { } clip && !Holds(clip, screen)) return false;
                if (part is StencilBox && at != from && !InShape(at, screen)) return false;
                if (part is GroupFade group && (!group.TakesHits || (group.Alpha == 0 && !group.Interactable))) return false;
            }
        return true;
    }

    static bool InShape(Placement at, Vector2 screen) =>
        at.Box is { } box && Holds(box, screen) && (at.Owner.Get<Drawable>() is not { } shape || shape.Hit(screen, null));

    static void Gather()
    {
        drawn.Clear();
        foreach (var root in TreeRoots.All) if (root.Active) Walk(root.At, null);
        drawn.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Place.CompareTo(b.Place));
    }

    static void Walk(Placement at, int? order)
    {
        foreach (var part in at.Owner.Parts)
        {
            if (part is Sheet sheet && !part.Gone)
            {
                if (!sheet.Enabled) return;
                if (order is null || sheet.OwnOrder) order = sheet.Order;
            }
            else if (part is Drawable { Runs: true } one && order is { } number) drawn.Add((number, drawn.Count, one));
        }
        foreach (var child in at.Children) if (child.Owner.Active) Walk(child, order);
    }
}
