using Vexal.UI;

namespace Client.Tests.UI;

public class ProbeWin : Window
{
    internal static readonly List<string> Told = [];
    internal static string Take() { var all = string.Join(' ', Told); Told.Clear(); return all; }
    internal static bool Fails;
    protected override void BindController() => Told.Add("Bind");
    protected override void AddListeners() => Told.Add("Listen");
    protected override void OnPreOpen() { Told.Add("PreOpen"); if (Fails) throw new InvalidOperationException("on purpose"); }
    protected override void OnActived() => Told.Add("Actived");
    protected override void OnAfterOpen() => Told.Add("AfterOpen");
    protected override void OnPreClose() => Told.Add("PreClose");
    protected override void OnAfterClose() => Told.Add("AfterClose");
}

public class WindowTests
{
    static HeadlessHost Start()
    {
        ClassNames.Add(typeof(ProbeWin).Assembly);
        return new();
    }

    [Fact]
    public void WindowOpensClosesAndOpensAgain() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        Assert.Equal("Bind Listen PreOpen Actived AfterOpen", ProbeWin.Take());
        Assert.True(center.IsOpen<ProbeWin>());
        Assert.Same(center.uiRoot.normalCanvas!.At, center.Get<ProbeWin>()!.At.Parent);
        center.Close<ProbeWin>();
        host.Run();
        Assert.Equal("PreClose AfterClose", ProbeWin.Take());
        center.Open<ProbeWin>(forceSync: true);
        center.Close<ProbeWin>();
        host.Run(2);
        Assert.Equal("", ProbeWin.Take());
        center.Open<ProbeWin>();
        host.Run(2);
        Assert.Equal("PreOpen Actived AfterOpen", ProbeWin.Take());
    });

    [Fact]
    public void AnOpenDuringTheClosingAnimationWaitsForItsEnd() => Fresh.Run(static () =>
    {
        var host = Start();
        var center = WindowCenter.Instance;
        center.Open<ProbeWin>(forceSync: true);
        host.Run(2);
        var window = center.Get<ProbeWin>()!;
        var tween = window.Owner.Add<ScaleTween>(one => (one.curve, one.duration, one.to) = (new TweenCurve(), .1f, Vector3.One));
        window.windowInfo.tween = tween;
        ProbeWin.Take();
        window.Close();
        center.Open<ProbeWin>();
        host.Run();
        Assert.Equal(Window.WindowState.Closing, window.windowState);
        host.Run(20);
        Assert.Equal("PreClose AfterClose PreOpen Actived AfterOpen", ProbeWin.Take());
        Assert.Equal(Vector3.One, window.At.Scale);
    });

    [Fact]
    public void AWindowOverTheWholeScreenSparesWhatNobodySees() => Fresh.Run(static () =>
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
    public void AWindowThatFailsKeepsNoOtherFromOpening() => Fresh.Run(static () =>
    {
        var host = Start();
        ProbeWin.Fails = true;
        WindowCenter.Instance.Open<ProbeWin>(forceSync: true);
        WindowCenter.Instance.Open<NetLinkWin>(forceSync: true);
        host.Run(2);
        Assert.True(WindowCenter.Instance.IsOpen<NetLinkWin>());
    });
}
