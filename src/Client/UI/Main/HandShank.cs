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

    Camera? m_Camera;
    /// <summary>The knob, the ring around it, the ring's arrow, and the area in which the ring may be placed.</summary>
    UIRect m_Fore, m_BackGround, m_Arrow, m_ClampRectTransform;
    Mode m_Mode;
    bool m_HideOnRelease;
    /// <summary>How far the knob can be moved, in interface units.</summary>
    float m_Radius = 1;
    StickAxis? HorizintalAxis, VerticalAxis;

    public HandShankState state { get; private set; } = HandShankState.UnActive;

    public Vector3 center => (m_BackGround.OrNullIfDestroyed()?.At ?? At).Position with { Z = At.Position.Z };

    Vector2 Push => m_Fore.OrNullIfDestroyed() is { } knob ? new(knob.At.Position.X - center.X, knob.At.Position.Y - center.Y) : default;

    public Vector2 CalculateDirection() => state == HandShankState.Active && Push is var way && way != default ? Vector2.Normalize(way) : default;
    public float CalculateSpeedRate() => state == HandShankState.Active ? Math.Clamp(Push.Length() / m_Radius, 0, 1) : 0;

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

    void WriteAxes(Vector2 way) => (HorizintalAxis!.Value, VerticalAxis!.Value) = (way.X, way.Y);

    void ITakesDown.OnDown(PointerEvent at)
    {
        if (!TryGetPosition(at, out var place)) return;
        Hide(false);
        if (m_Arrow.OrNullIfDestroyed() is { } arrow) arrow.Owner.Active = true;
        MoveTo(m_Fore, place);
        MoveTo(m_BackGround, ClampToArea(place));
        RotateArrow();
        state = HandShankState.Active;
        StickAxes.RaiseTouched();
    }

    void ITakesDrag.OnDrag(PointerEvent at)
    {
        if (state != HandShankState.Active || !TryGetPosition(at, out var place)) return;
        var way = new Vector2(place.X - center.X, place.Y - center.Y);
        if (way.Length() < DeadZone) return;
        if (way.Length() > m_Radius) way = Vector2.Normalize(way) * m_Radius;
        MoveTo(m_Fore, center + new Vector3(way, 0));
        RotateArrow();
    }

    void ITakesUp.OnUp(PointerEvent at) => Release();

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
        var way = CalculateDirection();
        WriteAxes(m_Mode == Mode.SpeedAndDirection ? way * CalculateSpeedRate() : way);
        StickAxes.RaiseMoved();
        // Some phones don't report that a finger was lifted.
        if (Input.Touches.Count == 0) Release();
    }

    bool TryGetPosition(PointerEvent at, out Vector3 place)
    {
        if (at.Camera.OrNullIfDestroyed() is { } by) m_Camera = by;
        return Owner.GetOrAdd<UIRect>().ToWorld(at.Position, m_Camera, out place);
    }

    static void MoveTo(UIRect? part, Vector3 place) { if (part.OrNullIfDestroyed() is { } shown) shown.At.Position = place; }

    Vector3 ClampToArea(Vector3 place)
    {
        if (m_ClampRectTransform.OrNullIfDestroyed() is not { } room) return place;
        Span<Vector3> corners = stackalloc Vector3[4];
        room.GetCorners(corners);
        return place with { X = Math.Clamp(place.X, corners[0].X, corners[2].X), Y = Math.Clamp(place.Y, corners[0].Y, corners[2].Y) };
    }

    void RotateArrow()
    {
        if (m_Arrow.OrNullIfDestroyed() is { } arrow && Push is var way && way != default) arrow.At.LocalAngles = new(0, 0, ArrowAngle(way));
    }

    /// <summary>The arrow's angle in degrees: 0 is up, and positive angles turn left.</summary>
    internal static float ArrowAngle(Vector2 way)
    {
        float angle = MathF.Acos(Math.Clamp(way.Y / way.Length(), -1, 1)) * 180 / MathF.PI;
        return way.X > 0 ? 360 - angle : angle;
    }

    public void Hide(bool hide)
    {
        if (m_Fore.OrNullIfDestroyed() is { } knob) knob.Owner.Active = !hide;
        if (m_BackGround.OrNullIfDestroyed() is { } ring) ring.Owner.Active = !hide;
        if (m_Arrow.OrNullIfDestroyed() is { } arrow) arrow.Owner.Active = false;
    }

    public void ResetPosition()
    {
        if (m_ClampRectTransform.OrNullIfDestroyed() is not { } home) return;
        if (m_Fore.OrNullIfDestroyed() is { } knob) knob.Anchored = home.Anchored;
        if (m_BackGround.OrNullIfDestroyed() is { } ring) ring.Anchored = home.Anchored;
    }

    void ReturnToStart()
    {
        Hide(m_HideOnRelease);
        ResetPosition();
    }
}
