using System.Text.RegularExpressions;

namespace Vexal.UI;

// The panel with the replies to game master commands. It slides in from the right.
public partial class MessageWin
{
    const float SlideSeconds = 1, CellMargin = 5;

    UIRect m_GMContainer;
    ScrollerController m_GMScroller;
    TickBox m_AutoPop;
    PressButton m_GMClose, m_GMOpen;
    /// <summary>Hidden label that measures the height of a row.</summary>
    Label m_GMText;
    /// <summary>True while the panel is outside the screen.</summary>
    bool hasOnFrom = true;

    [GeneratedRegex("参数错误|执行GM命令错误|^###")] private static partial Regex FailurePattern { get; }

    void BindCommands()
    {
        m_GMScroller.lockType = EnhanceLockType.LockVerticalBottom;
        m_GMScroller.OnRefreshCell += static (_, cell) => cell.Owner.FindBelow<Label>(true)!.Text = ServerTipDetails.gmMessages[cell.index];
        m_GMScroller.OnGetDynamicSize += MeasureRow;
        m_GMClose.AddListener(OnGMClose);
        m_GMOpen.AddListener(OnGMOpen);
    }

    bool MeasureRow(ScrollerDataType type, int index, out float height)
    {
        m_GMText.Text = ServerTipDetails.gmMessages[index];
        height = m_GMText.PreferredHeight + CellMargin;
        return true;
    }

    /// <summary>Players never see the panel. It appears with the first reply to a command.</summary>
    void BeginCommands()
    {
        ServerTipDetails.gmMessageRefresh += DisplayGM;
        ServerTipDetails.gmOpenEvent += GmOpenEvent;
        m_GMContainer.SetActive(ServerTipDetails.requireOpenGM || ServerTipDetails.gmMessages.Count > 0);
    }

    void ShowCommands()
    {
        if (ServerTipDetails.gmMessages.Count > 0) DisplayGM("");
        GmOpenEvent();
    }

    void EndCommands()
    {
        ServerTipDetails.gmMessageRefresh -= DisplayGM;
        ServerTipDetails.gmOpenEvent -= GmOpenEvent;
    }

    void DisplayGM(string latest)
    {
        m_GMContainer.SetActive(true);
        m_GMScroller.Refresh();
        for (int i = 0; i < ServerTipDetails.gmMessages.Count; i++) m_GMScroller.AddCell(ScrollerDataType.Normal, i);
        m_GMScroller.Restart();
        // Error messages open the panel even if it isn't set to open automatically.
        if (hasOnFrom && latest != "" && (m_AutoPop.IsOn || FailurePattern.IsMatch(latest))) TogglePanel();
    }

    void GmOpenEvent()
    {
        if (!ServerTipDetails.requireOpenGM) return;
        ServerTipDetails.requireOpenGM = false;
        m_GMContainer.SetActive(true);
        TogglePanel();
    }

    void OnGMOpen() => TogglePanel();
    void OnGMClose() { if (!hasOnFrom) TogglePanel(); }

    void TogglePanel()
    {
        float half = m_GMContainer.Width / 2;
        PropertyAnimation.Slide(m_GMContainer, m_GMContainer.Anchored with { X = hasOnFrom ? -half : half }, SlideSeconds);
        hasOnFrom = !hasOnFrom;
        m_GMClose.SetActive(!hasOnFrom);
    }
}
