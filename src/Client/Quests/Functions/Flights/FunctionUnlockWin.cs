namespace Vexal.UI;

/// <summary>Announces a newly unlocked game function until the player closes the window.</summary>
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
