/// <summary>
/// The camera that follows the hero. This object is at the hero's position and has the viewing angles; the eye is some distance behind it.
/// </summary>
[StepOrder(StepOrderAttribute.Camera)]
public partial class CameraController : Component
{
    /// <summary>A place at which the camera looks for <c>lastTime</c> seconds.</summary>
    public record struct LookAtData(Vector3 position, float rotX, float rotY, float lastTime);

    public static CameraController? Instance { get; private set; }

    /// <summary>Creates the camera at the first login. It draws nothing until a scene of the world switches it on.</summary>
    internal static void Create()
    {
        if (Instance.IfAlive() is not null) return;
        var holder = new TreeObject("GameCamera");
        holder.KeepBetweenScenes();
        holder.Add<CameraController>();
    }

    /// <summary>Parent of the eye. Camera shakes move it.</summary>
    public Transform Node { get; private set; } = null!;
    /// <summary>The eye: the part of the camera that draws the scene.</summary>
    public Camera? CameraObject { get; private set; }
    public Transform? LookAtTarget { get; private set; }
    /// <summary>A second camera and an object that can cover the picture. Both are off until a feature uses them.</summary>
    public Camera? MaskCamera { get; private set; }
    public TreeObject? Mask { get; private set; }

    /// <summary>True while the camera moves to the distance and angle of an area of the map.</summary>
    public bool AcceptInput;
    /// <summary>Distance of the eye, and rotation about the vertical axis and downwards in degrees.</summary>
    public float Distance = 14, sceneDistance = 14, rotationX = -45, rotationY = 23;
    /// <summary>Height above the hero's feet at which the camera looks.</summary>
    public float lookHeight = 2f;
    /// <summary>Smoothing time of camera movements, in seconds.</summary>
    public float MoveDamping = 0.1f, ZoomDamping = 0.1f, RotationDamping = 0.1f;

    /// <summary>True while an animation moves the camera instead of the hero.</summary>
    public bool IsPlayingAnim { get; private set; }

    float originalDistance, originalRotX, originalRotY;
    Vector3 m_MoveVelocity;
    float m_ZoomVelocity, m_CurrentRotationX, m_CurrentRotationY;

    protected override void OnCreated()
    {
        Instance = this;
        Node = new TreeObject(nameof(Node), At).At;
        CameraObject = new TreeObject("Eye", Node).Add<Camera>(eye => (eye.Enabled, eye.FieldOfView, eye.Far) = (false, 40, 450));
        CameraObject.Owner.Add<WorldPointer>(finger => finger.Mask = LayerUtility.MonsterMask | LayerUtility.PlayerMask);
        MaskCamera = new TreeObject(nameof(MaskCamera), CameraObject.At).Add<Camera>(eye => (eye.Enabled, eye.Clears, eye.Order) =
            (false, ClearMode.Depth, 1));
        Mask = new TreeObject(nameof(Mask), CameraObject.At) { Active = false };
        CameraManager.sceneCamera = CameraObject;
        (originalDistance, originalRotX, originalRotY) = (sceneDistance = Distance, rotationX, rotationY);
        QualityLevelChanged();
        SystemSetting.qualityLevelChangeEvent += QualityLevelChanged;
    }

    protected override void OnDestroyed()
    {
        SystemSetting.qualityLevelChangeEvent -= QualityLevelChanged;
        LookAtTarget = null;
        if (CameraManager.sceneCamera == CameraObject) CameraManager.sceneCamera = null;
        if (ReferenceEquals(Instance, this)) Instance = null;
    }

    /// <summary>With lower quality, fewer layers of fight effects are drawn.</summary>
    public void QualityLevelChanged()
    {
        if (CameraObject.IfAlive() is not { } eye) return;
        var quality = SystemSetting.GetCurrentQualityLevel();
        eye.Mask |= LayerUtility.BattleEffectLowMask;
        ShowLayers(LayerUtility.BattleEffectMidMask, quality >= GameQuality.Medium);
        ShowLayers(LayerUtility.BattleEffectHighMask, quality >= GameQuality.High);

        void ShowLayers(int layers, bool on) => eye.Mask = on ? eye.Mask | layers : eye.Mask & ~layers;
    }

