namespace Vexal.UI;

/// <summary>A skill on its way from the list to a place: it follows the pointer, and the list rests meanwhile.</summary>
sealed class SkillDrag(Box area, Picture? frame, Picture? icon, FlipScroll? list, List<Box?> places, Action<int> dropped)
{
    static SkillModel Model => SkillModel.Instance;

    internal void Stop()
    {
        Model.skillDraging = false;
        frame.SetActive(false);
        if (list.Live() is { } pages) pages.locked = false;
    }

    /// <summary>Once a frame. When it is let go over one of the places, that one hears of it.</summary>
    internal void Step()
    {
        if (!Model.skillDraging || frame.Live() is not { } image) return;
        if (list.Live() is { } pages) pages.locked = true;
        if (!image.Owner.Active)
        {
            image.Owner.Active = true;
            if (SkillConfig.Get(Model.skillDragId) is { } row) icon.SetSprite(row.IconName);
        }
        if (area.ToLocal(Input.Position, null, out var at)) image.At.LocalPosition = new(at, 0);
        if (Input.ButtonHeld()) return;
        Stop();
        int target = Under(Centre(image.Box));
        if (target >= 0) dropped(target);
    }

    int Under(Vector2 point)
    {
        for (int i = 0; i < places.Count; i++)
            if (places[i].Live() is { Owner.ActiveInTree: true } place && Vector2.Distance(Centre(place), point) < place.Width / 2) return i;
        return -1;
    }

    Vector2 Centre(Box box) => area.At.ToLocal(box.At.ToWorld(new(box.Inner.Min + box.Size / 2, 0))) is var at ? new(at.X, at.Y) : default;
}
