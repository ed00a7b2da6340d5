using System.Net.Sockets;
using System.Text;

namespace Groundwork;

/// <summary>
/// Requests to web services that return a short text. Each is sent once. The callback comes in a later frame, even while the game is paused.
/// </summary>
public static class WebCall
{
    public const string TimeOut = "TimeOut";
    const double TimeoutSeconds = 5;
    const int MaxBytes = 16 << 20;
    static readonly TimeSpan connectTimeout = TimeSpan.FromSeconds(2);

    sealed record Call(long Frame, double Deadline, CancellationTokenSource Stop, Task<(bool Ok, string Text)> Answer, Action<bool, string>? Done);
    static readonly List<Call> pendingCalls = [];

    internal static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        UseProxy = false,
        UseCookies = false,
        MaxConnectionsPerServer = 100,
        ConnectCallback = static async (call, stop) =>
            new NetworkStream(await Connector.Connect(call.DnsEndPoint.Host, call.DnsEndPoint.Port, stop).ConfigureAwait(false), ownsSocket: true),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    static WebCall() => FrameLoop.AddService(Phase.Step, CallBackCompleted);

    /// <summary>Number of requests without an answer. Tests that control the clock wait for them.</summary>
    public static int ActiveCount => pendingCalls.Count;
    /// <summary>True if the server hasn't answered at least one request yet.</summary>
    public static bool IsWaitingForServer => pendingCalls.Exists(static call => !call.Answer.IsCompleted);

    public static void Get(string url, Action<bool, string>? done) => Begin(HttpMethod.Get, url, null, done);

    /// <param name="contentType">Sent unchanged, because some services expect a non-standard spelling.</param>
    public static void Post(string url, string content, string contentType, Action<bool, string>? done)
    {
        var body = new ByteArrayContent(Encoding.UTF8.GetBytes(content));
        body.Headers.TryAddWithoutValidation("Content-Type", contentType);
        Begin(HttpMethod.Post, url, body, done);
    }

    /// <summary>The URL without its query, for the log.</summary>
    public static string RemoveQuery(string url) => url.Split('?', '#')[0];

    static void Begin(HttpMethod method, string url, HttpContent? content, Action<bool, string>? done)
    {
        var stop = new CancellationTokenSource();
        pendingCalls.Add(new(Clocks.Frame, Clocks.ExactReal + TimeoutSeconds, stop, Task.Run(() => SendRequest(method, url, content, stop)), done));
    }

    static async Task<(bool, string)> SendRequest(HttpMethod method, string url, HttpContent? content, CancellationTokenSource stop)
    {
        try
        {
            stop.CancelAfter(connectTimeout);
            using var request = new HttpRequestMessage(method, url) { Content = content };
            using var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
            if (GetError(answer) is { } refusal) return (false, refusal);
            using var body = await answer.Content.ReadAsStreamAsync(stop.Token);
            var text = new MemoryStream();
            var buffer = new byte[8192];
            for (int read; (read = await body.ReadAsync(buffer, stop.Token)) > 0; stop.CancelAfter(connectTimeout))
            {
                text.Write(buffer, 0, read);
                if (text.Length > MaxBytes) return (false, "The answer is too long");
            }
            text.Position = 0;
            return (true, new StreamReader(text, Encoding.UTF8).ReadToEnd());
        }
        catch (OperationCanceledException) { return (false, TimeOut); }
        catch (Exception failure) { return (false, failure.Message); }
    }

    internal static string? GetError(HttpResponseMessage answer) =>
        (int)answer.StatusCode < 400 ? null : $"{(int)answer.StatusCode} {answer.ReasonPhrase}";

    static void CallBackCompleted()
    {
        foreach (var call in pendingCalls.ToArray())
        {
            if (call.Frame == Clocks.Frame) continue;
            bool late = !call.Answer.IsCompleted && Clocks.ExactReal > call.Deadline;
            if (!late && !call.Answer.IsCompleted) continue;
            pendingCalls.Remove(call);
            if (late) call.Stop.Cancel();
            var (ok, text) = late ? (false, TimeOut) : call.Answer.Result;
            try { call.Done?.Invoke(ok, text); }
            catch (Exception failure) { LogBook.Exception(failure, "Answer of a web call"); }
        }
    }
}
