using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Bench;

/// <summary>Sends 100,000 small records a second over one loopback connection and measures what they cost the main thread in each frame.</summary>
static class RecordFlood
{
    const int RecordsPerSecond = 100_000, Seconds = 5;

    public class H0FFB_tagDrop : GameNetPackBasic
    {
        [DWORD] public uint ObjID;
        [WORD] public ushort PosX, PosY;
        public static int Handled;
    }

    public class DTC0FFB_tagDrop : DtcBasic<H0FFB_tagDrop>
    {
        public override void Done(H0FFB_tagDrop record) => H0FFB_tagDrop.Handled++;
    }

    public static void Run()
    {
        DebugEx.EnableNetLog = DebugEx.EnableLog = false;
        PackageRegedit.Register(typeof(H0FFB_tagDrop), typeof(DTC0FFB_tagDrop));
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        GameNetSystem.Instance.BeginConnectGameServer("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, null);
        var server = listener.AcceptSocket();
        new Thread(() => Send(server)) { IsBackground = true }.Start();

        var times = new List<double>();
        var run = Stopwatch.StartNew();
        while (H0FFB_tagDrop.Handled < RecordsPerSecond * Seconds && run.Elapsed.TotalSeconds < Seconds * 4)
        {
            var frame = Stopwatch.StartNew();
            FrameLoop.Run(1 / 60.0);
            times.Add(frame.Elapsed.TotalMilliseconds);
            Thread.Sleep(Math.Max(0, 16 - (int)frame.ElapsedMilliseconds));
        }
        var steady = times.Skip(60).Order().ToArray();
        Console.WriteLine($"{H0FFB_tagDrop.Handled:N0} records in {run.Elapsed.TotalSeconds:f2} s; main thread, after the first second: median {steady[steady.Length / 2]:f2} ms, 99 % {steady[steady.Length * 99 / 100]:f2} ms, worst {steady[^1]:f2} ms a frame");
    }

    /// <summary>Sends batches of a hundredth of a second, no faster than the rate.</summary>
    static void Send(Socket server)
    {
        var encoder = new GameNetEncode();
        var record = new H0FFB_tagDrop { ObjID = 1 };
        record.WriteToBytes();
        var frame = Framing.Pack(encoder.ServerXorAdd(record.ToPlainBytes()));
        var batch = Enumerable.Repeat(frame, RecordsPerSecond / 100).SelectMany(one => one).ToArray();
        var run = Stopwatch.StartNew();
        for (int i = 0; i < Seconds * 100; i++)
        {
            while (run.Elapsed.TotalSeconds < i / 100.0) Thread.Sleep(1);
            server.Send(batch);
        }
    }
}
