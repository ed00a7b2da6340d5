// What scenes and models hang on their objects so that they turn, and what keeps a camera's view wide.

/// <summary>On narrow screens the camera sees as much from side to side as on the one that the scene was made for.</summary>
public class AdaptiveCameraFOV : Component
{
    protected override void OnCreated()
    {
        if (Owner.Get<Viewer>() is not { } eye) return;
        float wanted = Constants.DESIGN_RESOLUTION.X / Constants.DESIGN_RESOLUTION.Y, screen = (float)ScreenSpace.Width / ScreenSpace.Height;
        if (screen < wanted) eye.FieldOfView *= wanted / screen;
    }
}

/// <summary>The camera to which pictures in the world turn.</summary>
public class MainCemeraSign : Component
{
    protected override void OnEnabled() => FacingMainCamera.mainCemaraTransform = At;
}

/// <summary>A flat picture that always looks at the camera.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public class FacingMainCamera : Component
{
    public static Placement? mainCemaraTransform;

    protected override void OnLateStep()
    {
        if (mainCemaraTransform is not { Owner.Gone: false } && (mainCemaraTransform = CameraController.Instance.Live()?.CameraObject.Live()?.At) is null) return;
        var way = At.Position - mainCemaraTransform.Position;
        if (way != default) At.Forward = Vector3.Normalize(way);
    }
}

/// <summary>Turns to something along the ground, as an arrow at the hero's feet does.</summary>
public class FacingTargetY : Component
{
    public Placement? target;

    protected override void OnStep()
    {
        if (target is not { Owner.Gone: false } goal) return;
        var way = (goal.Position - At.Position) with { Y = 0 };
        if (way != default) At.Forward = Vector3.Normalize(way);
    }
}
