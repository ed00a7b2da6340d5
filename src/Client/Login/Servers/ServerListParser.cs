/// <summary>Parses the server lists on a background thread, because there can be thousands of servers.</summary>
public static class ServerListParser
{
    public static void PushCommonServerListRawData(string text) =>
        Read<ServerInfoCommon>(text, ServerListCenter.Instance.SetServerlistCommon, ServerListCenter.Instance.RequestCommonAgain);

    public static void PushPlayerServerListRawData(string text) =>
        Read<ServerInfoPlayer>(text, ServerListCenter.Instance.SetServerListPlayer, ServerListCenter.Instance.RequestPlayerAgain);

    /// <summary>If the answer can't be parsed, the list is requested again.</summary>
    static void Read<T>(string text, Action<T> apply, Action again) where T : class => Background.Run(() =>
    {
        T? read = null;
        try { read = RecordReading.ReadLenient<T>(text); }
        finally { MainThread.Post(read is null ? again : () => apply(read)); }
    });
}
