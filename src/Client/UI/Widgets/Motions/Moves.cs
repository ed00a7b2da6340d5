namespace Vexal.UI
{
    /// <summary>Moves a rectangle at constant speed. If it is stopped early, it jumps to its target.</summary>
    public class UILinerMove : Component
    {
        float m_Duration, timer = float.MaxValue;
        Vector2 m_From, m_To;

        public float duration { get => m_Duration; set => m_Duration = value; }
        public Vector2 from { get => m_From; set => m_From = value; }
        public Vector2 to { get => m_To; set => m_To = value; }
        public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

        public void Begin()
        {
            if (duration < 0) return;
            if (!Owner.IsActiveInTree) { Stop(); return; }
            timer = 0;
            rectTransform.Anchored = from;
        }

        public void Stop()
        {
            timer = float.MaxValue;
            rectTransform.Anchored = to;
        }

        protected override void OnDisabled() { if (timer < duration) Stop(); }

        protected override void OnLateStep()
        {
            if (timer >= duration) return;
            timer += Clocks.Step;
            rectTransform.Anchored = Vector2.Lerp(from, to, Math.Clamp(timer / duration, 0, 1));
        }
    }
}

/// <summary>Moves smoothly to a position, then calls back and removes itself.</summary>
public class SmoothMove : Component
{
    const float checkDistance = 0.01f;

    public Vector3 targetPosition;
    public float smoothTime;
    public bool isLocal;
    Action? callBack;
    Vector3 refPosition;
    bool startSmooth;

    public static void MoveTo(TreeObject gameObject, Vector3 targetPosition, float smoothTime, bool isLocal, Action? callBack) =>
        gameObject.GetOrAdd<SmoothMove>().MoveTo(targetPosition, smoothTime, isLocal, callBack);

    public void MoveTo(Vector3 targetPosition, float smoothTime, bool isLocal, Action? callBack) =>
        (this.targetPosition, this.smoothTime, this.isLocal, this.callBack, startSmooth) = (targetPosition, smoothTime, isLocal, callBack, true);

    Vector3 CurrentPosition
    {
        get => isLocal ? At.LocalPosition : At.Position;
        set { if (isLocal) At.LocalPosition = value; else At.Position = value; }
    }

    protected override void OnLateStep()
    {
        if (!startSmooth) return;
        if (Vector3.Distance(CurrentPosition, targetPosition) > checkDistance)
        {
            CurrentPosition = Smoothing.Damp(CurrentPosition, targetPosition, ref refPosition, smoothTime, Clocks.Step);
            return;
        }
        CurrentPosition = targetPosition;
        End();
        // The callback may have started another move.
        if (!startSmooth) Destroy();
    }

    /// <summary>Ends the move if the object is hidden, so that the callback isn't lost.</summary>
    protected override void OnDisabled() => End();

    void End()
    {
        var callback = callBack;
        (callBack, startSmooth) = (null, false);
        callback?.Invoke();
    }
}

public static class Bezier
{
    public static Vector3 BezierCurve(Vector3 P0, Vector3 P1, Vector3 P2, float t) => (1 - t) * (1 - t) * P0 + 2 * (1 - t) * t * P1 + t * t * P2;
    public static Vector3 BezierCurve(Vector3 P0, Vector3 P1, Vector3 P2, Vector3 P3, float t) =>
        (1 - t) * (1 - t) * (1 - t) * P0 + 3 * (1 - t) * (1 - t) * t * P1 + 3 * t * t * (1 - t) * P2 + t * t * t * P3;
}

/// <summary>Moves along a curve and hides the object at its end.</summary>
public class BezierMove : Component
{
    public float duration = 2;
    float timer;
    Vector3 p1, p2, p3;
    Action? onEnd;
    bool isMoving;

    /// <param name="p2">Control point of the curve.</param>
    public void Begin(Vector3 p1, Vector3 p2, Vector3 p3, Action? onEnd)
    {
        this.p1 = p1;
        this.p2 = p2;
        this.p3 = p3;
        this.onEnd = onEnd;
        timer = 0;
        isMoving = true;
        Owner.Active = true;
    }

