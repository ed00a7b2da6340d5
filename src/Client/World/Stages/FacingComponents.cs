// Components that turn objects to the camera or to a target, or adapt the camera to the screen.

/// <summary>Widens the camera's angle on narrow screens, so that it shows the same width as on the screen for which the scene was made.</summary>
public class AdaptiveCameraFOV : Component
{
    protected override void OnCreated()
    {
        if (Owner.Get<Camera>() is not { } eye) return;
        float designRatio = Constants.DESIGN_RESOLUTION.X / Constants.DESIGN_RESOLUTION.Y,
            screenRatio = (float)ScreenSpace.Width / ScreenSpace.Height;
        if (screenRatio < designRatio) eye.FieldOfView *= designRatio / screenRatio;
    }
}

/// <summary>Marks the camera to which <see cref="FacingMainCamera"/> turns.</summary>
[PublicApi] public class MainCemeraSign : Component
{
    protected override void OnEnabled() => FacingMainCamera.mainCemaraTransform = At;
}

/// <summary>Turns a flat picture to the camera.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class FacingMainCamera : Component
{
    public static Transform? mainCemaraTransform;

    protected override void OnLateStep()
    {
        if (mainCemaraTransform is not { Owner.IsDestroyed: false }
            && (mainCemaraTransform = CameraController.Instance.IfAlive()?.CameraObject.IfAlive()?.At) is null) return;
        var direction = At.Position - mainCemaraTransform.Position;
        if (direction != default) At.Forward = Vector3.Normalize(direction);
    }
}

/// <summary>Turns an object horizontally to a target, for example the arrow at the hero's feet.</summary>
public class FacingTargetY : Component
{
    public Transform? target;

    protected override void OnStep()
    {
        if (target is not { Owner.IsDestroyed: false } goal) return;
        var direction = (goal.Position - At.Position) with { Y = 0 };
        if (direction != default) At.Forward = Vector3.Normalize(direction);
    }
}
