namespace Vexal.UI;

/// <summary>Shows the publisher's logo for two seconds.</summary>
public class FirstScreenWin : Window
{
    const float VisibleSeconds = 2;
    float timer;

    protected override void OnPreOpen() => timer = 0;

    protected override void LateUpdate()
    {
        timer += Clocks.Step;
        if (IsShown && timer > VisibleSeconds) CloseClick();
    }
}
