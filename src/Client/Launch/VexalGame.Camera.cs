using System.Collections;

// Moves the camera when the hero enters or leaves an area with its own camera position.
public partial class VexalGame
{
    const float Unit = 0.0001f, MoveSeconds = 2, MoveDamping = 0.5f;
    Routine? movingCamera, resetCamera;

    /// <param name="type">Id of the area's row in <see cref="AreaCameraConfig"/>, which stores distance and angles in ten-thousandths (<c>Unit</c>).</param>
    public void MovingCamera(bool start, int type)
    {
        StopRoutine(movingCamera);
        if (start) movingCamera = StartRoutine(MoveToArea(type));
    }

    public void ResetCamera(bool start)
    {
        StopRoutine(resetCamera);
        if (start) resetCamera = StartRoutine(MoveCamera(14, -45, 23, static () => true));
    }

    public void StopAllCameraCo()
    {
        StopRoutine(resetCamera);
        StopRoutine(movingCamera);
    }

    static IEnumerator MoveToArea(int type)
    {
        if (AreaCameraConfig.Get(type) is not { } area || GA_Hero.s_MapSwitching) return Enumerable.Empty<object>().GetEnumerator();
        return MoveCamera(area.Distance * Unit, area.RotX * Unit, area.RotY * Unit, static () => !GA_Hero.s_MapSwitching);
    }

    /// <summary>Moves the camera smoothly and then locks its position. If <c>wanted</c> becomes false, the move stops where it is.</summary>
    static IEnumerator MoveCamera(float distance, float rotationX, float rotationY, Func<bool> wanted)
    {
        if (CameraController.Instance.IfAlive() is not { } camera) yield break;
        camera.AcceptInput = true;
        camera.sceneDistance = distance;
        SetCamera(MoveDamping, MoveDamping);
        for (float secondsLeft = MoveSeconds; wanted() && secondsLeft > 0;)
        {
            secondsLeft -= Clocks.Step;
            yield return null;
        }
        if (!wanted() || camera == null) yield break;
        camera.AcceptInput = false;
        SetCamera(0.1f, 0.02f);

        void SetCamera(float zoom, float rotation)
        {
            (camera.Distance, camera.rotationX, camera.rotationY) = (distance, rotationX, rotationY);
            (camera.ZoomDamping, camera.RotationDamping) = (zoom, rotation);
        }
    }
}
