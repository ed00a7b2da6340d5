/// <summary>
/// The camera that follows the hero: its object stands where he is and looks his way, the eye hangs behind it at a distance.
/// </summary>
[StepOrder(StepOrderAttribute.Camera)]
public partial class CameraController : Component
{
    /// <summary>A look that the camera takes for a while.</summary>
    public record struct LookAtData(Vector3 position, float rotX, float rotY, float lastTime);

    public static CameraController? Instance { get; private set; }

    /// <summary>There is one from the first login on; it draws nothing until a stage of the world needs it.</summary>
    internal static void Make()
    {
        if (Instance.Live() is not null) return;
        var home = new TreeObject("GameCamera");
        home.Keep();
        Instance = home.Add<CameraController>();
        Instance.CameraObject = new TreeObject("Eye", home.At).Add<Viewer>(eye => (eye.Enabled, eye.FieldOfView, eye.Far) = (false, 40, 450));
        Instance.CameraObject.Owner.Add<SolidPointer>(finger => finger.Mask = LayerUtility.MonsterMask | LayerUtility.PlayerMask);
        Instance.QualityLevelChanged();
    }

    /// <summary>Draws as finely as the player wants it.</summary>
    [StandIn("the quality of pictures")] public void QualityLevelChanged() { }

    /// <summary>What the camera sees with.</summary>
    public Viewer? CameraObject { get; private set; }
    public Placement? LookAtTarget { get; private set; }

    /// <summary>The camera takes what is set below; else it ends its way and stays.</summary>
    public bool AcceptInput;
    /// <summary>How far behind, and the turn about the vertical and down, in degrees.</summary>
    public float Distance = 14, sceneDistance = 14, rotationX = -45, rotationY = 23;
    /// <summary>The height above his feet at which it aims.</summary>
    public float lookHeight = 2f;
    /// <summary>Seconds that the camera lags behind what is set.</summary>
    public float MoveDamping = 0.1f, ZoomDamping = 0.1f, RotationDamping = 0.1f;

    /// <summary>A clip moves the camera instead of the hero.</summary>
    public bool IsPlayingAnim { get; private set; }
    [StandIn("camera motions of the hero's platform")] public void PlayAnimationClip(string name) { }

    Vector3 moveSpeed;
    float zoomSpeed, yawSpeed, pitchSpeed;

    Vector3 Aim(Placement target) => target.Position + new Vector3(0, lookHeight, 0);

    /// <summary>Follows this body, or nobody.</summary>
    public void SetLookTarget(Placement? target) => LookAtTarget = target;

    /// <summary>Goes where it should be at once.</summary>
    public void Apply()
    {
        if (LookAtTarget is not { Owner.Gone: false } target) return;
        (At.Position, At.Angles) = (Aim(target), new(rotationY, rotationX, 0));
        if (CameraObject.Live() is { } eye) eye.At.LocalPosition = new(0, 0, -Distance);
        (moveSpeed, zoomSpeed, yawSpeed, pitchSpeed) = (default, 0, 0, 0);
    }

    /// <summary>After everybody has moved, or the hero would tremble before it.</summary>
    protected override void OnLateStep()
    {
        float step = Clocks.Step;
        if (step <= 0) return;
        var turned = At.Angles;
        At.Angles = new(Smoothing.DampAngle(turned.X, rotationY, ref pitchSpeed, RotationDamping, step),
            Smoothing.DampAngle(turned.Y, rotationX, ref yawSpeed, RotationDamping, step), 0);
        if (LookAtTarget is { Owner.Gone: false } target) At.Position = Smoothing.Damp(At.Position, Aim(target), ref moveSpeed, MoveDamping, step);
        if (CameraObject.Live() is { } eye)
            eye.At.LocalPosition = new(0, 0, -Smoothing.Damp(-eye.At.LocalPosition.Z, Distance, ref zoomSpeed, ZoomDamping, step));
    }
}

/// <summary>How the camera looks at the hero in an area of a map, in ten thousandths.</summary>
public class AreaCameraConfig : TableRow<AreaCameraConfig>
{
    public int AreaID, Distance, RotX, RotY;
}
