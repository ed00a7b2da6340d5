/// <summary>The camera that follows the hero.</summary>
public partial class CameraController : Component
{
    /// <summary>A look that the camera takes for a while.</summary>
    public record struct LookAtData(Vector3 position, float rotX, float rotY, float lastTime);

    public static CameraController? Instance { get; private set; }

    /// <summary>There is one from the first login on; it neither moves nor draws until a stage of the world needs it.</summary>
    internal static void Make()
    {
        if (Instance.Live() is not null) return;
        var home = new TreeObject("GameCamera");
        home.Keep();
        Instance = home.Add<CameraController>();
        Instance.CameraObject = home.Add<Viewer>(viewer => viewer.Enabled = false);
        Instance.QualityLevelChanged();
    }

    /// <summary>Draws as finely as the player wants it.</summary>
    public void QualityLevelChanged() { }

    /// <summary>What the camera sees with.</summary>
    public Viewer? CameraObject { get; private set; }

    /// <summary>The camera takes what is set below; else it ends its way and stays.</summary>
    public bool AcceptInput;
    public float Distance, sceneDistance, rotationX, rotationY;
    /// <summary>Seconds that the camera lags behind what is set.</summary>
    public float ZoomDamping, RotationDamping;

    /// <summary>Follows this body, or nobody.</summary>
    public void SetLookTarget(Placement? target) { }
    /// <summary>Goes where it should be at once.</summary>
    public void Apply() { }
}

/// <summary>How the camera looks at the hero in an area of a map, in ten thousandths.</summary>
public class AreaCameraConfig : TableRow<AreaCameraConfig>
{
    public int AreaID, Distance, RotX, RotY;
}