    Vector3 GetAimPoint(Transform target) => target.Position + new Vector3(0, lookHeight, 0);

    /// <summary>The object that the camera follows, or null.</summary>
    public void SetLookTarget(Transform? target) => LookAtTarget = target;

    /// <summary>Moves the camera to its place at once, without smoothing.</summary>
    public void Apply()
    {
        if (LookAtTarget is not { Owner.IsDestroyed: false } target) return;
        (At.Position, At.Angles) = (GetAimPoint(target), new(rotationY, rotationX, 0));
        if (CameraObject.IfAlive() is { } eye) eye.At.LocalPosition = new(0, 0, -GetFreeDistance(rotationY));
        m_MoveVelocity = default;
        m_ZoomVelocity = 0;
        m_CurrentRotationX = 0;
        m_CurrentRotationY = 0;
    }

    /// <summary>Resets the camera when the map changes.</summary>
    public void ResetOriginal()
    {
        VexalGame.Instance.StopAllCameraCo();
        StopRoutines();
        (RotationDamping, ZoomDamping, anglesBeforeLook) = (0.02f, 0.02f, null);
        Distance = sceneDistance = originalDistance;
        (rotationX, rotationY) = (originalRotX, originalRotY);
        if (!IsPlayingAnim) return;
        // The player has left the old map during a flight over it, for example by skipping the prologue.
        Owner.Get<ClipPlayer>()?.Stop();
        OnAnimationOver();
        Apply();
    }

    /// <summary>
    /// Trees and posts between the eye and the hero become transparent around the hero: centre of this area above his feet, and its radius.
    /// </summary>
    const float CutoutHeight = 1.2f, CutoutRadius = 1.5f;

    /// <summary>Runs after all actors have moved. Otherwise the hero would seem to shake.</summary>
    protected override void OnLateStep()
    {
        if (CameraObject is { } seeing) seeing.FollowedSphere = LookAtTarget is { Owner.IsDestroyed: false } hero && !IsPlayingAnim
            ? new(hero.Position + new Vector3(0, CutoutHeight, 0), CutoutRadius) : default;
        float step = Clocks.Step;
        if (IsPlayingAnim || step <= 0) return;
        var angles = At.Angles;
        float pitch = rotationY + GetRiseAngle();
        bool isNormalPitch = pitch == rotationY && MathF.Abs(angles.X - pitch) < 1;
        At.Angles = new(Smoothing.DampAngle(angles.X, pitch, ref m_CurrentRotationY, isNormalPitch ? RotationDamping : RiseSeconds, step),
            Smoothing.DampAngle(angles.Y, rotationX, ref m_CurrentRotationX, RotationDamping, step), 0);
        if (LookAtTarget is { Owner.IsDestroyed: false } target)
            At.Position = Smoothing.Damp(At.Position, GetAimPoint(target), ref m_MoveVelocity, MoveDamping, step);
        if (CameraObject.IfAlive() is not { } eye) return;
        float currentDistance = -eye.At.LocalPosition.Z, free = GetFreeDistance(pitch);
        // The eye moves slowly because of an obstacle. Otherwise it would jump to the hero's neck and back at every post and roof that he passes.
        float damping = free < Distance ? RiseSeconds : ZoomDamping;
        eye.At.LocalPosition = new(0, 0, -Smoothing.Damp(currentDistance, free, ref m_ZoomVelocity, damping, step));
    }
}

/// <summary>Camera distance and angles in an area of a map, in ten-thousandths.</summary>
public class AreaCameraConfig : TableRow<AreaCameraConfig>
{
    public int AreaID, Distance, RotX, RotY;
}
