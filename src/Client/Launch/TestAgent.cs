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

    async Task Serve(TcpClient client)
    {
        try
        {
            using var connection = client;
            using var reader = new StreamReader(client.GetStream());
            using var writer = new StreamWriter(client.GetStream()) { AutoFlush = true };
            while (await reader.ReadLineAsync() is { } command)
            {
                var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
                MainThread.Post(() => StartRoutine(Execute(command, answer)));
                await writer.WriteLineAsync(await answer.Task);
            }
        }
        catch (IOException) { /* the program has ended */ }
    }

    static IEnumerator Execute(string command, TaskCompletionSource<string> answer)
    {
        var (action, target) = command.Split(' ', 2) is [var word, var rest] ? (word, rest) : (command, "");
        var text = action == "type" && target.Split('=', 2) is [var entry, var typed] ? (target = entry, typed).typed : null;
        if (action == "read") answer.SetResult(string.Join(" | ", ScreenProbe.Texts.Select(seen => seen.Text.ReplaceLineEndings(" "))));
        else if (action is not ("click" or "type")) answer.SetResult("no such act");
        else if (FindPoint(target, out var point) is { } problem) answer.SetResult(problem);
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

    static string? FindPoint(string target, out Vector2 point)
    {
        point = default;
        try { point = UITestDriver.GetClickPoint(target); return null; }
        catch (InvalidOperationException problem) { return problem.Message; }
    }
}
