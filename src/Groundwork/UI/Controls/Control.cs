namespace Groundwork;

/// <summary>
/// Base of all controls. They only work while they and all groups around them are interactable, and show their state by tinting a widget.
/// </summary>
public abstract class Control : Component, ITakesDown, ITakesUp, ITakesEnter, ITakesExit
{
    [Kept] bool interactable = true;
    [Kept] Drawable? target;
    [Kept] Tint hoverTint = new(.9f, .9f, .9f), pressedTint = new(.75f, .75f, .75f), disabledTint = new(.6f, .6f, .6f, .8f);
    bool isHovered, pressed;

    public bool Interactable { get => interactable; set { interactable = value; ShowState(); } }
    /// <summary>The widget that is tinted.</summary>
    public Drawable? Target { get => target.IfAlive(); set { target = value; ShowState(); } }
    public Tint HoverTint { get => hoverTint; set { hoverTint = value; ShowState(); } }
    public Tint PressedTint { get => pressedTint; set { pressedTint = value; ShowState(); } }
    public Tint DisabledTint { get => disabledTint; set { disabledTint = value; ShowState(); } }

    /// <summary>True if the control is enabled and active, and if it and all groups around it are interactable.</summary>
    public virtual bool CanAct
    {
        get
        {
            if (!IsActiveAndEnabled || !interactable) return false;
            for (var at = At; at is not null; at = at.Parent)
                if (at.Owner.Get<GroupFade>() is { IsActiveAndEnabled: true, Interactable: false }) return false;
            return true;
        }
    }

    protected bool IsPressed => pressed;

    public virtual void OnDown(PointerEvent e) => SetPointerState(isHovered, true);
    public virtual void OnUp(PointerEvent e) => SetPointerState(isHovered, false);
    public virtual void OnEnter(PointerEvent e) => SetPointerState(true, pressed);
    public virtual void OnExit(PointerEvent e) => SetPointerState(false, pressed);

    protected internal override void OnEnabled() => ShowState();
    protected internal override void OnDisabled() => SetPointerState(false, false);

    void SetPointerState(bool isOver, bool isDown)
    {
        (isHovered, pressed) = (isOver, isDown);
        ShowState();
    }

    void ShowState()
    {
        if (Target is not { } shown) return;
        shown.StateTint = !interactable ? disabledTint : pressed && isHovered ? pressedTint : isHovered ? hoverTint : Tint.White;
    }
}

/// <summary>A button with a list of actions for clicks.</summary>
public class PressButton : Control, ITakesClick
{
    public EventSlots Clicked { get; } = new();
    public virtual void OnClick(PointerEvent e) { if (CanAct) Clicked.Raise(); }
}
