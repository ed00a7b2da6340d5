namespace Groundwork;

/// <summary>
/// Finds the widgets at a point of the screen: those that can be clicked, are visible there, and aren't blocked by a filter of a parent.
/// </summary>
static class HitSearch
{
    internal static TreeObject? FindFirst(Vector2 screen)
    {
        var drawn = InterfacePainter.CollectWidgets();
        for (int i = drawn.Count - 1; i >= 0; i--) if (IsHit(drawn[i], screen)) return drawn[i].Owner;
        return null;
    }

    internal static List<TreeObject> FindAll(Vector2 screen)
    {
        var found = new List<TreeObject>();
        var drawn = InterfacePainter.CollectWidgets();
        for (int i = drawn.Count - 1; i >= 0; i--) if (IsHit(drawn[i], screen)) found.Add(drawn[i].Owner);
        return found;
    }

    static bool IsHit(Drawable widget, Vector2 screen)
    {
        if (!widget.TakesHits || widget.At.Rect is not { } box || !box.ContainsPoint(screen)) return false;
        try { return widget.Hit(screen, null) && IsAllowed(widget.At, screen); }
        catch (Exception failure) { TreeHooks.Report(failure, widget, "Hit"); return false; }
    }

    static bool IsAllowed(Transform from, Vector2 screen)
    {
        for (var at = from; at is not null; at = at.Parent)
            foreach (var component in at.Owner.ComponentList)
            {
                if (!component.IsActiveAndEnabled) continue;
                if (component is IHitFilter filter && !filter.AllowsHit(screen, null)) return false;
                if (component is GroupFade group && (!group.TakesHits || (group.Alpha == 0 && !group.Interactable))) return false;
            }
        return true;
    }
}
