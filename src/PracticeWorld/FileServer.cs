using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace PracticeWorld;

/// <summary>
/// Serves the files that the client downloads, completely or from a given byte. Their addresses begin with "/files/" and the client's language.
/// The file list is signed with a key that is created at each start.
/// </summary>
public sealed class FileServer(NetworkFaults faults)
{
    const string PathPrefix = "/files/", ListFile = "AssetsVersion.txt";
    const int BufferSize = 1 << 14;

    readonly (string Public, string Private) keys = PatchSignature.CreateKeys();
    readonly Lock listLock = new();
    (string Plain, string Signed) list = ("", "");
    long sentBytes;

    /// <summary>The folder that the packer has written, or null if there is nothing to download.</summary>
    public string? Folder { get; set; }
    public string PublicKey => keys.Public;
    /// <summary>Number of bytes sent so far. Tests use it to check that an interrupted download continues instead of starting again.</summary>
    public long SentBytes => Interlocked.Read(ref sentBytes);

    /// <summary>Signs a text as the publisher would: file lists, package lists and patches.</summary>
    public string Sign(string text) => PatchSignature.Sign(text, keys.Private);

    /// <summary>Keeps the signed list, because each signature is different and the client would take it for a new list.</summary>
    string SignedList(string plain)
    {
        lock (listLock)
        {
            if (list.Plain != plain) list = (plain, Sign(plain));
            return list.Signed;
        }
    }

    /// <summary>Returns false if the address isn't one of these files.</summary>
    internal async Task<bool> Answer(HttpListenerContext context)
    {
        var path = Uri.UnescapeDataString(context.Request.Url!.AbsolutePath);
        if (Folder is not { } folder || !path.StartsWith(PathPrefix, StringComparison.Ordinal)) return false;
        var key = path[(path.IndexOf('/', PathPrefix.Length) + 1)..];
        if (StoreRoots.Combine(folder, key) is not { } file || !File.Exists(file)) return false;
        if (key == ListFile) await Send(context, new MemoryStream(Encoding.UTF8.GetBytes(SignedList(SafeFiles.ReadText(file)))),
            File.GetLastWriteTimeUtc(file)).ConfigureAwait(false);
        else using (var content = SafeFiles.Open(file)) await Send(context, content, File.GetLastWriteTimeUtc(file)).ConfigureAwait(false);
        return true;
    }

    async Task Send(HttpListenerContext context, Stream content, DateTime changed)
    {
        var answer = context.Response;
        answer.AddHeader("Accept-Ranges", "bytes");
        answer.AddHeader("Last-Modified", changed.ToString("R", CultureInfo.InvariantCulture));
        if (RangeHeaderValue.TryParse(context.Request.Headers["Range"], out var range) && range.Ranges.FirstOrDefault()?.From is { } from)
        {
            if (from >= content.Length) { answer.StatusCode = 416; return; }
            answer.StatusCode = 206;
            answer.AddHeader("Content-Range", $"bytes {from}-{content.Length - 1}/{content.Length}");
            content.Position = from;
        }
        answer.ContentLength64 = content.Length - content.Position;
        if (context.Request.HttpMethod == "HEAD") return;
        var buffer = new byte[BufferSize];
        for (int read; (read = await content.ReadAsync(buffer).ConfigureAwait(false)) > 0;)
        {
            if (faults.Delay > 0) await Task.Delay(TimeSpan.FromSeconds(faults.Delay)).ConfigureAwait(false);
            if (faults.CountFileBytes(read)) { answer.Abort(); return; }
            await answer.OutputStream.WriteAsync(buffer.AsMemory(0, read)).ConfigureAwait(false);
            Interlocked.Add(ref sentBytes, read);
        }
    }
}
