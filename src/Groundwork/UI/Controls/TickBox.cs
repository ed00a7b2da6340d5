namespace Groundwork;

/// <summary>A checkbox. Listeners are only called if the state really changes.</summary>
public class TickBox : Control, ITakesClick
{
    [Kept] bool on;
    [Kept] TickGroup? group;
    public EventSlots<bool> Changed { get; } = new();
    /// <summary>Visible while the box is checked.</summary>
    public Drawable? Mark;

    public TickGroup? Group
    {
        get => group.IfAlive();
        set
        {
            Group?.Boxes.Remove(this);
            group = value;
            Group?.AddBox(this);
        }
    }

    public bool IsOn
    {
        get => on;
        set
        {
            if (on == value) return;
            on = value;
            ShowMark();
            if (on) Group?.ClearOthers(this);
            Changed.Raise(on);
        }
    }

    public virtual void OnClick(PointerEvent e)
    {
        if (!CanAct || (on && Group is { AllowsNone: false })) return;
        IsOn = !on;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark();
        Group?.AddBox(this);
    }

    protected internal override void OnDestroyed() => Group?.Boxes.Remove(this);

    void ShowMark() { if (Mark.IfAlive() is { } mark) mark.Owner.Active = on; }
}

/// <summary>A group of checkboxes of which at most one is checked.</summary>
public class TickGroup : Component
{
    internal readonly List<TickBox> Boxes = [];
    public bool AllowsNone;

    /// <summary>The checked box; null if there is none.</summary>
    public TickBox? Chosen => Boxes.Find(static box => box.IsOn);

    internal void AddBox(TickBox box) { if (!Boxes.Contains(box)) Boxes.Add(box); }
    internal void ClearOthers(TickBox checkedBox) { foreach (var box in Boxes.ToArray()) if (!ReferenceEquals(box, checkedBox)) box.IsOn = false; }
}
