namespace Vexal.UI;

/// <summary>The hero finds his way by himself.</summary>
public partial class PathfindingIconWin : Window
{
    UIEffect uiEffect;

    protected override void OnPreOpen() => uiEffect.Play();
    protected override void OnPreClose() => uiEffect.Stop();
}
