using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace PracticeWorld;

/// <summary>
/// Marks a page of the practice server's web service: a method of a <see cref="Feature"/> that takes a <see cref="WebServiceRequest"/> and
/// returns the text of the answer, or null for "not found".
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class PageAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>A web request: the fields of the address and of a posted form, and the unchanged body.</summary>
sealed record WebServiceRequest(string Path, NameValueCollection Fields, string Body)
{
    public string this[string field] => Fields[field] ?? "";
}

/// <summary>
/// The publisher's web services for the client on this machine. They can't be reached from other machines. Pages run on the server's thread.
/// </summary>
public sealed class WebService : IDisposable
{
    const int Attempts = 20;

    readonly PracticeServer world;
    readonly Dictionary<string, Func<WebServiceRequest, string?>> pages = [];
    HttpListener listener = new();

    internal WebService(PracticeServer world)
    {
        this.world = world;
        Files = new(world.Faults);
        Home = Open();
        _ = Task.Run(Listen);
    }

    internal void RegisterHandlers(IEnumerable<Feature> features)
    {
        foreach (var feature in features)
            foreach (var method in feature.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
                foreach (var page in method.GetCustomAttributes<PageAttribute>())
                    pages.Add(page.Path, method.CreateDelegate<Func<WebServiceRequest, string?>>(feature));
    }

    /// <summary>Address without a slash at the end, for example "http://127.0.0.1:12345".</summary>
    public string Home { get; }
    public FileServer Files { get; }
    /// <summary>The key with which the client signs orders. It is created at each start.</summary>
    public string OrderKey { get; } = RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>Makes the client use these services and the practice platform.</summary>
    public void UseForClient()
    {
        OutsideServices.Get().UseAll(Home, OrderKey, Files.PublicKey);
        PracticePlatform.Register(world);
    }

    /// <summary>Starts the listener on a free port. Another program may take the port in between, so this is tried several times.</summary>
    string Open()
    {
        for (int attempt = 1; ; attempt++)
        {
            var home = $"http://{PracticeServer.Address}:{FreePort()}";
            listener.Prefixes.Add(home + "/");
            try
            {
                listener.Start();
                return home;
            }
            catch (HttpListenerException) when (attempt < Attempts) { listener = new(); }
        }
    }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task Listen()
    {
        while (listener.IsListening)
        {
            HttpListenerContext call;
            try { call = await listener.GetContextAsync().ConfigureAwait(false); }
            // A listener that is being closed can still count as listening.
            catch (Exception failure) when (failure is ObjectDisposedException || !listener.IsListening) { return; }
            catch (Exception failure) { LogBook.Exception(failure, "Practice world: web service"); continue; }
            _ = Answer(call);
        }
    }

    async Task Answer(HttpListenerContext call)
    {
        using var answer = call.Response;
        try
        {
            if (await Files.Answer(call).ConfigureAwait(false)) return;
            var text = await GetPageText(call.Request).ConfigureAwait(false);
            if (text is null) { answer.StatusCode = 404; return; }
            answer.ContentType = text.StartsWith('<') ? "text/html; charset=utf-8" : "text/plain; charset=utf-8";
            await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(text)).ConfigureAwait(false);
        }
        catch (Exception failure)
        {
            if (failure is not (HttpListenerException or IOException))
                LogBook.Exception(failure, "Practice world: " + call.Request.Url?.AbsolutePath);
            try { answer.StatusCode = 500; } catch (InvalidOperationException) { /* the answer had begun */ }
        }
    }

    async Task<string?> GetPageText(HttpListenerRequest request)
    {
        await world.Started.ConfigureAwait(false);
        var path = request.Url!.AbsolutePath;
        if (!pages.TryGetValue(path, out var page)) return null;
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        var body = await reader.ReadToEndAsync().ConfigureAwait(false);
        var fields = HttpUtility.ParseQueryString(request.Url.Query);
        if (request.ContentType?.StartsWith("application/x-www-form-urlencoded", StringComparison.Ordinal) == true)
            fields.Add(HttpUtility.ParseQueryString(body));
        var done = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        world.Post(() =>
        {
            // While this fault is active, callers get no answer.
            if (world.Faults.SendsNothing) return;
            try { done.SetResult(page(new(path, fields, body))); }
            catch (Exception failure) { done.SetException(failure); }
        });
        return await done.Task.ConfigureAwait(false);
    }

    public void Dispose() => listener.Close();
}
