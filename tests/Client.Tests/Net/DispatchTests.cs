namespace Client.Tests.Net;

/// <summary>Logs each record that it handles, and fails on request.</summary>
public class DTC0FFF_tagSample : DtcBasic<H0FFF_tagSample>
{
    public static readonly List<string> Seen = [];
    public static Action? Meanwhile;

    public override void Done(H0FFF_tagSample sample)
    {
        Seen.Add($"{sample.socketType} {sample.Small}");
        Meanwhile?.Invoke();
        if (sample.Small == 13) throw new InvalidOperationException("unlucky");
    }
}

public class DispatchTests
{
    static void Push(byte number, ServerType type) => GameNetSystem.Instance.PushPackage(new H0FFF_tagSample { Small = number, socketType = type }, type);

    [Fact]
    public void RecordsComeToTheirHandlersOnceAFrameTheGameServersFirst() => Fresh.Run(static () =>
    {
        var play = new Stepper();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        Push(1, ServerType.CrossSever);
        Push(13, ServerType.Main);
        Push(3, ServerType.Main);
        GameNetSystem.Instance.PushPackage(new H0401_tagPlayerMapInit(), ServerType.Main);  // no handler is registered for it
        Assert.Empty(DTC0FFF_tagSample.Seen);
        play.Run(2);
        Assert.Equal(["Main 13", "Main 3", "CrossSever 1"], DTC0FFF_tagSample.Seen);
    });

    [Fact]
    public void ReceivingGoesOnWhileAHandlerWorks() => Fresh.Run(static () =>
    {
        var play = new Stepper();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        bool received = false;
        DTC0FFF_tagSample.Meanwhile = () => received = Task.Run(() => Push(2, ServerType.Main)).Wait(5000);
        Push(1, ServerType.Main);
        play.Run();
        DTC0FFF_tagSample.Meanwhile = null;
        Assert.Equal((true, "Main 1"), (received, string.Join(' ', DTC0FFF_tagSample.Seen)));
        play.Run();
        Assert.Equal(["Main 1", "Main 2"], DTC0FFF_tagSample.Seen);
    });

    [Fact]
    public void AHandlerThatClosesTheConnectionsLeavesNothingToHandle() => Fresh.Run(static () =>
    {
        var play = new Stepper();
        PackageRegedit.Init();
        PackageRegedit.Register(typeof(H0FFF_tagSample), typeof(DTC0FFF_tagSample));
        GameNetSystem.Instance.PushPackage(new H0104_tagServerDisconnect { Reason = 7 }, ServerType.Main);
        Push(1, ServerType.Main);
        Push(2, ServerType.CrossSever);
        play.Run(2);
        Assert.Empty(DTC0FFF_tagSample.Seen);
        Assert.Equal((7, GameNetSystem.NetState.NerverConnect), (Vexal.UI.ServerForceExitHintWin.reason, GameNetSystem.Instance.netState));
    });

    [Fact]
    public void TheServersWrappersAreOpened() => Fresh.Run(static () =>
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
