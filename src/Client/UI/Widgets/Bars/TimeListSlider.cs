using System.Collections;

namespace Vexal.UI;

public enum TimeType { None, Hour, Minute }

/// <summary>Aligns a scrolling list of hours or minutes, so that it always stops with an entry in the middle.</summary>
public class TimeListSlider : Component, ITakesDrag, ITakesWheel
{
    Transform? sliderBg;
    public ScrollerController? ctrl;
    public TimeType timeType;

    ScrollerController? List => ctrl.IfAlive() ?? (ctrl = Get<ScrollerController>());

    public virtual void OnDrag(PointerEvent at) => List?.m_Scorller.RefreshVisible();
    public virtual void OnDragEnd(PointerEvent at) => StartRoutine(DelayJump());
    public void OnWheel(PointerEvent at) => StartRoutine(DelayJump());

    IEnumerator DelayJump()
    {
        yield return null;
        List?.JumpIndex(GetJumpToIndex() - SetFreeTimeWin.DownNum);
        yield return null;
        List?.m_Scorller.RefreshVisible();
    }

    /// <summary>The number in the middle of the visible part. It can exceed the last entry if the list has wrapped around.</summary>
    public virtual int GetJumpToIndex()
    {
        if (List?.m_Scorller.VisibleCells is not { Count: > 0 } cells) return 0;
        int first = cells[0].Index, last = cells[^1].Index;
        if (last < first) last += timeType == TimeType.Hour ? 24 : 60;
        return (first + last) / 2;
    }
}

public class HourListSlider : TimeListSlider;
public class MinuteListSlider : TimeListSlider;
