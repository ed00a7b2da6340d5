namespace Vexal.UI;

/// <summary>Shown while the hero walks to a destination automatically.</summary>
public partial class PathfindingIconWin : Window
{
    UIEffect uiEffect;

    protected override void OnPreOpen() => uiEffect.Play();
    protected override void OnPreClose() => uiEffect.Stop();
}
