public partial class CameraController
{
    /// <summary>A blow makes the picture tremble; seconds.</summary>
    [StandIn("the shaking of the camera")] public void DoShake(Vector3 direction, float power, float interval, float duration) { }
    [StandIn("the shaking of the camera")] public void StartZoom(float scale, float zoomTime) { }
    /// <summary>Looks at a place for a while, and back.</summary>
    [StandIn("looks of the camera")] public void StartLookAtTarget(LookAtData look) { }
}
