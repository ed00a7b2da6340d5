using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class BarTests
{
    [Fact]
    public void An_experience_bar_fills_once_per_level() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var bar = Shown.Now<IntensifySmoothSlider>("<node><LevelBar/></node>");
        (bar.stage, bar.value, bar.delay) = (3, .5f, 20);
        Assert.Equal(10, bar.delay);
        bar.delay = .2f;
        bar.ResetStage();
        bar.ResetValue(.5f);
        (bar.stage, bar.value) = (5, .2f);
        int wraps = 0;
        for (float before = bar.slider!.Value; wraps < 9
            && (bar.CurrentStage < 5 || MathF.Abs(bar.slider.Value - .2f) > .001f); before = bar.slider.Value)
        {
            play.Run();
            if (bar.slider.Value < before - .5f) wraps++;
        }
        Assert.Equal((5, 2), (bar.CurrentStage, wraps));
    });

    [Fact]
    public void A_timer_restarted_by_its_own_end_continues() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var timer = Shown.Now<TimerBehaviour>("<node><Countdown/></node>");
        int ends = 0;
        void RestartTimer() { if (++ends < 3) timer.Begin(2, RestartTimer); }
        timer.Begin(0, RestartTimer);
        Assert.False(timer.Owner.Active);
        timer.Begin(90, RestartTimer);
        Assert.Equal("00:01:30", timer.timeShow!.Text);
        play.Wait(88.5);
        Assert.Equal((0, "00:00:02"), (ends, timer.timeShow.Text));
        play.Wait(7);
        Assert.Equal((3, false), (ends, timer.Owner.Active));
    });

    [Fact]
    public void The_hour_wheel_stops_on_whole_hours() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = Shown.Now<ScrollerController>("""
            <node><ScrollList name="Wheel" class="HourListSlider" timeType="Hour" loops="true" size="60 200"><text class="CellView" takesHits="true" size="60 40"/></ScrollList></node>
            """);
        list.Refresh();
        for (int hour = 0; hour < 24; hour++) list.AddCell(ScrollerDataType.Normal, hour);
        list.Restart();
        play.Run(2);
        play.Drag("Wheel", new(0, -65), hold: true).Run(3);
        Assert.Equal("22 23 0 1 2", string.Join(' ', list.m_Scorller.VisibleCells.Select(cell => cell.Index)));
    });
}
