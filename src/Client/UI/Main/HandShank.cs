namespace Vexal.UI;

/// <summary>
/// The virtual joystick for the left thumb. It moves to where the player presses. Its direction is written to the axes "Horizontal" and
/// "Vertical", which <see cref="StickAxes"/> passes on to the code that moves the hero.
/// </summary>
public partial class HandShank : Component, IMainInterfacePart, ITakesDown, ITakesDrag, ITakesUp
{
    /// <summary>OnlyDirection writes only the direction to the axes, SpeedAndDirection also how far the stick is pushed.</summary>
    public enum Mode { OnlyDirection, SpeedAndDirection }
    public enum HandShankState { Active, UnActive }

    /// <summary>Movements smaller than this are ignored.</summary>
    const float DeadZone = 0.001f;
    /// <summary>A shorter press without movement is a click on whoever stands behind the stick.</summary>
    const float MaxClickSeconds = 0.3f;

    Camera? m_Camera;
    /// <summary>The knob, the ring around it, the ring's arrow, and the area in which the ring may be placed.</summary>
    UIRect m_Fore, m_BackGround, m_Arrow, m_ClampRectTransform;
    Mode m_Mode;
    bool m_HideOnRelease;
    /// <summary>How far the knob can be moved, in interface units.</summary>
    float m_Radius = 1;
    StickAxis? HorizintalAxis, VerticalAxis;

    float pressTime;

    public HandShankState state { get; private set; } = HandShankState.UnActive;

    public Vector3 center => (m_BackGround.IfAlive()?.At ?? At).Position with { Z = At.Position.Z };

    Vector2 StickOffset => m_Fore.IfAlive() is { } knob ? new(knob.At.Position.X - center.X, knob.At.Position.Y - center.Y) : default;

    public Vector2 CalculateDirection() =>
        state == HandShankState.Active && StickOffset is var direction && direction != default ? Vector2.Normalize(direction) : default;
    public float CalculateSpeedRate() => state == HandShankState.Active ? Math.Clamp(StickOffset.Length() / m_Radius, 0, 1) : 0;

    /// <summary>True if the stick is hidden because the hero can't move in this dungeon.</summary>
    bool isHiddenByDungeon;

    protected override void OnCreated() => ReturnToStart();

    void IMainInterfacePart.Init()
    {
        // Changes the visibility only if this code hid the stick. Other code also hides it and shows it again itself.
        if (isHiddenByDungeon == DungeonOpenTimeConfig.CanMove) (Owner.Active, isHiddenByDungeon) = (isHiddenByDungeon, !isHiddenByDungeon);
    }

    void IMainInterfacePart.UnInit() { }

    protected override void OnEnabled()
    {
        StickAxes.Register(HorizintalAxis ??= new(StickAxes.Horizontal));
        StickAxes.Register(VerticalAxis ??= new(StickAxes.Vertical));
        ReturnToStart();
        state = HandShankState.UnActive;
    }

    protected override void OnDisabled()
    {
        // Only if this stick is in use, because the keyboard may be controlling the hero.
        if (state == HandShankState.Active) StickAxes.RaiseLifted();
        state = HandShankState.UnActive;
        WriteAxes(default);
        StickAxes.Unregister(HorizintalAxis!);
        StickAxes.Unregister(VerticalAxis!);
    }

    void WriteAxes(Vector2 direction) => (HorizintalAxis!.Value, VerticalAxis!.Value) = (direction.X, direction.Y);

    static bool IsMouse(PointerEvent at) => at.Finger < 0;

    /// <summary>The mouse moves the stick only by dragging. Its clicks go to what is behind the stick.</summary>
    void ITakesDown.OnDown(PointerEvent at) { if (!IsMouse(at)) Press(at); }
    void ITakesDrag.OnDragBegin(PointerEvent at) { if (IsMouse(at)) Press(at); }

    void Press(PointerEvent at)
    {
        if (!TryGetPosition(at, at.PressedAt, out var position)) return;
        Hide(false);
        if (m_Arrow.IfAlive() is { } arrow) arrow.Owner.Active = true;
        MoveTo(m_Fore, position);
        MoveTo(m_BackGround, ClampToArea(position));
        RotateArrow();
        pressTime = Clocks.Real;
        state = HandShankState.Active;
        StickAxes.RaiseTouched();
    }

