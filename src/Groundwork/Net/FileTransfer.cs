using System.Net.Http.Headers;

namespace Groundwork;

/// <summary>One file on its way from a server, or only the questions about it. Whoever started it looks each frame how far it is.</summary>
public sealed class FileTransfer : IDisposable
{
    static readonly TimeSpan silence = TimeSpan.FromSeconds(30);
    static int underWay;
    readonly CancellationTokenSource stop = new();
    HttpResponseMessage? answer;
    long received;
    volatile bool done, aborted;

    /// <summary>Transfers that have not ended yet. A test that moves the clock itself waits for them.</summary>
    public static int ActiveCount => underWay;

    public bool Done => done;
    /// <summary>What went wrong; null while it runs and when all is well. A status of 400 and above is an error.</summary>
    public string? Error { get; private set; }
    /// <summary>Bytes of this transfer, without those that the file held before.</summary>
    public long Received => Interlocked.Read(ref received);

    /// <summary>Asks for size, date and abilities, without the file.</summary>
    public static FileTransfer Head(string url, float seconds = 20)
    {
        var transfer = new FileTransfer();
        transfer.stop.CancelAfter(TimeSpan.FromSeconds(seconds));
        transfer.Begin(new(HttpMethod.Head, url), null, append: false);
        return transfer;
    }

    /// <summary>Brings the file, however long it takes; only a line that carries nothing any more is given up.</summary>
    /// <param name="from">First byte wanted; above 0 only the rest is asked for.</param>
    /// <param name="most">Bytes that may come; a server that sends more fills no disk.</param>
    public static FileTransfer Get(string url, string path, bool append = false, long from = 0, long most = long.MaxValue)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (from > 0) request.Headers.Range = new RangeHeaderValue(from, null);
        var transfer = new FileTransfer();
        transfer.stop.CancelAfter(silence);
        transfer.Begin(request, path, append, most);
        return transfer;
    }

    /// <summary>A header of the answer, null when it has none of that name.</summary>
    public string? Header(string name) =>
        answer is null ? null
        : answer.Headers.TryGetValues(name, out var values) || answer.Content.Headers.TryGetValues(name, out values) ? string.Join(", ", values) : null;

    public void Abort()
    {
        aborted = true;
        stop.Cancel();
    }

    public void Dispose() => Abort();

    void Begin(HttpRequestMessage request, string? path, bool append, long most = 0)
    {
        Interlocked.Increment(ref underWay);
        Task.Run(async () =>
        {
            try { await Run(request, path, append, most); }
            catch (OperationCanceledException) { Error = aborted ? "Aborted" : WebCall.TimeOut; }
            catch (Exception failure) { Error = failure.Message; }
            Interlocked.Decrement(ref underWay);
            done = true;
        });
    }

    async Task Run(HttpRequestMessage request, string? path, bool append, long most)
    {
        using var asked = request;
        using var given = await WebCall.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
        answer = given;
        Error = WebCall.Refusal(given);
        if (path is null || Error is not null) return;
        using var body = await given.Content.ReadAsStreamAsync(stop.Token);
        using var file = new FileStream(path, append ? FileMode.Append : FileMode.Create, FileAccess.Write, FileShare.Read);
        var buffer = new byte[1 << 16];
        for (int read; (read = await body.ReadAsync(buffer, stop.Token)) > 0; Interlocked.Add(ref received, read))
        {
            stop.CancelAfter(silence);
            if (Received + read > most) { Error = "More came than was announced"; return; }
            await file.WriteAsync(buffer.AsMemory(0, read), stop.Token);
        }
    }
}
