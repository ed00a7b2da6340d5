namespace Vexal.UI;

/// <summary>Shows all active hints above the other windows.</summary>
public class FunctionalGuideWin : Window
{
    readonly ShownHints behaviours = new();

    protected override void OnActived() { foreach (int guide in FunctionalGuideCenter.Instance.GetUnderwayGuides()) BeginFunctionalGuide(guide); }
    protected override void OnAfterOpen() => FunctionalGuideCenter.Instance.beginGuideEvent += BeginFunctionalGuide;

    protected override void OnPreClose()
    {
        FunctionalGuideCenter.Instance.beginGuideEvent -= BeginFunctionalGuide;
        behaviours.RemoveAll();
    }

    public void BeginFunctionalGuide(int guide) => behaviours.Show(guide, rectTransform);
}
