namespace Vexal.UI;

/// <summary>Shown during auto-fight: the experience gained since its start, and per minute. Nothing is shown until there is some.</summary>
public partial class ExperienceOpenWin : Window
{
    const float Minute = 60;

    Label m_Gained, m_Rate;
    TreeObject m_Content;
    long gainedExperience;
    double startTime;

    protected override void OnPreOpen()
    {
        (gainedExperience, startTime) = (0, Clocks.ExactReal);
        PlayerMainDate.Event_Experience += AddExperience;
        GlobalTimeEvent.Instance.secondEvent += Show;
        Show();
    }

    protected override void OnPreClose()
    {
        PlayerMainDate.Event_Experience -= AddExperience;
        GlobalTimeEvent.Instance.secondEvent -= Show;
    }

    void AddExperience(int source, int hundredMillions, int units) => gainedExperience += hundredMillions * 100_000_000L + units;

    void Show()
    {
        m_Content.Active = gainedExperience > 0;
        double minutes = Math.Max(1, (Clocks.ExactReal - startTime) / Minute);
        m_Gained.Text = Language.Get("ExperienceGet_Text", UIHelper.ReplaceLargeNum((ulong)gainedExperience));
        m_Rate.Text = Language.Get("ExperienceOpenWin_Rate", UIHelper.ReplaceLargeNum((ulong)(gainedExperience / minutes)));
    }
}
