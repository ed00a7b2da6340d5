using System.Net;
using System.Net.Http.Headers;

namespace Groundwork;

/// <summary>Downloads a file, or only requests its headers. The caller checks the progress in each frame.</summary>
public sealed class FileTransfer : IDisposable
{
    static readonly TimeSpan idleTimeout = TimeSpan.FromSeconds(30);
    static int activeCount;
    readonly CancellationTokenSource stop = new();
    HttpResponseMessage? answer;
    long received;
    volatile bool done, aborted;

    /// <summary>Number of transfers that are still running. Tests that control the clock wait for them.</summary>
    public static int ActiveCount => activeCount;

    public bool Done => done;
    /// <summary>The error; null while running and after success. Status codes from 400 on are errors.</summary>
    public string? Error { get; private set; }
    /// <summary>Bytes received by this transfer, without those that were already in the file.</summary>
    public long Received => Interlocked.Read(ref received);

    /// <summary>Requests only the headers: size, date, and whether downloads can be resumed.</summary>
    public static FileTransfer Head(string url, float seconds = 20)
    {
        var transfer = new FileTransfer();
        transfer.stop.CancelAfter(TimeSpan.FromSeconds(seconds));
        transfer.Begin(new(HttpMethod.Head, url), null, append: false);
        return transfer;
    }

    /// <summary>Downloads the file without a time limit. Only fails if no data arrives for some time.</summary>
    /// <param name="from">First byte to request; above 0 to resume a download.</param>
    /// <param name="maxBytes">Maximum size of the file, so that a server can't fill the disk.</param>
    public static FileTransfer Get(string url, string path, bool append = false, long from = 0, long maxBytes = long.MaxValue)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (from > 0) request.Headers.Range = new RangeHeaderValue(from, null);
        var transfer = new FileTransfer();
        transfer.stop.CancelAfter(idleTimeout);
        transfer.Begin(request, path, append, maxBytes);
        return transfer;
    }

    /// <summary>Value of a response header; null if there is none.</summary>
    public string? Header(string name) =>
        answer is null ? null
        : answer.Headers.TryGetValues(name, out var values) || answer.Content.Headers.TryGetValues(name, out values)
            ? string.Join(", ", values) : null;

    public void Abort()
    {
        aborted = true;
        stop.Cancel();
    }

    public void Dispose() => Abort();

    void Begin(HttpRequestMessage request, string? path, bool append, long maxBytes = 0)
    {
        Interlocked.Increment(ref activeCount);
        Task.Run(async () =>
        {
            try { await Run(request, path, append, maxBytes); }
            catch (OperationCanceledException) { Error = aborted ? "Aborted" : WebCall.TimeOut; }
            catch (Exception failure) { Error = failure.Message; }
            Interlocked.Decrement(ref activeCount);
            done = true;
        });
    }

    async Task Run(HttpRequestMessage request, string? path, bool append, long maxBytes)
    {
        using var disposedRequest = request;
        using var response = await WebCall.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
        answer = response;
        Error = WebCall.GetError(response);
        if (path is null || Error is not null) return;
        using var body = await response.Content.ReadAsStreamAsync(stop.Token);
        // A server that can't resume ignores the range and sends the whole file.
        bool resumes = append && response.StatusCode == HttpStatusCode.PartialContent;
        using var file = new FileStream(path, resumes ? FileMode.Append : FileMode.Create, FileAccess.Write, FileShare.Read);
        var buffer = new byte[1 << 16];
        for (int read; (read = await body.ReadAsync(buffer, stop.Token)) > 0; Interlocked.Add(ref received, read))
        {
            stop.CancelAfter(idleTimeout);
            if (file.Position + read > maxBytes) { Error = "More came than was announced"; return; }
            await file.WriteAsync(buffer.AsMemory(0, read), stop.Token);
        }
    }
}
