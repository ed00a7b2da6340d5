using System.Collections;
using System.Net;
using System.Net.Sockets;

/// <summary>
/// Lets a test program on this machine control the game, in builds with the application id "test". It connects, sends one command per line and
/// reads one line as an answer. Commands: "click Enter the game", "type m_Account=Ann", "read" for all texts on the screen.
/// </summary>
[HiddenFromLua]
public class TestAgent : Component
{
    internal const string ApplicationId = "test";
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    protected override void OnCreated()
    {
        listener.Start();
        LogBook.Info("Test programs reach this game at 127.0.0.1:{0}", Port);
        _ = Task.Run(Listen);
    }

    protected override void OnDestroyed() => listener.Stop();

    async Task Listen()
    {
        try { while (true) _ = Serve(await listener.AcceptTcpClientAsync()); }
        catch (Exception end) when (end is SocketException or ObjectDisposedException) { LogBook.Info("The test agent ends"); }
    }

    async Task Serve(TcpClient program)
    {
        try
        {
            using var line = program;
            using var reader = new StreamReader(program.GetStream());
            using var writer = new StreamWriter(program.GetStream()) { AutoFlush = true };
            while (await reader.ReadLineAsync() is { } order)
            {
                var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
                MainThread.Post(() => StartRoutine(Execute(order, answer)));
                await writer.WriteLineAsync(await answer.Task);
            }
        }
        catch (IOException) { /* the program has ended */ }
    }

    static IEnumerator Execute(string order, TaskCompletionSource<string> answer)
    {
        var (act, what) = order.Split(' ', 2) is [var word, var rest] ? (word, rest) : (order, "");
        var text = act == "type" && what.Split('=', 2) is [var entry, var typed] ? (what = entry, typed).typed : null;
        if (act == "read") answer.SetResult(string.Join(" | ", ScreenProbe.Texts.Select(seen => seen.Text.ReplaceLineEndings(" "))));
        else if (act is not ("click" or "type")) answer.SetResult("no such act");
        else if (FindPoint(what, out var point) is { } problem) answer.SetResult(problem);
        else
        {
            // Press and release happen in different frames, as with a real click.
            InputFeed.Press(point);
            yield return null;
            InputFeed.Release(point);
            yield return null;
            if (text is not null)
            {
                InputFeed.Text(text);
                yield return null;
            }
            answer.SetResult("done");
        }
    }

    static string? FindPoint(string what, out Vector2 point)
    {
        point = default;
        try { point = UITestDriver.GetClickPoint(what); return null; }
        catch (InvalidOperationException problem) { return problem.Message; }
    }
}