    protected override void OnLateStep()
    {
        if (!isMoving) return;
        timer += Clocks.Step;
        At.Position = Bezier.BezierCurve(p1, p2, p3, duration > 0 ? Math.Clamp(timer / duration, 0, 1) : 1);
        if (timer <= duration) return;
        var callback = onEnd;
        (onEnd, isMoving) = (null, false);
        Owner.Active = false;
        callback?.Invoke();
    }
}

/// <summary>Moves in circles with increasing speed, then flies to its destination.</summary>
[PublicApi] public class CircleMoveTo : Component
{
    const float FlightSeconds = 0.25f, MinDistance = 0.01f, MaxDirectionDifference = 0.15f;

    /// <summary>Seconds for one circle, and seconds before it may fly to the destination.</summary>
    public float circleTime = 1, duration = 2;
    /// <summary>The distance moved in each step is the speed to the power of <c>ratio</c>.</summary>
    public float ratio = 3, accelerate = 0.2f;
    Vector3 m_Desitination, refPosition;
    float timer, endTime, velocity;
    bool windUp, beginMove;
    Action? onReach;

    public Vector3 destination { get => m_Desitination; set => m_Desitination = value; }

    [PublicApi] public void MoveTo(Vector3 destination, Action? onReach)
    {
        Owner.Active = true;
        this.destination = destination;
        this.onReach = onReach;
        windUp = false;
        velocity = 0;
        refPosition = default;
        (beginMove, endTime) = (true, Clocks.Game + duration);
    }

    protected override void OnFixedStep()
    {
        if (!beginMove) return;
        windUp |= Clocks.Game > endTime && IsNearDestinationSide();
        if (windUp) MoveToDestination(); else MoveInCircle();
    }

    /// <summary>True if the object is on the same side of the origin as its destination.</summary>
    bool IsNearDestinationSide()
    {
        Vector3 destinationDirection = Flat(destination), ownDirection = Flat(At.Position);
        return MathF.Abs(Vector3.Dot(destinationDirection, destinationDirection - ownDirection)) < MaxDirectionDifference;
    }

    static Vector3 Flat(Vector3 vector) => (vector with { Z = 0 }) is var flat && flat.LengthSquared() > 1e-10f ? Vector3.Normalize(flat) : default;

    void MoveToDestination()
    {
        At.Position = Smoothing.Damp(At.Position, destination, ref refPosition, FlightSeconds, Clocks.Step);
        At.LocalPosition = At.LocalPosition with { Z = 0 };
        if (Vector2.Distance(new(At.Position.X, At.Position.Y), new(destination.X, destination.Y)) >= MinDistance) return;
        var callback = onReach;
        (onReach, beginMove) = (null, false);
        Owner.Active = false;
        callback?.Invoke();
    }

    void MoveInCircle()
    {
        velocity += Clocks.Step * accelerate;
        timer = Smoothing.Repeat(timer + Clocks.Step, circleTime);
        float angle = circleTime > 0 ? timer / circleTime * MathF.Tau : 0;
        At.Position += new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0) * MathF.Pow(velocity, ratio);
    }
}

/// <summary>Moves an object along a horizontal circle in steps of whole degrees.</summary>
public class CirclePathController : Component
{
    public Vector3 center;
    public float radius;
    /// <summary>Degrees per step, and the current angle.</summary>
    public int speed, degree;

    protected override void OnCreated() => Repeat(nameof(TestInvoke), 0, 0.03f);

    public void TestInvoke()
    {
        int index = Math.Abs(degree % 360);
        At.Position = center + new Vector3(GeometryConstant.COS_ANGLE_VALUE[index], 0, GeometryConstant.SIN_ANGLE_VALUE[index]) * radius;
        degree += speed;
        degree = degree > 359 ? 0 : degree < 0 ? 359 : degree;
    }
}
