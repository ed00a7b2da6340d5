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
        home.Add<CameraController>();
    }

    /// <summary>Trembles when a blow shakes the picture; the eye hangs below it.</summary>
    public Placement Node { get; private set; } = null!;
    /// <summary>What the camera sees with.</summary>
    public Viewer? CameraObject { get; private set; }
    public Placement? LookAtTarget { get; private set; }
    /// <summary>A second eye and something to cover the picture, off until a feature wants them.</summary>
    public Viewer? MaskCamera { get; private set; }
    public TreeObject? Mask { get; private set; }

    /// <summary>An area of the map moves the camera to a look of its own.</summary>
    public bool AcceptInput;
    /// <summary>How far behind, and the turn about the vertical and down, in degrees.</summary>
    public float Distance = 14, sceneDistance = 14, rotationX = -45, rotationY = 23;
    /// <summary>The height above his feet at which it aims.</summary>
    public float lookHeight = 2f;
    /// <summary>Seconds that the camera lags behind what is set.</summary>
    public float MoveDamping = 0.1f, ZoomDamping = 0.1f, RotationDamping = 0.1f;

    /// <summary>A clip moves the camera instead of the hero.</summary>
    public bool IsPlayingAnim { get; private set; }

    float originalDistance, originalRotX, originalRotY;
    Vector3 m_MoveVelocity;
    float m_ZoomVelocity, m_CurrentRotationX, m_CurrentRotationY;

    protected override void OnCreated()
    {
        Instance = this;
        Node = new TreeObject(nameof(Node), At).At;
        CameraObject = new TreeObject("Eye", Node).Add<Viewer>(eye => (eye.Enabled, eye.FieldOfView, eye.Far) = (false, 40, 450));
        CameraObject.Owner.Add<SolidPointer>(finger => finger.Mask = LayerUtility.MonsterMask | LayerUtility.PlayerMask);
        MaskCamera = new TreeObject(nameof(MaskCamera), CameraObject.At).Add<Viewer>(eye => (eye.Enabled, eye.Clears, eye.Order) = (false, Clears.Depth, 1));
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

    /// <summary>The lower the quality, the fewer lights of a fight are drawn.</summary>
    public void QualityLevelChanged()
    {
        if (CameraObject.Live() is not { } eye) return;
        var quality = SystemSetting.GetCurrentQualityLevel();
        eye.Mask |= LayerUtility.BattleEffectLowMask;
        Draw(LayerUtility.BattleEffectMidMask, quality >= GameQuality.Medium);
        Draw(LayerUtility.BattleEffectHighMask, quality >= GameQuality.High);

        void Draw(int layers, bool on) => eye.Mask = on ? eye.Mask | layers : eye.Mask & ~layers;
    }

    Vector3 Aim(Placement target) => target.Position + new Vector3(0, lookHeight, 0);

    /// <summary>Follows this body, or nobody.</summary>
    public void SetLookTarget(Placement? target) => LookAtTarget = target;

    /// <summary>Goes where it should be at once.</summary>
    public void Apply()
    {
        if (LookAtTarget is not { Owner.Gone: false } target) return;
        (At.Position, At.Angles) = (Aim(target), new(rotationY, rotationX, 0));
        if (CameraObject.Live() is { } eye) eye.At.LocalPosition = new(0, 0, -Free(rotationY));
        (m_MoveVelocity, m_ZoomVelocity, m_CurrentRotationX, m_CurrentRotationY) = (default, 0, 0, 0);
    }

    /// <summary>Another map: as if nothing had ever moved it.</summary>
    public void ResetOriginal()
    {
        VexalGame.Instance.StopAllCameraCo();
        StopRoutines();
        (RotationDamping, ZoomDamping, lookTurn) = (0.02f, 0.02f, null);
        Distance = sceneDistance = originalDistance;
        (rotationX, rotationY) = (originalRotX, originalRotY);
    }

    /// <summary>Trees, posts and great beasts between the eye and the hero let him be seen: so high above his feet, and so wide around him.</summary>
    const float Chest = 1.2f, Opening = 1.5f;

    /// <summary>After everybody has moved, or the hero would tremble before it.</summary>
    protected override void OnLateStep()
    {
        if (CameraObject is { } seeing) seeing.FollowedSphere = LookAtTarget is { Owner.Gone: false } hero && !IsPlayingAnim ? new(hero.Position + new Vector3(0, Chest, 0), Opening) : default;
        float step = Clocks.Step;
        if (IsPlayingAnim || step <= 0) return;
        var turned = At.Angles;
        float pitch = rotationY + Lift();
        bool level = pitch == rotationY && MathF.Abs(turned.X - pitch) < 1;
        At.Angles = new(Smoothing.DampAngle(turned.X, pitch, ref m_CurrentRotationY, level ? RotationDamping : Rises, step),
            Smoothing.DampAngle(turned.Y, rotationX, ref m_CurrentRotationX, RotationDamping, step), 0);
        if (LookAtTarget is { Owner.Gone: false } target) At.Position = Smoothing.Damp(At.Position, Aim(target), ref m_MoveVelocity, MoveDamping, step);
        if (CameraObject.Live() is not { } eye) return;
        float now = -eye.At.LocalPosition.Z, free = Free(At.Angles.X);
        // It comes near at once and draws back slowly, or it would pump behind every gate.
        eye.At.LocalPosition = new(0, 0, -Smoothing.Damp(now, free, ref m_ZoomVelocity, free > now && free < Distance ? Rises : ZoomDamping, step));
    }
}

/// <summary>How the camera looks at the hero in an area of a map, in ten thousandths.</summary>
public class AreaCameraConfig : TableRow<AreaCameraConfig>
{
    public int AreaID, Distance, RotX, RotY;
}
