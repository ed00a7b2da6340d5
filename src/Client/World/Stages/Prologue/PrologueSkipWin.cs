namespace Vexal.UI;

/// <summary>Button that skips the prologue.</summary>
public partial class PrologueSkipWin : Window
{
    PressButton m_Skip;

    protected override void AddListeners() => m_Skip.AddListener(static () =>
        ConfirmCancel.AskHarmless(Language.Get("Mail101"), Language.Get("Prologue_SkipAsk"), static yes => { if (yes) PreFightMission.Instance.Skip(); }));
}