    void ITakesDrag.OnDrag(PointerEvent at)
    {
        if (state != HandShankState.Active || !TryGetPosition(at, at.Position, out var position)) return;
        var direction = new Vector2(position.X - center.X, position.Y - center.Y);
        if (direction.Length() < DeadZone) return;
        if (direction.Length() > m_Radius) direction = Vector2.Normalize(direction) * m_Radius;
        MoveTo(m_Fore, center + new Vector3(direction, 0));
        RotateArrow();
    }

    void ITakesUp.OnUp(PointerEvent at)
    {
        bool isClick = !at.Dragging && (IsMouse(at) || state == HandShankState.Active && Clocks.Real - pressTime < MaxClickSeconds);
        Release();
        if (!isClick) return;
        if (Pointer.FindInWorld?.Invoke(at.Position) is { } behind) Click(behind, at);
        else if (IsMouse(at)) UserInputHandler.ClickGround(at.Position);
    }

    static void Click(WorldHit target, PointerEvent at)
    {
        for (var clicked = target.Target.At; clicked is not null; clicked = clicked.Parent)
            if (Pointer.CallHandler<ITakesClick>(clicked.Owner, handler => handler.OnClick(at))) return;
    }

    void Release()
    {
        if (state != HandShankState.Active) return;
        WriteAxes(default);
        ReturnToStart();
        state = HandShankState.UnActive;
        StickAxes.RaiseLifted();
    }

    protected override void OnStep()
    {
        if (state != HandShankState.Active) return;
        var direction = CalculateDirection();
        WriteAxes(m_Mode == Mode.SpeedAndDirection ? direction * CalculateSpeedRate() : direction);
        StickAxes.RaiseMoved();
        // Some phones don't report that a finger was lifted.
        if (Input.Touches.Count == 0) Release();
    }

    bool TryGetPosition(PointerEvent at, Vector2 screen, out Vector3 position)
    {
        if (at.Camera.IfAlive() is { } by) m_Camera = by;
        return Owner.GetOrAdd<UIRect>().ToWorld(screen, m_Camera, out position);
    }

    static void MoveTo(UIRect? part, Vector3 position) { if (part.IfAlive() is { } shown) shown.At.Position = position; }

    Vector3 ClampToArea(Vector3 position)
    {
        if (m_ClampRectTransform.IfAlive() is not { } area) return position;
        Span<Vector3> corners = stackalloc Vector3[4];
        area.GetCorners(corners);
        return position with { X = Math.Clamp(position.X, corners[0].X, corners[2].X), Y = Math.Clamp(position.Y, corners[0].Y, corners[2].Y) };
    }

    void RotateArrow()
    {
        if (m_Arrow.IfAlive() is { } arrow && StickOffset is var direction && direction != default)
            arrow.At.LocalAngles = new(0, 0, GetArrowAngle(direction));
    }

    /// <summary>The arrow's angle in degrees: 0 is up, and positive angles turn left.</summary>
    internal static float GetArrowAngle(Vector2 direction)
    {
        float angle = MathF.Acos(Math.Clamp(direction.Y / direction.Length(), -1, 1)) * 180 / MathF.PI;
        return direction.X > 0 ? 360 - angle : angle;
    }

    public void Hide(bool hide)
    {
        if (m_Fore.IfAlive() is { } knob) knob.Owner.Active = !hide;
        if (m_BackGround.IfAlive() is { } ring) ring.Owner.Active = !hide;
        if (m_Arrow.IfAlive() is { } arrow) arrow.Owner.Active = false;
    }

    public void ResetPosition()
    {
        if (m_ClampRectTransform.IfAlive() is not { } area) return;
        if (m_Fore.IfAlive() is { } knob) knob.Anchored = area.Anchored;
        if (m_BackGround.IfAlive() is { } ring) ring.Anchored = area.Anchored;
    }

    void ReturnToStart()
    {
        Hide(m_HideOnRelease);
        ResetPosition();
    }
}
