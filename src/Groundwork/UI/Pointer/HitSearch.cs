namespace Groundwork;

/// <summary>
/// Finds the widgets at a point of the screen: those that can be clicked, are visible there, and aren't blocked by a filter of a parent.
/// </summary>
static class HitSearch
{
    internal static TreeObject? First(Vector2 screen)
    {
        var drawn = SheetPainter.CollectWidgets();
        for (int i = drawn.Count - 1; i >= 0; i--) if (IsHit(drawn[i], screen)) return drawn[i].Owner;
        return null;
    }

    internal static List<TreeObject> All(Vector2 screen)
    {
        var found = new List<TreeObject>();
        var drawn = SheetPainter.CollectWidgets();
        for (int i = drawn.Count - 1; i >= 0; i--) if (IsHit(drawn[i], screen)) found.Add(drawn[i].Owner);
        return found;
    }

    static bool IsHit(Drawable what, Vector2 screen)
    {
        if (!what.TakesHits || what.At.Box is not { } box || !box.ContainsPoint(screen)) return false;
        try { return what.Hit(screen, null) && IsAllowed(what.At, screen); }
        catch (Exception failure) { TreeHooks.Report(failure, what, "Hit"); return false; }
    }

    static bool IsAllowed(Transform from, Vector2 screen)
    {
        for (var at = from; at is not null; at = at.Parent)
            foreach (var part in at.Owner.Parts)
            {
                if (!part.IsActiveAndEnabled) continue;
                if (part is IHitFilter filter && !filter.AllowsHit(screen, null)) return false;
                if (part is GroupFade group && (!group.TakesHits || (group.Alpha == 0 && !group.Interactable))) return false;
            }
        return true;
    }
}
