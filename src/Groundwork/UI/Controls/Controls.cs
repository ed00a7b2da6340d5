namespace Groundwork;

/// <summary>What all controls share: they act only while they and every group above them are interactable.</summary>
public abstract class Control : Component
{
    [Kept] bool interactable = true;
    [Kept] Drawable? target;
    [Kept] Tint disabledTint = new(.6f, .6f, .6f, .8f);
    public bool Interactable { get => interactable; set => interactable = value; }
    /// <summary>The drawable that shows the control's state by its tint.</summary>
    public Drawable? Target { get => target.Live(); set => target = value; }
    public Tint DisabledTint { get => disabledTint; set => disabledTint = value; }
    /// <summary>Enabled, shown, and interactable with all groups above.</summary>
    public virtual bool CanAct => Runs && Interactable;
}

/// <summary>A button: a list of things to do when it is clicked.</summary>
public class PressButton : Control, ITakesClick, ITakesDown, ITakesUp, ITakesExit
{
    public EventSlots Clicked { get; } = new();
    public virtual void OnDown(PointerEvent at) { }
    public virtual void OnUp(PointerEvent at) { }
    public virtual void OnExit(PointerEvent at) { }
    public virtual void OnClick(PointerEvent at) { if (at.Button == 0 && CanAct) Clicked.Raise(); }
}

/// <summary>On or off; tells its listeners of real changes only.</summary>
public class TickBox : Control, ITakesClick
{
    [Kept] bool on;
    [Kept] TickGroup? group;
    public EventSlots<bool> Changed { get; } = new();
    public Drawable? Mark;
    public TickGroup? Group { get => group.Live(); set => group = value; }
    public bool On { get => on; set => on = value; }
    public virtual void OnClick(PointerEvent at) { }
}

/// <summary>At most one of its boxes is on.</summary>
public class TickGroup : Component
{
    public bool MayAllBeOff;
}

/// <summary>A number within bounds, shown by a fill or a handle and moved by dragging.</summary>
public class SlideBar : Control, ITakesDown, ITakesDrag
{
    [Kept] float minimum, maximum = 1, value;
    public EventSlots<float> Changed { get; } = new();
    public Box? FillBox, Handle;
    public bool Whole;
    public float Minimum { get => minimum; set => minimum = value; }
    public float Maximum { get => maximum; set => maximum = value; }
    public virtual float Value { get => value; set => this.value = value; }
    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuietly(float value) => this.value = value;
    public virtual void OnDown(PointerEvent at) { }
    public virtual void OnDragBegin(PointerEvent at) { }
    public virtual void OnDrag(PointerEvent at) { }
    public virtual void OnDragEnd(PointerEvent at) { }
}

/// <summary>A line or field that the player types into.</summary>
public class TextEntry : Control, ITakesClick
{
    [Kept] string text = "";
    public EventSlots<string> Changed { get; } = new();
    public EventSlots<string> Ended { get; } = new();
    public Label? Shown, Hint;
    /// <summary>In UTF-16 units; 0 = no limit.</summary>
    public int Limit;
    public bool Secret, ManyLines;
    /// <summary>(text, position, character) to the character taken; NUL refuses it. Typed and pasted alike.</summary>
    public Func<string, int, char, char>? Filter;
    public virtual string Text { get => text; set => text = value ?? ""; }
    public bool Focused { get; internal set; }
    public void Focus() { }
    public virtual void OnClick(PointerEvent at) { }
}

public enum ScrollLimit { Free, Springy, Clamped }

/// <summary>A view on a larger content, moved by dragging or the wheel. Positions run from 0 to 1: 1 = top, 0 = left.</summary>
public class ScrollArea : Component, ITakesDragPrepared, ITakesDrag, ITakesWheel
{
    public Box? Content, View;
    public bool Horizontal = true, Vertical = true;
    public float Sensitivity = 1;
    public ScrollLimit Limit = ScrollLimit.Springy;
    public EventSlots<Vector2> Changed { get; } = new();
    public virtual float HorizontalPosition { get; set; }
    public virtual float VerticalPosition { get; set; } = 1;
    public Vector2 Speed { get; set; }
    public virtual void OnDragPrepared(PointerEvent at) { }
    public virtual void OnDragBegin(PointerEvent at) { }
    public virtual void OnDrag(PointerEvent at) { }
    public virtual void OnDragEnd(PointerEvent at) { }
    public virtual void OnWheel(PointerEvent at) { }
}
