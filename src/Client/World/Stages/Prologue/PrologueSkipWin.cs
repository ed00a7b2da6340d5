namespace Vexal.UI;

/// <summary>The way out for those who know how to walk.</summary>
public partial class PrologueSkipWin : Window
{
    PressButton m_Skip;

    protected override void AddListeners() => m_Skip.AddListener(static () =>
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Prologue_SkipAsk"), static yes => { if (yes) PreFightMission.Instance.Skip(); }));
}
