namespace Vexal.UI;

/// <summary>Shown when the realm feature is unlocked: the camera moves, and the icon of the feature flies to its button.</summary>
public class RealmTransitionWin : Window
{
    const string AnimationName = "RealmFuncOpen";

    FunctionUnlockFlyObject? sign;

    protected override void OnAfterOpen()
    {
        CameraController.Instance?.PlayAnimationClipUnLimit(AnimationName);
        sign = FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At);
        if (sign.OrNullIfDestroyed() is not { } icon) { CloseClick(); return; }
        icon.SetContent(FunctionUnlockType.Normal, RealmModel.Function);
        icon.Begin(CloseClick);
    }

    protected override void OnPreClose()
    {
        sign.OrNullIfDestroyed()?.Owner.Destroy();
        sign = null;
    }
}
