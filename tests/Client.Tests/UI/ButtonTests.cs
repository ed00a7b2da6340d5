using Vexal.UI;

namespace Client.Tests.UI;

public class ButtonTests
{
    static readonly PointerEvent click = new();

    [Fact]
    public void Clicks_within_the_interval_are_ignored() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        int clicks = 0;
        var button = new TreeObject("B").Add<ButtonEx>();
        button.ableTime = 0;
        typeof(ButtonEx).GetField("interval",
            System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.SetValue(button, 2f);
        button.AddListener(() => clicks++);
        button.OnClick(click);
        host.Run(60);
        button.OnClick(click);
        host.Run(61);
        button.OnClick(click);
        Assert.Equal(2, clicks);
        button.Interactable = false;
        host.Run(130);
        float able = button.ableTime;
        button.OnClick(click);
        Assert.Equal((2, able), (clicks, button.ableTime));
    });

    /// <summary>A held button stops when its own action disables it. Holding it with the right mouse button does nothing.</summary>
    [Theory]
    [InlineData(0, 3)] [InlineData(1, 0)]
    public void A_held_button_stops_when_it_is_disabled(int by, int expected) => Fresh.Run(() =>
    {
        var play = new UITestDriver();
        int presses = 0;
        var canvas = new TreeObject("Canvas");
        canvas.Add<UIRect>().SizeDelta = new(1334, 750);
        canvas.Add<Canvas>();
        var button = new TreeObject("B", canvas.At).Add<LongPressButton>();
        button.Owner.GetOrAdd<UIRect>();
        button.Owner.Add<Picture>();
        button.onPress.Add(() => { if (++presses == 3) button.Interactable = false; });
        play.Press(UITestDriver.GetClickPoint("B"), by).Run(180);
        Assert.Equal(expected, presses);
    });

    [Theory]
    [InlineData(1, "once")] [InlineData(2, "double")] [InlineData(3, "double")] [InlineData(2, "double", 0.3)]
    public void Single_and_double_clicks_are_distinguished(int clicks, string expected, double frameLength = 1 / 30.0)
    {
        var host = new HeadlessHost();
        string text = "";
        var button = new TreeObject("B").Add<ButtonExtend>();
        button.onceClick = _ => text += "once";
        button.doubleClick = () => text += "double";
        host.Run(1, frameLength);
        for (; clicks > 0; clicks--) { button.OnClick(click); host.Run(1, frameLength); }
        host.Run(30);
        Assert.Equal(expected, text);
        button.Owner.DestroyNow();
    }

    /// <summary>A tap counts even if it ends before the next frame.</summary>
    [Theory]
    [InlineData(0, 1)] [InlineData(31, 6)]
    public void A_repeated_button_clicks_at_once_and_then_ten_times_a_second(int heldFrames, int expected) => Fresh.Run(() =>
    {
        var host = new HeadlessHost();
        int clicks = 0;
        var button = new TreeObject("B").Add<RepeatedButton>().AddListener(() => clicks++);
        host.Run();
        button.OnDown(click);
        if (heldFrames > 0) host.Run(heldFrames);
        button.OnUp(click);
        host.Run(20);
        Assert.Equal(expected, clicks);
    });

    [Fact]
    public void A_held_button_repeats_and_its_release_is_no_click() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        int presses = 0, clicks = 0;
        var button = new TreeObject("B").Add<LongPressButton>();
        button.onPress.Add(() => presses++);
        button.AddListener(() => clicks++);
        host.Run();
        button.OnDown(click);
        host.Run(60);
        button.OnUp(click);
        button.OnClick(click);
        Assert.InRange(presses, 4, 5);
        Assert.Equal(0, clicks);
        button.OnClick(click);
        Assert.Equal(1, clicks);
    });
}
