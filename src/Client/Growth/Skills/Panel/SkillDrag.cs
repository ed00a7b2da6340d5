namespace Vexal.UI;

/// <summary>Dragging of a skill from the list to a slot. The icon follows the pointer, and the list can't be scrolled meanwhile.</summary>
sealed class SkillDrag(UIRect area, Picture? frame, Picture? icon, FlipScroll? list, List<UIRect?> places, Action<int> dropped)
{
    static SkillModel Model => SkillModel.Instance;

    internal void Stop()
    {
        Model.skillDraging = false;
        frame.SetActive(false);
        if (list.OrNullIfDestroyed() is { } pages) pages.locked = false;
    }

    /// <summary>Called each frame. When the player releases the skill over a slot, calls the handler with the slot's index.</summary>
    internal void Step()
    {
        if (!Model.skillDraging || frame.OrNullIfDestroyed() is not { } image) return;
        if (list.OrNullIfDestroyed() is { } pages) pages.locked = true;
        if (!image.Owner.Active)
        {
            image.Owner.Active = true;
            if (SkillConfig.Get(Model.skillDragId) is { } row) icon.SetSprite(row.IconName);
        }
        if (area.ToLocal(Input.Position, null, out var at)) image.At.LocalPosition = new(at, 0);
        if (Input.ButtonHeld()) return;
        Stop();
        int target = FindPlace(Centre(image.Box));
        if (target >= 0) dropped(target);
    }

    int FindPlace(Vector2 point)
    {
        for (int i = 0; i < places.Count; i++)
            if (places[i].OrNullIfDestroyed() is { Owner.IsActiveInTree: true } place && Vector2.Distance(Centre(place), point) < place.Width / 2) return i;
        return -1;
    }

    Vector2 Centre(UIRect box) => area.At.ToLocal(box.At.ToWorld(new(box.Inner.Min + box.Size / 2, 0))) is var at ? new(at.X, at.Y) : default;
}
