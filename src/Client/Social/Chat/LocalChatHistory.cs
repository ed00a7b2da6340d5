using System.Globalization;
using System.Text;
using Newtonsoft.Json;

/// <summary>
/// Stores recent messages in one file per hero, so that they are listed again after a restart. Each channel begins with a line that names it,
/// followed by its messages from the oldest to the newest.
/// </summary>
[HiddenFromLua]
public static class LocalChatHistory
{
    const string ChannelPrefix = "channel:", TimeFormat = "MM/dd/yyyy HH:mm:ss";
    static readonly ChatInfoType[] storedChannels = [ChatInfoType.Area, ChatInfoType.Trumpet, ChatInfoType.Friend, ChatInfoType.CrossServer];

    static readonly Dictionary<ChatInfoType, List<string>> chatHistory = [];
    /// <summary>Id of the hero whose messages are loaded, or 0 for none.</summary>
    static uint owner;

    public static int localSaveCount { get; set; } = 50;
    public static int localChatKeepHour { get; set; } = 12;

    /// <summary>JSON of a message. Each channel only writes the fields that it has. Keep the order of the fields.</summary>
    sealed class LocalChat
    {
        public int? type;
        public string time = "";
        public int player;
        public string name = "", extra = "", content = "";
        public byte? speakType;
        public string? accId, toName;
        public byte? talkType;
        public int? toPlayer;
    }

    static string FilePath => ResourcesPath.Instance.ExternalStorePath + $"ChatHistory_{PlayerDatas.Instance.baseData.PlayerID}.log";

    /// <summary>
    /// The stored messages are loaded first, because a message may arrive before the hero has entered the world. If writing fails, only the
    /// history is lost.
    /// </summary>
    public static void Save(ChatUeseData message)
    {
        ReadOnce();
        if (storedChannels.Contains(message.type))
        {
            if (message is { IsSound: true, content: "" }) return;
            Save(message.type, ChatToString(message));
        }
        Save();
    }

    public static string ChatToString(ChatUeseData message)
    {
        var line = new LocalChat
        {
            time = message.createTime.ToString(TimeFormat, CultureInfo.InvariantCulture), player = message.player, name = message.name,
            extra = message.extra,
            content = message.content + (message is ChatFriendData { isKillNotice: true } ? ChatCtrl.KILL_IDENTIFY : ""),
        };
        if (message is ChatTrumpetData trumpet) (line.speakType, line.accId) = (trumpet.speakType, trumpet.accId);
        else if (message is ChatFriendData friend) (line.toName, line.talkType, line.toPlayer) = (friend.toName, friend.talkType, friend.toPlayer);
        else line.type = (int)message.type;
        return JsonConvert.SerializeObject(line, Formatting.None, new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore });
    }

    public static void Save(ChatInfoType channel, string line)
    {
        if (line == "") return;
        var lines = chatHistory.GetOrAdd(channel);
        if (lines.Count >= localSaveCount) lines.RemoveAt(0);
        lines.Add(line);
    }

    public static bool ExistAnyLocalChatHistory() => chatHistory.Values.Any(static lines => lines.Count > 0);

    public static void Save()
    {
        if (owner != PlayerDatas.Instance.PlayerId || !ExistAnyLocalChatHistory()) return;
        var text = new StringBuilder();
        foreach (var (channel, lines) in chatHistory)
            if (lines.Count > 0) text.Append(ChannelPrefix).Append((int)channel).Append('\n').AppendJoin('\n', lines).Append('\n');
        var (path, content) = (FilePath, text.ToString());
        lastWrite = lastWrite.ContinueWith(_ => Write(path, content), TaskScheduler.Default);
    }

    /// <summary>Files are written one after the other in the background.</summary>
    static Task lastWrite = Task.CompletedTask;

    static void Write(string path, string text)
    {
        try { SafeFiles.Write(path, text); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Warning("The chat history can't be saved: {0}", failure.Message);
        }
    }

    public static void Clear()
    {
        chatHistory.Clear();
        owner = 0;
    }

    public static void Clear(ChatInfoType channel) { if (chatHistory.Remove(channel)) Save(); }

    /// <summary>Loads the stored messages once for each hero. Old ones are dropped.</summary>
    public static void ReadOnce() { if (owner != PlayerDatas.Instance.PlayerId) Read(); }

    public static void Read()
    {
        Clear();
        owner = PlayerDatas.Instance.PlayerId;
        lastWrite.Wait();
        var channel = ChatInfoType.World;
        string[] lines;
        try { lines = File.Exists(FilePath) ? File.ReadAllLines(FilePath) : []; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Warning("The chat history can't be read: {0}", failure.Message);
            return;
        }
        foreach (var line in lines)
            if (line.StartsWith(ChannelPrefix, StringComparison.Ordinal)) channel =
                (ChatInfoType)Numbers.ReadOr(line[ChannelPrefix.Length..], (int)ChatInfoType.World);
            else if (channel != ChatInfoType.Fairy || PlayerDatas.Instance.baseData.FamilyId != 0) RestoreMessage(channel, line);
    }

    static void RestoreMessage(ChatInfoType channel, string line)
    {
        if (storedChannels.Contains(channel) || channel == ChatInfoType.Team)
        {
            if (RecordReading.TryParse(line) is not Newtonsoft.Json.Linq.JObject read
                || RecordReading.ReadLenient<LocalChat>(read) is not { } stored) return;
            if (!DateTime.TryParseExact(stored.time, TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
                || (Clocks.Now - time).TotalHours >= localChatKeepHour)
                return;
            var message = ToChatData(channel, stored);
            (message.type, message.createTime) = (channel, time);
            if (channel == ChatInfoType.Team) message.detailType = channel;
            ChatCtrl.Inst.KeepLocalChat(message);
        }
        Save(channel, line);
    }

    static ChatUeseData ToChatData(ChatInfoType channel, LocalChat stored) => channel switch
    {
        ChatInfoType.Trumpet => new ChatTrumpetData(stored.content, (uint)stored.player, stored.name, stored.extra, stored.speakType ?? 0,
            stored.accId ?? ""),
        ChatInfoType.Friend => new ChatFriendData(stored.content.Replace(ChatCtrl.KILL_IDENTIFY, ""), (uint)stored.player, stored.name, stored.extra,
            stored.toName ?? "", stored.talkType ?? 0,
            (uint)(stored.toPlayer ?? 0)) { isKillNotice = stored.content.Contains(ChatCtrl.KILL_IDENTIFY) },
        _ => new(stored.content, (uint)stored.player, stored.name, stored.extra),
    };
}
