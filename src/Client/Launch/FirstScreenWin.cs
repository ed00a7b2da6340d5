namespace Vexal.UI;

/// <summary>Shows whose game this is, for two seconds.</summary>
public class FirstScreenWin : Window
{
    const float Seconds = 2;
    float timer;

    protected override void BindController() { }
    protected override void AddListeners() { }
    protected override void OnPreOpen() => timer = 0;
    protected override void OnAfterOpen() { }
    protected override void OnPreClose() { }
    protected override void OnAfterClose() { }

    protected override void LateUpdate()
    {
        timer += Clocks.Step;
        if (IsShown && timer > Seconds) CloseClick();
    }
}
