using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Groundwork.Tests;

public class NetTests : IDisposable
{
    const string Type = "application/json ; charset=utf-8";
    static readonly byte[] file = [.. Enumerable.Range(0, 3_000_000).Select(i => (byte)(i * 31 >> 5))];
    readonly string folder = Directory.CreateDirectory(Path.Combine(StoreRoots.Persistent, Guid.NewGuid().ToString("N"))).FullName;
    readonly HttpListener server = new();
    readonly string serverUrl;
    readonly TaskCompletionSource release = new();

    public NetTests()
    {
        var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        serverUrl = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        server.Prefixes.Add(serverUrl);
        server.Start();
        _ = Serve();
    }

    public void Dispose() => server.Close();

    async Task Serve()
    {
        while (server.IsListening)
        {
            HttpListenerContext call;
            try { call = await server.GetContextAsync(); } catch { return; }
            _ = Answer(call.Request, call.Response);
        }
    }

    async Task Answer(HttpListenerRequest asked, HttpListenerResponse answer)
    {
        try
        {
            switch (asked.Url!.AbsolutePath)
            {
                case "/echo": answer.OutputStream.Write(
                    Encoding.UTF8.GetBytes($"{asked.HttpMethod} {asked.Headers["Content-Type"]} {new StreamReader(asked.InputStream).ReadToEnd()}")); break;
                case "/silent": await release.Task; break;
                case "/file":
                    int from = asked.Headers["Range"] is { } range ? int.Parse(range["bytes=".Length..^1]) : 0;
                    answer.StatusCode = from > 0 ? 206 : 200;
                    answer.ContentLength64 = file.Length - from;
                    answer.AddHeader("Last-Modified", "Tue, 02 Jan 2024 03:04:05 GMT");
                    if (asked.HttpMethod == "HEAD") break;
                    int half = asked.Url.Query == "?slow" ? 1_000_000 : file.Length - from;
                    answer.OutputStream.Write(file, from, half);
                    if (half < file.Length - from) { await answer.OutputStream.FlushAsync(); await release.Task; }
                    break;
                default: answer.StatusCode = 404; break;
            }
            answer.Close();
        }
        catch (Exception) { answer.Abort(); }
    }

    static void RunUntil(Func<bool> reached)
    {
        for (var patience = Stopwatch.StartNew(); !reached(); Thread.Sleep(2))
        {
            Assert.True(patience.Elapsed.TotalSeconds < 60, "took too long");
            FrameLoop.Run(0.016);
        }
    }

    /// <summary>The address of IPv6 leads nowhere, as in some networks.</summary>
    [Fact]
    public async Task A_server_is_reached_at_the_address_that_answers()
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        using var socket = await Connector.Connect([IPAddress.Parse("2001:db8::1"), IPAddress.Loopback], new Uri(serverUrl).Port, limit.Token);
        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)socket.RemoteEndPoint!).Address);
    }

    /// <summary>The first address answers nothing at all, as behind some firewalls. It only fails after minutes.</summary>
    [Fact]
    public async Task A_silent_address_does_not_keep_the_next_one_waiting()
    {
        // Other systems don't have the second address.
        if (!OperatingSystem.IsLinux()) return;
        var (silent, port) = (IPAddress.Parse("127.0.0.2"), new Uri(serverUrl).Port);
        using var listener = new TcpListener(silent, port);
        // One connection fills the queue. All others get no answer.
        listener.Start(backlog: 0);
        using var first = new TcpClient($"{silent}", port);
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        using var socket = await Connector.Connect([silent, IPAddress.Loopback], port, limit.Token);
        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)socket.RemoteEndPoint!).Address);
    }

    [Fact]
    public void Web_answers_arrive_once_in_a_later_frame()
    {
        var answers = new List<(string Who, bool Ok, string Text, long Frame)>();
        Action<bool, string> Note(string who) => (ok, text) => answers.Add((who, ok, text, Clocks.Frame));
        Clocks.Scale = 0;
        try
        {
            long start = Clocks.Frame;
            WebCall.Post(serverUrl + "echo", "a=ä b&c", Type, Note("echo"));
            WebCall.Get(serverUrl + "missing", Note("missing"));
            WebCall.Get(serverUrl + "silent", Note("silent"));
            WebCall.Get("no address", Note("wrong"));
            Assert.Empty(answers);
            RunUntil(() => WebCall.ActiveCount == 0);
            for (int i = 0; i < 5; i++) FrameLoop.Run(0.016);
            Assert.Equal(4, answers.Count);
            Assert.All(answers, answer => Assert.True(answer.Frame > start));
            Assert.Contains(answers, answer => answer is ("echo", true, "POST " + Type + " a=ä b&c", _));
            Assert.Contains(answers, answer => answer is ("missing", false, "404 Not Found", _));
            Assert.Contains(answers, answer => answer is ("silent", false, WebCall.TimeOut, _));
            Assert.Contains(answers, answer => answer is ("wrong", false, _, _));
        }
        finally { Clocks.Scale = 1; }
    }

    [Fact]
    public void An_interrupted_transfer_continues_where_it_stopped()
    {
        var path = Path.Combine(folder, "file");
        using (var head = FileTransfer.Head(serverUrl + "file"))
        {
            RunUntil(() => head.Done);
            Assert.Equal((null, "3000000", "Tue, 02 Jan 2024 03:04:05 GMT", null),
                (head.Error, head.Header("Content-Length"), head.Header("Last-Modified"), head.Header("Accept-Ranges")));
        }
        using (var first = FileTransfer.Get(serverUrl + "file?slow", path))
        {
            RunUntil(() => first.Received == 1_000_000);
            Assert.False(first.Done);
            first.Abort();
            RunUntil(() => first.Done);
            Assert.NotNull(first.Error);
        }
        using (var rest = FileTransfer.Get(serverUrl + "file", path, append: true, from: new FileInfo(path).Length))
        {
            RunUntil(() => rest.Done);
            Assert.Equal((null, 2_000_000), (rest.Error, rest.Received));
        }
        Assert.Equal(file, File.ReadAllBytes(path));
        using (var swollen = FileTransfer.Get(serverUrl + "file", path, maxBytes: 100_000))
        {
            RunUntil(() => swollen.Done);
            Assert.NotNull(swollen.Error);
            Assert.True(new FileInfo(path).Length <= 100_000);
        }
        using var none = FileTransfer.Get(serverUrl + "none", path + "2");
        RunUntil(() => none.Done);
        Assert.Equal(("404 Not Found", false), (none.Error, File.Exists(path + "2")));
    }
}
