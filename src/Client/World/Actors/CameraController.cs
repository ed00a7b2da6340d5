/// <summary>The camera that follows the hero.</summary>
public partial class CameraController : Component
{
    /// <summary>A look that the camera takes for a while.</summary>
    public record struct LookAtData(Vector3 position, float rotX, float rotY, float lastTime);

    public static CameraController? Instance { get; private set; }

    /// <summary>Goes where it should be at once.</summary>
    public void Apply() { }
}
