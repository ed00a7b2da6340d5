/// <summary>Switches of the chat settings. Each is stored under its name in the settings of the account.</summary>
public enum ChatBoolType
{
    ChannelSystem, ChannelWorld, ChannelATeam, ChannelTeam, ChannelBugle, ChannelGrad, ChannelArea,
    Voice1, Voice2, Voice3,
    GradVoiceWifi, PrivateChatVoiceWifi, TeamVoiceWifi, WorldVoiceWifi, AreaVoiceWifi,
    GradVoice4G, PrivatChatVoice4G, TeamVoice4G, WorldVoice4G, AreaVoice4G,
}

/// <summary>Settings of the chat: which channels the chat strip shows, and which voice messages play automatically.</summary>
public class ChatSetting : Singleton<ChatSetting>
{
    static readonly ChatBoolType[] enabledByDefault =
    [
        ChatBoolType.ChannelSystem, ChatBoolType.ChannelWorld, ChatBoolType.ChannelATeam, ChatBoolType.ChannelTeam, ChatBoolType.ChannelBugle,
        ChatBoolType.ChannelGrad, ChatBoolType.ChannelArea, ChatBoolType.Voice1, ChatBoolType.GradVoiceWifi, ChatBoolType.PrivateChatVoiceWifi,
        ChatBoolType.TeamVoiceWifi, ChatBoolType.PrivatChatVoice4G,
    ];

    internal static readonly IReadOnlyDictionary<ChatBoolType, ChatInfoType> Channels = new Dictionary<ChatBoolType, ChatInfoType>
    {
        [ChatBoolType.ChannelSystem] = ChatInfoType.System, [ChatBoolType.ChannelWorld] = ChatInfoType.World,
        [ChatBoolType.ChannelATeam] = ChatInfoType.Invite,
        [ChatBoolType.ChannelTeam] = ChatInfoType.Team, [ChatBoolType.ChannelBugle] = ChatInfoType.Trumpet,
        [ChatBoolType.ChannelGrad] = ChatInfoType.Fairy,
        [ChatBoolType.ChannelArea] = ChatInfoType.Area,
    };

    /// <summary>Null before the first login.</summary>
    public Dictionary<ChatBoolType, bool>? boolSetDict { get; set; }
    public event Action<ChatBoolType, bool>? RefreshChatSetAct;

    /// <summary>Loads the settings of the hero. A new hero has the defaults.</summary>
    public void GetLoginBoolSet()
    {
        boolSetDict = null;
        var all = Enum.GetValues<ChatBoolType>();
        if (!SettingMgr.Instance.HasAccountSet($"{all[0]}")) foreach (var choice in all) SetBoolSetStr(choice, enabledByDefault.Contains(choice));
        boolSetDict = all.ToDictionary(static choice => choice, static choice => SettingMgr.Instance.GetAccountSetBoolInfo($"{choice}"));
        ChatCtrl.Inst.GetChatChannelShow();
    }

    public void SetBoolSetStr(ChatBoolType choice, bool on)
    {
        SettingMgr.Instance.SetAccountSetStr($"{choice}", $"{on}");
        if (Channels.TryGetValue(choice, out var channel)) ChatCtrl.Inst.SetChatChannelShow(channel, on);
        if (boolSetDict is { } known) known[choice] = on;
        Signals.RaiseEach(RefreshChatSetAct, choice, on);
    }

    public bool GetBool(ChatBoolType choice) => boolSetDict?.GetValueOrDefault(choice) ?? SettingMgr.Instance.GetAccountSetBoolInfo($"{choice}");

    public bool GetAutoPlayVoice(ChatInfoType channel, Reachability network)
    {
        (ChatBoolType Local, ChatBoolType Mobile)? choices = channel switch
        {
            ChatInfoType.World => (ChatBoolType.WorldVoiceWifi, ChatBoolType.WorldVoice4G),
            ChatInfoType.Area => (ChatBoolType.AreaVoiceWifi, ChatBoolType.AreaVoice4G),
            ChatInfoType.Team => (ChatBoolType.TeamVoiceWifi, ChatBoolType.TeamVoice4G),
            ChatInfoType.Fairy => (ChatBoolType.GradVoiceWifi, ChatBoolType.GradVoice4G),
            ChatInfoType.Friend => (ChatBoolType.PrivateChatVoiceWifi, ChatBoolType.PrivatChatVoice4G),
            _ => null,
        };
        return network != Reachability.None && choices is { } both && GetBool(network == Reachability.Local ? both.Local : both.Mobile);
    }
}
