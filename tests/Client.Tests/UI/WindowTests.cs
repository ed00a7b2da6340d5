using Vexal.UI;

namespace Client.Tests.UI;

public class ProbeWin : Window
{
    internal static readonly Notes Hooks = [];
    internal static string TakeHooks() => Hooks.Read();
    internal static string[] FailingHooks = [];
    protected override void BindController() => AddHook("Bind");
    protected override void AddListeners() => AddHook("Listen");
    protected override void OnPreOpen() => AddHook("PreOpen");
    protected override void OnActived() => AddHook("Actived");
    protected override void OnAfterOpen() => AddHook("AfterOpen");
    protected override void OnPreClose() => AddHook("PreClose");
    protected override void OnAfterClose() => AddHook("AfterClose");

    static void AddHook(string hook)
    {
        Hooks.Add(hook);
        if (FailingHooks.Contains(hook)) throw new InvalidOperationException("on purpose");
    }
}

/// <summary>Closes itself while it opens if it has nothing to show.</summary>
public class NewsWin : Window
{
    public static bool HasNews;
    protected override void OnPreOpen() { if (!HasNews) CloseImmediately(); }
}

public class WindowTests
{
    static HeadlessHost Start()
    {
        ClassNames.Add(typeof(ProbeWin).Assembly);
        return new();
    }

