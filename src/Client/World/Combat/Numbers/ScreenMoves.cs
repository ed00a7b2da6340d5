namespace Vexal.UI;

/// <summary>Moves an object over the screen for some time.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class ScreenDiffuseMove : Component
{
    public enum DiffuseType { MoveUp, MoveDown, MoveLeft, MoveRight, RelativePosition, ReversalRelativePosition }

    DiffuseType m_MoveType;
    float m_Speed = 10, m_Duration = 1, m_Delay;
    TweenCurve? m_SpeedRatioCurve;
    bool m_IsLocal = true, disableOnEnd = true;
    double beginTime, endTime;
    Vector2 direction = Vector2.UnitY;

    public DiffuseType moveType => m_MoveType;
    public float speed { get => m_Speed; set => m_Speed = value; }
    public float duration { get => m_Duration; set => m_Duration = value; }
    public float delay { get => m_Delay; set => m_Delay = value; }
    public bool isLocal => m_IsLocal;

    internal void Set(DiffuseType type, float pace, float time) => (m_MoveType, m_Speed, m_Duration) = (type, pace, time);

    /// <summary>Moves the object back to its original position.</summary>
    internal void ResetPosition() { if (Get<UIRect>() is { } box) box.Anchored = default; else At.LocalPosition = default; }

    /// <summary>Starts to move away from the middle of the screen.</summary>
    public void Begin(bool disableOnEnd)
    {
        var from = At.Position;
        Begin(new Vector3(m_MoveType == DiffuseType.ReversalRelativePosition ? -from.X : from.X, from.Y, 0), disableOnEnd, reversed: false);
    }

    public void Begin(Vector3 direction, bool disableOnEnd) => Begin(direction, disableOnEnd, m_MoveType == DiffuseType.ReversalRelativePosition);

    void Begin(Vector3 towards, bool disableOnEnd, bool reversed)
    {
        beginTime = Clocks.ExactGame + m_Delay;
        (endTime, this.disableOnEnd) = (beginTime + m_Duration, disableOnEnd);
        var flat = new Vector2(towards.X, towards.Y);
        flat = flat == default ? default : Vector2.Normalize(flat);
        Vector2? chosen = m_MoveType switch
        {
            DiffuseType.MoveUp => Vector2.UnitY,
            DiffuseType.MoveDown => -Vector2.UnitY,
            DiffuseType.MoveLeft => -Vector2.UnitX,
            DiffuseType.MoveRight => Vector2.UnitX,
            DiffuseType.RelativePosition or DiffuseType.ReversalRelativePosition => reversed ? flat with { Y = -flat.Y } : flat,
            _ => null,
        };
        if (chosen is { } unit) direction = unit * m_Speed;
        Enabled = true;
        if (!Owner.IsActiveInTree) Owner.Active = true;
    }

    protected override void OnLateStep()
    {
        double now = Clocks.ExactGame;
        if (now < beginTime) return;
        if (now >= endTime)
        {
            if (disableOnEnd) Enabled = false;
            return;
        }
        var step = direction * (Clocks.Step * (m_SpeedRatioCurve?.Evaluate((float)(now - beginTime) / m_Duration) ?? 1));
        if (m_IsLocal && Get<UIRect>() is { } box) box.Anchored += step;
        else if (m_IsLocal) At.LocalPosition += new Vector3(step, 0);
        else At.Position += new Vector3(step, 0);
    }
}

/// <summary>Follows an actor on the screen but ignores changes of the actor's height, for example jumps.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class FollowTargetIgnoreY : Component
{
    Transform? m_Target;
    Camera? m_Camera;
    float yRecord;

    public void Follow(Transform target, Camera camera) => (m_Target, m_Camera, yRecord) = (target, camera, target.Position.Y);

    protected override void OnLateStep()
    {
        if (m_Target is not { Owner.IsDestroyed: false } target || m_Camera.IfAlive() is not { } eye) return;
        At.Position = CameraUtility.ConvertToUIPosition(eye, target.Position with { Y = yRecord })
            with { Z = WindowCenter.Instance.uiRoot.At.Position.Z };
    }
}
