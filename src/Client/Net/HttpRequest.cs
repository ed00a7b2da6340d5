using System.Net;

/// <summary>
/// Sends requests to web services. Each request is sent once. The result arrives once, on the main thread in a later frame: the answer, or false
/// and an error message.
/// </summary>
[HiddenFromLua]
public class HttpRequest : SingletonMonobehaviour<HttpRequest>
{
    public const string defaultHttpContentType = "application/x-www-form-urlencoded";
    public const string jsonHttpContentType = "application/json ; charset=utf-8";

    /// <param name="contentType">Not used, because a GET request has no body.</param>
    /// <param name="retry">Not used. Callers repeat failed requests themselves.</param>
    public void RequestHttpGet(string url, string contentType = defaultHttpContentType, int retry = 3, Action<bool, string>? result = null) =>
        WebCall.Get(url, WithLog(url, result));

    public void RequestHttpPost(string url, IEnumerable<KeyValuePair<string, string>> parameters, string contentType, int retry = 3,
        Action<bool, string>? result = null) =>
        RequestHttpPost(url, HashtablaToString(parameters), contentType, retry, result);

    public void RequestHttpPost(string url, string content, string contentType, int retry = 3, Action<bool, string>? result = null) =>
        WebCall.Post(url, content, contentType, WithLog(url, result));

    /// <summary>Logs only the length of an answer, because requests and answers can contain passwords, tokens and names.</summary>
    static Action<bool, string> WithLog(string url, Action<bool, string>? result) => (ok, text) =>
    {
        DebugEx.LogFormat("Http 数据通信 {0},请求数据结果：{1},内容：{2}", WebCall.RemoveQuery(url), ok, ok ? text.Length : text);
        result?.Invoke(ok, text);
    };

    /// <summary>Joins the pairs without escaping. Use <see cref="ToQuery"/> for values that come from a player or a server.</summary>
    public static string HashtablaToString(IEnumerable<KeyValuePair<string, string>> parameters) =>
        string.Join('&', parameters.Select(pair => $"{pair.Key}={pair.Value}"));

    /// <summary>Joins the pairs and escapes the values, so that they can't add or end a field.</summary>
    public static string ToQuery(IEnumerable<KeyValuePair<string, string>> parameters) =>
        HashtablaToString(parameters.Select(pair => KeyValuePair.Create(pair.Key, WebUtility.UrlEncode(pair.Value ?? ""))));

    /// <summary>
    /// Sends a request to one of the publisher's services. If the build has no address for it, the service is turned off and the request fails.
    /// </summary>
    public void RequestService(string service, string path, Action<bool, string>? result, params IEnumerable<(string Key, string Value)> fields)
    {
        if (service != "") RequestHttpGet(BuildUrl(service, path, fields), defaultHttpContentType, 1, result);
        else ReportFailure(path, "this build has no address for it", result);
    }

    /// <summary>Sends a request with confidential values. The service must use HTTPS or run on this machine; otherwise the request fails.</summary>
    public void RequestServiceSecurely(string service, string path, Action<bool, string>? result,
        params IEnumerable<(string Key, string Value)> fields)
    {
        if (service == "" || OutsideServices.IsSecure(service)) RequestService(service, path, result, fields);
        else ReportFailure(path, "its address is neither https nor on this machine", result);
    }

    static string BuildUrl(string service, string path, IEnumerable<(string Key, string Value)> fields) =>
        $"{service.TrimEnd('/')}{path}?{ToQuery(fields.Select(field => KeyValuePair.Create(field.Key, field.Value)))}";

    static void ReportFailure(string path, string why, Action<bool, string>? result)
    {
        DebugEx.LogWarningFormat("{0} was not asked: {1}", path, why);
        if (result is not null) MainThread.Post(() => result(false, why));
    }
}
