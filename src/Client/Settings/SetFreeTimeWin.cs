using System.Collections;

namespace Vexal.UI;

/// <summary>Lets the player choose the start or end of the quiet hours, with a wheel for hours and one for minutes.</summary>
public partial class SetFreeTimeWin : Window
{
    const int Start = 1, End = 2, Hours = 24, Minutes = 60;

    /// <summary>Number of visible cells above the selected one.</summary>
    public static int DownNum = 2;
    static string titleName = "";
    static int timeType;
    internal static int curHour, curMinute;

    Label? titleText;
    ScrollerController? hourlistCtrl, minutelistCtrl;
    PressButton? closeBtn, cancelBtn, sureBtn;
    /// <summary>True until the wheels are in their start position. Scrolling doesn't change the selected numbers before.</summary>
    bool isOpen = true;

    /// <param name="type">1 for the start of the quiet hours, 2 for their end.</param>
    public static void SetTitleName(int type, int hour, int minute)
    {
        timeType = type;
        if (type is Start or End) titleName = Language.Get(type == Start ? "SetUpPrivate104" : "SetUpPrivate105");
        (curHour, curMinute) = (hour, minute);
        if (!WindowCenter.Instance.IsOpen<SetFreeTimeWin>()) WindowCenter.Instance.Open<SetFreeTimeWin>();
    }

    protected override void AddListeners()
    {
        cancelBtn.AddListener(CloseClick);
        sureBtn.AddListener(() =>
        {
            SetPrivateModel.Instance.SetRefreshFreeTimeEvent(timeType, curHour, curMinute);
            CloseClick();
        });
        Bind(hourlistCtrl, TimeType.Hour, Hours);
        Bind(minutelistCtrl, TimeType.Minute, Minutes);
    }

    void Bind(ScrollerController? wheel, TimeType type, int count)
    {
        if (wheel.IfAlive() is not { } list) return;
        list.OnRefreshCell += (_, cell) =>
        {
            if (!isOpen) SetNumber(type, GetMiddleNumber(list, count));
            (cell as FreeTimeCell)?.SetModel(type, cell.index % count, type == TimeType.Hour ? curHour : curMinute);
        };
    }

    static void SetNumber(TimeType type, int number) { if (type == TimeType.Hour) curHour = number; else curMinute = number; }

    /// <summary>The number in the middle of the wheel. The visible cells can include the step from the last number to the first.</summary>
    internal static int GetMiddleNumber(ScrollerController wheel, int count)
    {
        if (wheel.m_Scorller.VisibleCells is not { Count: > 0 } cells) return 0;
        int first = cells[0].Index, last = cells[^1].Index;
        return (first + last + (last < first ? count : 0)) / 2 % count;
    }

    protected override void OnPreOpen()
    {
        isOpen = true;
        titleText.Write(titleName);
        FillWheel(hourlistCtrl, Hours);
        FillWheel(minutelistCtrl, Minutes);
        hourlistCtrl.IfAlive()?.JumpIndex(curHour - DownNum);
        minutelistCtrl.IfAlive()?.JumpIndex(curMinute - DownNum);
    }

    static void FillWheel(ScrollerController? wheel, int count)
    {
        if (wheel.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < count; i++) list.AddCell(ScrollerDataType.Header, i);
        list.Restart();
    }

    protected override void OnAfterOpen() => StartRoutine(EndOpening());

    IEnumerator EndOpening()
    {
        yield return null;
        yield return null;
        foreach (var wheel in (ScrollerController?[])[hourlistCtrl, minutelistCtrl]) wheel.IfAlive()?.m_Scorller.RefreshVisible();
        isOpen = false;
    }
}

/// <summary>One number of a wheel. Numbers farther from the selected one are more transparent.</summary>
public class FreeTimeCell : CellView
{
    Label? timeText;
    [Kept] Tint selectColor = Tint.White, unSelectColor = Tint.Parse("#fff800");
    [Kept] int selectFontSize = 30, unSelectFontSize = 25;
    [Kept] float reduceAlpha = 0.3f;

    public void SetModel(TimeType type, int number, int selected)
    {
        int count = type == TimeType.Hour ? 24 : 60, away = Math.Abs(number - selected), distance = Math.Min(away, count - away);
        if (timeText.IfAlive() is not { } text) return;
        (text.Text, text.Colour) = ($"{number}", distance == 0 ? selectColor : unSelectColor);
        text.Size = distance == 0 ? selectFontSize : unSelectFontSize;
        Owner.GetOrAdd<GroupFade>().Alpha = Math.Max(0, 1 - reduceAlpha * distance);
    }
}
