using System.Text;
using System.Text.RegularExpressions;
using Vexal.UI;

// What comes from other players. Nobody hears those whom he has put on his blacklist, except in his guild and his team.
public partial class ChatCtrl
{
    /// <summary>Marks a call for a team on the world channel, and the note to somebody whom the hero has killed.</summary>
    public const string INVITE_IDENTIFY = "<i>", KILL_IDENTIFY = "<k>";
    const int CrossServerTalk = 162;

    static readonly string[] realmRandomChats = ["DailyQuestRealmTalk1", "DailyQuestRealmTalk2"];
    static readonly string[] dungeonRandomChats = ["DailyQuestAssitmTalk1", "DailyQuestAssitmTalk2"];

    /// <summary>By the sum of both players' numbers.</summary>
    readonly Dictionary<int, List<ChatFriendData>> pteChatDics = [];

    public static event Action<ChatFriendData>? OnRefreshPteChat;

    static uint Me => PlayerDatas.Instance.PlayerId;
    static bool IsBlocked(uint player) => ModelCenter.Instance.GetModel<FriendsModel>().GetFirendInfo(player, GroupType.Balcklist) is not null;

    public List<ChatFriendData>? GetChatInfo(int player) => pteChatDics.GetValueOrDefault(player + (int)Me);

    /// <param name="time">On the server's clock; 0 for now.</param>
    public void RevChatInfo(H0201_tagTalkGong talk, uint time)
    {
        if (IsBlocked(talk.PlayerID)) return;
        if (talk.Content.Contains(INVITE_IDENTIFY)) KeepChatInfo(Said(ChatInfoType.Invite, talk, Invitation(talk)));
        else KeepChatInfo(At(time, Said(ChatInfoType.World, talk, WithJoinLink(talk, dungeonRandomChats))));
    }

    public void RevChatInfo(H0203_tagTalkBang talk, uint time) =>
        KeepChatInfo(At(time, Said(ChatInfoType.Fairy, talk, WithJoinLink(talk, realmRandomChats))));

    /// <summary>What was said before the hero came. The guild's lines bear the time of their arrival.</summary>
    public void RevChatInfo(HB311_tagGCTalkCache cache)
    {
        const byte world = 1, guild = 2;
        foreach (var line in cache.InfoList ?? [])
            if (line.ChannelType == guild) RevChatInfo(Again<H0203_tagTalkBang>(line, cache.socketType), 0);
            else if (line.ChannelType == world) RevChatInfo(Again<H0201_tagTalkGong>(line, cache.socketType), line.Time);
    }

    static T Again<T>(HB311_tagGCTalkCache.tagInfo line, ServerType from) where T : TalkRecord, new() => new()
    {
        NameLen = line.NameLen, Name = line.Name, PlayerID = line.PlayerID, Len = line.Len, Content = line.Content, Extras = line.Extras, socketType = from,
    };

    public void RevChatInfo(H0205_tagTalkDui talk) => KeepChatInfo(Said(ChatInfoType.Team, talk, Words(talk.Content)));

    public void RevChatInfo(H0207_tagTalkArea talk)
    {
        if (!IsBlocked(talk.PlayerID)) KeepChatInfo(new ChatUeseData(Words(talk.Content), talk.PlayerID, talk.SrcName, talk.Extras) { type = ChatInfoType.Area });
    }

    public void RevChatInfo(H0208_tagTalkCountry talk)
    {
        if (!IsBlocked(talk.PlayerID) && FuncOpen.Instance.IsFuncOpen(CrossServerTalk)) KeepChatInfo(Said(ChatInfoType.CrossServer, talk, Words(talk.Content)));
    }

    public void RevChatInfo(H0206_tagTalkMi talk)
    {
        if (talk.PlayerID == Me && talk.Content.Contains(KILL_IDENTIFY)) return;
        var line = new ChatFriendData(Words(talk.Content), talk.PlayerID, talk.SrcName, talk.Extras, talk.ToName, talk.TalkType, talk.ToPlayerID)
        {
            type = ChatInfoType.Friend,
        };
        int both = line.player + line.toPlayer;
        if (!pteChatDics.TryGetValue(both, out var lines)) pteChatDics[both] = lines = [];
        Add(lines, line);
        Signals.RaiseEach(OnRefreshPteChat, line);
        if (talk.PlayerID == Me) Signals.RaiseEach(OnRefreshSelf, line);
    }

    /// <summary>
    /// What somebody else says is read as words: only faces, voices and things that are shown mean more. Links and colours are
    /// for lines that the game builds itself, or a message could pose as a notice, fill the screen or lead players astray.
    /// </summary>
    internal static string Words(string said)
    {
        var (words, next) = (new StringBuilder(), 0);
        foreach (Match mark in MeaningRegex.Matches(said))
        {
            words.Append(Texts.LiteralTemplate(said[next..mark.Index])).Append(mark.Value);
            next = mark.Index + mark.Length;
        }
        return words.Append(Texts.LiteralTemplate(said[next..])).ToString();
    }

    [GeneratedRegex("<v=[0-9]{1,19}_[0-9]{1,9}>|#item#[^<>]+?#item#")] private static partial Regex MeaningRegex { get; }

    static ChatUeseData Said(ChatInfoType channel, TalkRecord talk, string text) =>
        new(text, talk.PlayerID, talk.Name, talk.Extras) { type = channel, detailType = channel };

    static ChatData At(uint time, ChatData line)
    {
        if (time != 0) line.createTime = TimeUtility.GetTime(time);
        return line;
    }

    /// <summary>Whoever is not in the team yet finds a link to it behind the words.</summary>
    static string Invitation(TalkRecord talk)
    {
        var text = $"<color=#f8983b>{UIHelper.GivenName(talk.Name)}</color>：{Words(talk.Content.Replace(INVITE_IDENTIFY, ""))}";
        bool teammate = ModelCenter.Instance.GetModel<TeamModel>().myTeam.GetIndexOfMember((int)talk.PlayerID) >= 0;
        return teammate ? text : text + $"<color=#00ff00><a>{Language.Get("L1013")}|invite={talk.PlayerID}</a></color>";
    }

    /// <summary>Some ready-made phrases ask for help.</summary>
    static string WithJoinLink(TalkRecord talk, string[] phrases) =>
        talk.PlayerID != Me && Array.Exists(phrases, phrase => LanguageConfig.Get(phrase)?.content == talk.Content)
            ? talk.Content + Language.Get("InviteTeam", talk.PlayerID) : Words(talk.Content);
}
