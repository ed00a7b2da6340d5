using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Vexal.UI;

/// <summary>Settings of the chat, the player's recent messages, and automatically opened chat windows.</summary>
public partial class ChatCenter : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    const int RecentlyChatNum = 8, FeastActivity = 3;

    /// <summary>A recent message that the player can send again, with the items in it.</summary>
    public class RecentlyChat
    {
        public string display = "";
        public List<string> itemInfos = [];
        /// <summary>For each item name in the text, the index of its item.</summary>
        public List<int> itemIndexs = [];
        public List<string> itemNames = [];

        public void Add(string name, string info)
        {
            itemNames.Add(name);
            itemInfos.Add(info);
        }

        public void Reset() => itemIndexs = [.. Enumerable.Range(0, itemInfos.Count)];
        public override string ToString() => JsonConvert.SerializeObject(this);
        public static bool TryParse(string text, out RecentlyChat? read) =>
            (read = RecordReading.TryParse(text) is Newtonsoft.Json.Linq.JObject found ? RecordReading.ReadLenient<RecentlyChat>(found)
                : null) is not null;
    }

    /// <summary>Tag of a voice message: its id and its length in tenths of a second.</summary>
    [GeneratedRegex("<v=([0-9]+)_([0-9]+)>")] public static partial Regex s_VoiceRegex { get; }

    public readonly List<ChatInfoType> chatChannels =
    [
        ChatInfoType.System, ChatInfoType.World, ChatInfoType.CrossServer, ChatInfoType.Area, ChatInfoType.Team, ChatInfoType.Invite,
        ChatInfoType.Trumpet,
        ChatInfoType.Fairy, ChatInfoType.Friend,
    ];

    public int chatCharacterLimit { get; private set; } = ChatCtrl.CHAT_INFO_CNT;
    /// <summary>Id of the loudspeaker item, which a trumpet message uses up.</summary>
    public int bugleItem { get; private set; }
    public int chatInputLength { get; set; }

    public readonly List<RecentlyChat> recentlyChats = [];
    /// <summary>The recent message that the player is sending again.</summary>
    public RecentlyChat? recentlyChat { get; set; }

    /// <summary>Changes the text of the input field. Passes the text, whether it is appended, and whether the length limit is ignored.</summary>
    public event Action<string, bool, bool>? UpdateChatValueEvent;
    public event Action? UpdateChatType, UpdateChatContent, RecentlyChatChangeEvent;

    bool serverInited;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Init()
    {
        ParseConfig();
        banTimeArray = TimeParts(bandTime);
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpened;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        PrepareHandler.Instance.OnPrepareEnd += OnPrepareEnd;
        InitVoices();
    }

    void ParseConfig()
    {
        static int ReadNumber(string key, int defaultValue) => Numbers.ReadOr(FuncConfigConfig.Get(key)?.Numerical1 ?? "", defaultValue);
        (chatCharacterLimit, bugleItem) = (ReadNumber("MessageLength", ChatCtrl.CHAT_INFO_CNT), ReadNumber("BugleItem", 0));
        if (FuncConfigConfig.Get("ClientChatBan") is { } ban)
        {
            (banCheckSecond, repeatCountLimit) = (Numbers.ReadOr(ban.Numerical1, banCheckSecond), Numbers.ReadOr(ban.Numerical2, repeatCountLimit));
            (maliceCheckCount, maliceLimitCount) = (Numbers.ReadOr(ban.Numerical3, maliceCheckCount),
                Numbers.ReadOr(ban.Numerical4, maliceLimitCount));
            if (ban.Numerical5.Split('|') is [var step, var maximum])
                (singleBanSecond, maxBanSecond) = (Numbers.ReadOr(step, singleBanSecond), Numbers.ReadOr(maximum, maxBanSecond));
        }
        if (FuncConfigConfig.Get("LocalChatHistoryCount") is not { } history) return;
        LocalChatHistory.localSaveCount = Numbers.ReadOr(history.Numerical1, LocalChatHistory.localSaveCount);
        LocalChatHistory.localChatKeepHour = Numbers.ReadOr(history.Numerical2, LocalChatHistory.localChatKeepHour);
    }

    public void OnBeforePlayerDataInitialize()
    {
        recentlyChat = null;
        serverInited = false;
        ResetVoices();
    }

    public void OnPlayerLoginOk() => serverInited = true;

    /// <summary>Clears the recent messages of the previous hero.</summary>
    public void OnSwitchAccount()
    {
        recentlyChats.Clear();
        ClearAllVoice();
    }

    public void ChangeChatValue(string text, bool add, bool force) => Signals.RaiseEach(UpdateChatValueEvent, text, add, force);
    public void ChangeChatType() => Signals.RaiseEach(UpdateChatType);
    [PublicApi] public void UpdateChatContentPos() => Signals.RaiseEach(UpdateChatContent);

    /// <param name="pteChatId">Partner of the private chat, or 0 for the current one.</param>
    [PublicApi] public ChatData? GetChatData(ChatInfoType channel, int index, int pteChatId = 0) => channel == ChatInfoType.Friend
        ? ChatCtrl.Inst.GetChatInfo(pteChatId == 0 ? ChatCtrl.Inst.PteChatID : pteChatId)?.ElementAtOrDefault(index)
            : ChatCtrl.Inst.GetChatInfo(channel, index);

    /// <summary>Null if the message is already in the list, or if it is one of the game's own phrases.</summary>
    public RecentlyChat? SaveRecentlyChat(string text)
    {
        if (ChatCtrl.IsInviteChat(text) || text.Contains(ChatCtrl.KILL_IDENTIFY)) return null;
        text = s_VoiceRegex.Replace(text, "");
        if (recentlyChats.Exists(one => one.display == text)) return null;
        if (recentlyChats.Count >= RecentlyChatNum) recentlyChats.RemoveAt(0);
        recentlyChats.Add(new() { display = text });
        Signals.RaiseEach(RecentlyChatChangeEvent);
        return recentlyChats[^1];
    }
}
