namespace Vexal.UI;

/// <summary>Shows a short text about a boss. The caller sets <see cref="s_Content"/> and then opens the window.</summary>
public class DungeonBossMissionHintWin : Window
{
    const double ShowSeconds = 3;

    public static string s_Content { get; set; } = "";

    Label m_TxtContent;
    double m_Time;

    protected override void OnPreOpen()
    {
        m_Time = Clocks.ExactReal;
        m_TxtContent.Text = s_Content;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown && Clocks.ExactReal - m_Time > ShowSeconds) CloseImmediately();
    }
}
