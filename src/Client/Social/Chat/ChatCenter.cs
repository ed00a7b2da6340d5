using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Vexal.UI;

/// <summary>Who may speak and how much, what was said lately, and when talk comes up by itself.</summary>
public partial class ChatCenter : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    const int RecentlyChatNum = 8, GuildFeast = 3;

    /// <summary>A line that the player may say again, with the things in it.</summary>
    public class RecentlyChat
    {
        public string display = "";
        public List<string> itemInfos = [];
        /// <summary>Which of the things stands at which place of the line.</summary>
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
            (read = RecordReading.TryParse(text) is Newtonsoft.Json.Linq.JObject found ? RecordReading.Lenient<RecentlyChat>(found)
                : null) is not null;
    }

    /// <summary>A message that can be heard: its number and its length.</summary>
    [GeneratedRegex("<v=([0-9]+)_([0-9]+)>")] public static partial Regex s_VoiceRegex { get; }

    public readonly List<ChatInfoType> chatChannels =
    [
        ChatInfoType.System, ChatInfoType.World, ChatInfoType.CrossServer, ChatInfoType.Area, ChatInfoType.Team, ChatInfoType.Invite,
        ChatInfoType.Trumpet,
        ChatInfoType.Fairy, ChatInfoType.Friend,
    ];

    public int chatCharacterLimit { get; private set; } = ChatCtrl.CHAT_INFO_CNT;
    /// <summary>The loudspeaker.</summary>
    public int bugleItem { get; private set; }
    public int chatInputLength { get; set; }

    public readonly List<RecentlyChat> recentlyChats = [];
    /// <summary>What the player says again.</summary>
    public RecentlyChat? recentlyChat { get; set; }

    /// <summary>A text for the entry: added or in place of what stands there, even when it is too long.</summary>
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
        ListenToVoices();
    }

    void ParseConfig()
    {
        static int Number(string key, int otherwise) => Numbers.ReadOr(FuncConfigConfig.Get(key)?.Numerical1 ?? "", otherwise);
        (chatCharacterLimit, bugleItem) = (Number("MessageLength", ChatCtrl.CHAT_INFO_CNT), Number("BugleItem", 0));
        if (FuncConfigConfig.Get("ClientChatBan") is { } ban)
        {
            (banCheckSecond, repeatCountLimit) = (Numbers.ReadOr(ban.Numerical1, banCheckSecond), Numbers.ReadOr(ban.Numerical2, repeatCountLimit));
            (maliceCheckCount, maliceLimitCount) = (Numbers.ReadOr(ban.Numerical3, maliceCheckCount),
                Numbers.ReadOr(ban.Numerical4, maliceLimitCount));
            if (ban.Numerical5.Split('|') is [var one, var most])
                (singleBanSecond, maxBanSecond) = (Numbers.ReadOr(one, singleBanSecond), Numbers.ReadOr(most, maxBanSecond));
        }
        if (FuncConfigConfig.Get("LocalChatHistoryCount") is not { } history) return;
        LocalChatHistory.localSaveCount = Numbers.ReadOr(history.Numerical1, LocalChatHistory.localSaveCount);
        LocalChatHistory.localChatKeepHour = Numbers.ReadOr(history.Numerical2, LocalChatHistory.localChatKeepHour);
    }

    public void OnBeforePlayerDataInitialize()
    {
        recentlyChat = null;
        serverInited = false;
        ForgetVoices();
    }

    public void OnPlayerLoginOk() => serverInited = true;

    /// <summary>What another hero said is not his to say again.</summary>
    public void OnSwitchAccount()
    {
        recentlyChats.Clear();
        ClearAllVoice();
    }

    public void ChangeChatValue(string text, bool add, bool force) => Signals.RaiseEach(UpdateChatValueEvent, text, add, force);
    public void ChangeChatType() => Signals.RaiseEach(UpdateChatType);
    [Spare] public void UpdateChatContentPos() => Signals.RaiseEach(UpdateChatContent);

    /// <param name="pteChatId">With whom, on the private channel; 0 for whom the hero is talking to.</param>
    [Spare] public ChatData? GetChatData(ChatInfoType channel, int index, int pteChatId = 0) => channel == ChatInfoType.Friend
        ? ChatCtrl.Inst.GetChatInfo(pteChatId == 0 ? ChatCtrl.Inst.PteChatID : pteChatId)?.ElementAtOrDefault(index)
            : ChatCtrl.Inst.GetChatInfo(channel, index);

    /// <summary>None for a line that is remembered already, or that the game wrote.</summary>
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
