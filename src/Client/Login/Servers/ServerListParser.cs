/// <summary>Reads the lists beside the game: there may be thousands of servers.</summary>
public static class ServerListParser
{
    public static void PushCommonServerListRawData(string text) =>
        Read<ServerInfoCommon>(text, ServerListCenter.Instance.SetServerlistCommon, ServerListCenter.Instance.RequestCommonAgain);

    public static void PushPlayerServerListRawData(string text) =>
        Read<ServerInfoPlayer>(text, ServerListCenter.Instance.SetServerListPlayer, ServerListCenter.Instance.RequestPlayerAgain);

    /// <summary>Services in trouble answer with all kinds of texts; then the list is asked for again.</summary>
    static void Read<T>(string text, Action<T> apply, Action again) where T : class => Background.Run(() =>
    {
        T? read = null;
        try { read = RecordReading.Lenient<T>(text); }
        finally { MainThread.Post(read is null ? again : () => apply(read)); }
    });
}
