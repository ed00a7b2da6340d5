namespace Vexal.UI;

/// <summary>Shown when the realm feature is unlocked: the camera moves, and the icon of the feature flies to its button.</summary>
public class RealmTransitionWin : Window
{
    const string AnimationName = "RealmFuncOpen";

    FunctionUnlockFlyObject? flyingIcon;

    protected override void OnAfterOpen()
    {
        CameraController.Instance?.PlayAnimationClipUnLimit(AnimationName);
        flyingIcon = FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At);
        if (flyingIcon.IfAlive() is not { } icon) { CloseClick(); return; }
        icon.SetContent(FunctionUnlockType.Normal, RealmModel.Function);
        icon.Begin(CloseClick);
    }

    protected override void OnPreClose()
    {
        flyingIcon.IfAlive()?.Owner.Destroy();
        flyingIcon = null;
    }
}