    [Fact]
    public void A_window_opens_closes_and_opens_again() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        Assert.Equal("Bind Listen PreOpen Actived AfterOpen", ProbeWin.TakeHooks());
        Assert.True(center.IsOpen<ProbeWin>());
        Assert.Same(center.uiRoot.normalCanvas!.At, center.Get<ProbeWin>()!.At.Parent);
        center.Close<ProbeWin>();
        host.Run();
        Assert.Equal("PreClose AfterClose", ProbeWin.TakeHooks());
        center.Open<ProbeWin>(forceSync: true);
        center.Close<ProbeWin>();
        host.Run(2);
        Assert.Equal("", ProbeWin.TakeHooks());
        center.Open<ProbeWin>();
        host.Run(2);
        Assert.Equal("PreOpen Actived AfterOpen", ProbeWin.TakeHooks());
    });

    [Fact]
    public void A_window_that_has_nothing_to_show_does_not_open() => Fresh.Run(static () =>
    {
        var host = Start();
        foreach (bool news in (bool[])[false, true, false])
        {
            NewsWin.HasNews = news;
            WindowCenter.Instance.Open<NewsWin>(forceSync: true);
            host.Run(3);
            Assert.Equal(news, WindowCenter.Instance.IsOpen<NewsWin>());
            Assert.Equal(news, WindowCenter.Instance.Get<NewsWin>()!.Owner.IsActiveInTree);
            WindowCenter.Instance.Close<NewsWin>();
            host.Run(2);
        }
    });

    /// <summary>Only the uppermost question receives keys. If there is none, the game does.</summary>
    [Fact]
    public void An_open_question_receives_the_keys() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        Assert.True(center.CanUseKeys());
        center.Open<PwdKeyboardWin>(forceSync: true);
        host.Run(2);
        var pad = center.Get<PwdKeyboardWin>();
        Assert.Equal((false, true), (center.CanUseKeys(), center.CanUseKeys(pad)));
        center.Open<PopConfirmWin>(forceSync: true);
        host.Run(2);
        Assert.Equal((false, true), (center.CanUseKeys(pad), center.CanUseKeys(center.Get<PopConfirmWin>())));
    });

    // A press can ask the server and close a window. On a slow computer, the window closes long after the request.
    [Fact]
    public void A_long_frame_does_not_end_the_wait_for_an_answer() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        float requestTime = Clocks.Game;
        center.Close<ProbeWin>();
        host.Run(1, 0.8);
        Assert.True(center.IsPlayerWaitingSince(requestTime));
        host.Run(30);
        center.Open<ProbeWin>();
        host.Run(2);
        Assert.False(center.IsPlayerWaitingSince(requestTime));
    });

    class FailingModel : Model { public override void Init() => throw new InvalidOperationException("on purpose"); }

    [Fact]
    public void A_model_that_fails_to_start_is_still_returned() => Fresh.Run(static () =>
    {
        using var complaints = new Complaints();
        Assert.NotNull(FailingModel.Instance);
        Assert.Single(complaints);
    });

    [Fact]
    public void Opening_a_closing_window_waits_for_its_animation() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        var window = center.Get<ProbeWin>()!;
        var tween = window.Owner.Add<ScaleTween>(one => (one.curve, one.duration, one.to) = (new TweenCurve(), .1f, Vector3.One));
        window.windowInfo.tween = tween;
        ProbeWin.TakeHooks();
        window.Close();
        center.Open<ProbeWin>();
        host.Run();
        Assert.Equal(Window.WindowState.Closing, window.windowState);
        host.Run(20);
        Assert.Equal("PreClose AfterClose PreOpen Actived AfterOpen", ProbeWin.TakeHooks());
        Assert.Equal(Vector3.One, window.At.Scale);
    });

    [Fact]
    public void A_full_screen_window_hides_what_it_covers() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        Assert.Equal(LayerUtility.UILayer, center.uiRoot.nameCanvas!.Owner.Layer);
        center.Get<ProbeWin>()!.windowInfo.fullScreen = true;
        center.Close<ProbeWin>();
        host.Run();
        center.Open<ProbeWin>();
        host.Run(2);
        Assert.Equal(LayerUtility.DevisableUI, center.uiRoot.nameCanvas.Owner.Layer);
        center.Close<ProbeWin>();
        host.Run();
        Assert.Equal(LayerUtility.UILayer, center.uiRoot.nameCanvas.Owner.Layer);
    });

    [Fact]
    public void A_failing_window_does_not_stop_others_from_opening() => Fresh.Run(static () =>
    {
        var host = Start();
        ProbeWin.FailingHooks = ["PreOpen"];
        WindowCenter.Instance.Open<ProbeWin>(forceSync: true);
        WindowCenter.Instance.Open<NetLinkWin>(forceSync: true);
        host.Run(2);
        Assert.True(WindowCenter.Instance.IsOpen<NetLinkWin>());
    });

    [Fact]
    public void A_failing_window_can_be_closed() => Fresh.Run(static () =>
    {
        var host = Start();
        ProbeWin.FailingHooks = ["AfterOpen", "PreClose", "AfterClose"];
        var center = WindowCenter.Instance;
        var closed = new List<string>();
        center.windowAfterCloseEvent += _ => throw new InvalidOperationException("on purpose");
        center.windowAfterCloseEvent += window => closed.Add(window.Name);
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        center.Close<ProbeWin>();
        host.Run();
        Assert.Equal((false, Window.WindowState.Closed), (center.IsOpen<ProbeWin>(), center.Get<ProbeWin>()!.windowState));
        Assert.Equal(["ProbeWin"], closed);
    });

    [Fact]
    public void A_window_that_is_still_loading_opens_once() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>();
        host.Run(2);
        Assert.True(center.asyncLoad.busy);
        center.asyncLoad.StopAllTasks();
        Assert.False(center.asyncLoad.busy);
        for (int i = 0; i < 3; i++)
        {
            center.Open<ProbeWin>();
            host.Run();
        }
        host.Run(20);
        Assert.Equal("Bind Listen PreOpen Actived AfterOpen", ProbeWin.TakeHooks());
    });

    // A player who presses two tabs quickly would otherwise see both pages on top of each other.
    [Fact]
    public void A_page_that_is_closed_while_it_loads_stays_closed() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        var page = WindowConfig.GetChildWindows("SettingUpWin")![0];
        center.Open(page);
        host.Run(2);
        Assert.True(center.asyncLoad.IsLoading(page));
        center.Close(page);
        host.Run(20);
        Assert.Null(center.Get(page));
    });
}
