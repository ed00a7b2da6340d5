namespace Vexal.UI;

/// <summary>Dragging of a skill from the list to a slot. The icon follows the pointer, and the list can't be scrolled meanwhile.</summary>
sealed class SkillDrag(UIRect area, Picture? frame, Picture? icon, FlipScroll? list, List<UIRect?> slots, Action<int> onDropped)
{
    static SkillModel Model => SkillModel.Instance;

    internal void Stop()
    {
        Model.skillDraging = false;
        frame.SetActive(false);
        if (list.IfAlive() is { } pages) pages.locked = false;
    }

    /// <summary>Called each frame. When the player releases the skill over a slot, calls the handler with the slot's index.</summary>
    internal void Step()
    {
        if (!Model.skillDraging || frame.IfAlive() is not { } image) return;
        if (list.IfAlive() is { } pages) pages.locked = true;
        if (!image.Owner.Active)
        {
            image.Owner.Active = true;
            if (SkillConfig.Get(Model.skillDragId) is { } row) icon.SetSprite(row.IconName);
        }
        if (area.ToLocal(Input.Position, null, out var position)) image.At.LocalPosition = new(position, 0);
        if (Input.ButtonHeld()) return;
        Stop();
        int target = FindSlot(Centre(image.Rect));
        if (target >= 0) onDropped(target);
    }

    int FindSlot(Vector2 point)
    {
        for (int i = 0; i < slots.Count; i++)
            if (slots[i].IfAlive() is { Owner.IsActiveInTree: true } slot && Vector2.Distance(Centre(slot), point) < slot.Width / 2) return i;
        return -1;
    }

    Vector2 Centre(UIRect box) =>
        area.At.ToLocal(box.At.ToWorld(new(box.Inner.Min + box.Size / 2, 0))) is var position ? new(position.X, position.Y) : default;
}
