namespace Vexal.UI;

/// <summary>Shows a new function until it is closed.</summary>
public class FunctionUnlockWin : Window
{
    protected override void OnPreOpen() => FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At);

    public override void CloseClick()
    {
        BeginShow();
        base.CloseClick();
    }

    void BeginShow() { }
}
