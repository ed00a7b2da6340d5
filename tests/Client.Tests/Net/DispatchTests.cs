namespace Client.Tests.Net;

/// <summary>Logs each record that it handles, and fails on request.</summary>
public class DTC0FFF_tagSample : DtcBasic<H0FFF_tagSample>
{
    public static readonly List<string> Handled = [];
    public static Action? DuringHandling;

    public override void Done(H0FFF_tagSample sample)
    {
        Handled.Add($"{sample.socketType} {sample.Small}");
        DuringHandling?.Invoke();
        if (sample.Small == 13) throw new InvalidOperationException("unlucky");
    }
}

public class DispatchTests
{
    static void Push(byte number, ServerType type) =>
        GameNetSystem.Instance.PushPackage(new H0FFF_tagSample { Small = number, socketType = type }, type);

    [Fact]
    public void Records_are_handled_once_a_frame_the_main_servers_first() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        Push(1, ServerType.CrossSever);
        Push(13, ServerType.Main);
        Push(3, ServerType.Main);
        GameNetSystem.Instance.PushPackage(new H0401_tagPlayerMapInit(), ServerType.Main);  // no handler is registered for it
        Assert.Empty(DTC0FFF_tagSample.Handled);
        play.Run(2);
        Assert.Equal(["Main 13", "Main 3", "CrossSever 1"], DTC0FFF_tagSample.Handled);
    });

    [Fact]
    public void Records_are_received_while_a_handler_runs() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        bool received = false;
        DTC0FFF_tagSample.DuringHandling = () => received = Task.Run(() => Push(2, ServerType.Main)).Wait(5000);
        Push(1, ServerType.Main);
        play.Run();
        DTC0FFF_tagSample.DuringHandling = null;
        Assert.Equal((true, "Main 1"), (received, string.Join(' ', DTC0FFF_tagSample.Handled)));
        play.Run();
        Assert.Equal(["Main 1", "Main 2"], DTC0FFF_tagSample.Handled);
    });

    [Fact]
    public void Closing_the_connections_drops_the_waiting_records() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        PackageRegedit.Init();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        GameNetSystem.Instance.PushPackage(new H0104_tagServerDisconnect { Reason = 7 }, ServerType.Main);
        Push(1, ServerType.Main);
        Push(2, ServerType.CrossSever);
        play.Run(2);
        Assert.Empty(DTC0FFF_tagSample.Handled);
        Assert.Equal((7, GameNetSystem.NetState.NerverConnect), (Vexal.UI.ServerForceExitHintWin.reason, GameNetSystem.Instance.netState));
    });

    [Fact]
    public void Wrapped_records_are_unwrapped() => Fresh.Run(static () =>
    {
        PackageRegedit.Register(typeof(H0401_tagPlayerMapInit), typeof(DTC0FFF_tagSample));
        byte[] inner = [0x04, 0x01, 9, 0, 0, 0, 3, 0, 4, 0];
        foreach (ushort wrapper in (ushort[])[0x03F0, 0x1801])
        {
            var opened = PackageRegedit.TransPack(ServerType.CrossSever, wrapper, [(byte)(wrapper >> 8), (byte)wrapper, 10, 0, .. inner]);
            Assert.Equal((9u, 4, ServerType.CrossSever), opened is H0401_tagPlayerMapInit map ? (map.MapID, map.PosY, map.socketType) : default);
        }
        Assert.Null(PackageRegedit.TransPack(ServerType.Main, 0x03F0, [0x03, 0xF0, 2, 0, 0xA3, 0x2B]));
        Assert.Null(PackageRegedit.TransPack(ServerType.Main, 0x03F0, [0x03, 0xF0]));
    });
}
