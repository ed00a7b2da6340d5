using System.Net;

/// <summary>
/// The game's way to ask web services. Each request is sent once; its answer comes once, on the main thread, in a later
/// frame: the text, or false and what went wrong.
/// </summary>
[NoScripts]
public class HttpRequest : SingletonMonobehaviour<HttpRequest>
{
    public const string defaultHttpContentType = "application/x-www-form-urlencoded";
    public const string jsonHttpContentType = "application/json ; charset=utf-8";

    /// <param name="contentType">Without a body there is nothing to describe; callers say it all the same.</param>
    /// <param name="retry">Accepted and not used: whoever wants another attempt knows best when.</param>
    public void RequestHttpGet(string url, string contentType = defaultHttpContentType, int retry = 3, Action<bool, string>? result = null) =>
        WebCall.Get(url, Noted(url, result));

    public void RequestHttpPost(string url, IEnumerable<KeyValuePair<string, string>> parameters, string contentType, int retry = 3, Action<bool, string>? result = null) =>
        RequestHttpPost(url, HashtablaToString(parameters), contentType, retry, result);

    public void RequestHttpPost(string url, string content, string contentType, int retry = 3, Action<bool, string>? result = null) =>
        WebCall.Post(url, content, contentType, Noted(url, result));

    /// <summary>Queries and answers carry passwords, tokens and names; the log gets none of them.</summary>
    static Action<bool, string> Noted(string url, Action<bool, string>? result) => (ok, text) =>
    {
        DebugEx.LogFormat("Http 数据通信 {0},请求数据结果：{1},内容：{2}", WebCall.Place(url), ok, ok ? text.Length : text);
        result?.Invoke(ok, text);
    };

    /// <summary>Pairs as they are. What a player typed or a server sent goes through <see cref="Query"/>.</summary>
    public static string HashtablaToString(IEnumerable<KeyValuePair<string, string>> parameters) =>
        string.Join('&', parameters.Select(pair => $"{pair.Key}={pair.Value}"));

    /// <summary>Pairs whose values may hold anything, written so that none of them can add or end a field.</summary>
    public static string Query(IEnumerable<KeyValuePair<string, string>> parameters) =>
        HashtablaToString(parameters.Select(pair => KeyValuePair.Create(pair.Key, WebUtility.UrlEncode(pair.Value ?? ""))));

    /// <summary>
    /// Asks one of the maker's services. A build without its address has the service switched off: nothing is sent, and the
    /// answer is a failure.
    /// </summary>
    public void Ask(string service, string path, Action<bool, string>? result, params IEnumerable<(string Key, string Value)> fields)
    {
        if (service != "") RequestHttpGet(AddressOf(service, path, fields), defaultHttpContentType, 1, result);
        else Refuse(path, "this build has no address for it", result);
    }

    /// <summary>As <see cref="Ask"/>, for fields that only the service may read.</summary>
    public void AskPrivately(string service, string path, Action<bool, string>? result, params IEnumerable<(string Key, string Value)> fields)
    {
        if (service == "" || OutsideServices.IsPrivate(service)) Ask(service, path, result, fields);
        else Refuse(path, "its address is neither https nor on this machine", result);
    }

    static string AddressOf(string service, string path, IEnumerable<(string Key, string Value)> fields) =>
        $"{service.TrimEnd('/')}{path}?{Query(fields.Select(field => KeyValuePair.Create(field.Key, field.Value)))}";

    static void Refuse(string path, string why, Action<bool, string>? result)
    {
        DebugEx.LogWarningFormat("{0} was not asked: {1}", path, why);
        if (result is not null) MainThread.Post(() => result(false, why));
    }
}
