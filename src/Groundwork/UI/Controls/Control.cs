namespace Groundwork;

/// <summary>
/// Base of all controls. They only work while they and all groups around them are interactable, and show their state by tinting a widget.
/// </summary>
public abstract class Control : Component, ITakesDown, ITakesUp, ITakesEnter, ITakesExit
{
    [Kept] bool interactable = true;
    [Kept] Drawable? target;
    [Kept] Tint hoverTint = new(.9f, .9f, .9f), pressedTint = new(.75f, .75f, .75f), disabledTint = new(.6f, .6f, .6f, .8f);
    bool isHovered, pressed, looksDisabled;
    Tint contentTint = Tint.White;

    public bool Interactable { get => interactable; set { interactable = value; ShowState(); } }
    /// <summary>True if the control looks disabled but can be pressed, because a press tells the player what is missing.</summary>
    public bool LooksDisabled { get => looksDisabled; set { looksDisabled = value; ShowState(); } }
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
        bool isOff = !interactable || looksDisabled;
        var tint = isOff ? disabledTint : Tint.White;
        if (contentTint != tint) OnShade(contentTint = tint);
        if (Target is not { } shown) return;
        shown.StateTint = isOff ? disabledTint : pressed && isHovered ? pressedTint : isHovered ? hoverTint : Tint.White;
    }

    /// <summary>Runs when the control begins or stops to look disabled.</summary>
    /// <param name="tint">White for an enabled control.</param>
    protected virtual void OnShade(Tint tint) { }
}

/// <summary>A button with a list of actions for clicks.</summary>
public class PressButton : Control, ITakesClick
{
    public EventSlots Clicked { get; } = new();

    public virtual void OnClick(PointerEvent e) { if (CanAct) Clicked.Raise(); }

    /// <summary>A disabled button also darkens its texts and pictures. If it is dark, its background alone would hardly differ.</summary>
    protected override void OnShade(Tint tint) => Shade(At, tint);

    static void Shade(Transform parent, Tint tint)
    {
        foreach (var child in parent.Children)
        {
            if (child.Owner.Get<Control>() is not null) continue;
            if (child.Owner.Get<Drawable>() is { } widget) widget.StateTint = tint;
            Shade(child, tint);
        }
    }
}
