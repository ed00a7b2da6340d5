using System.Text;
using System.Text.RegularExpressions;
using Vexal.UI;

// Receives messages of other players. Players on the blacklist are ignored, except in the guild and team channels.
public partial class ChatCtrl
{
    /// <summary>
    /// INVITE_IDENTIFY marks a team invitation on the world channel. KILL_IDENTIFY marks the notice for a player whom the hero has killed.
    /// </summary>
    public const string INVITE_IDENTIFY = "<i>", KILL_IDENTIFY = "<k>";
    const int CrossServerChatFunction = FuncIds.CrossServerBoss;

    static bool IsBlocked(uint player) => FriendsModel.Instance.IsInGroup(player, GroupType.Balcklist);

    /// <param name="time">Server time of the message, or 0 for now.</param>
    public void RevChatInfo(H0201_tagTalkGong talk, uint time)
    {
        if (IsBlocked(talk.PlayerID)) return;
        if (IsInviteChat(talk.Content)) KeepChatInfo(CreateLine(ChatInfoType.Invite, talk, CreateInvitation(talk)));
        else StoreLine(WithTime(time, CreateWorldLine(talk)));
    }

    static ChatUeseData CreateWorldLine(H0201_tagTalkGong talk) => CreateLine(ChatInfoType.World, talk, WithJoinLink(talk, dungeonRandomChats));
    static ChatUeseData CreateGuildLine(H0203_tagTalkBang talk) => CreateLine(ChatInfoType.Fairy, talk, WithJoinLink(talk, realmRandomChats));

    public void RevChatInfo(H0203_tagTalkBang talk, uint time)
    {
        StoreLine(WithTime(time, CreateGuildLine(talk)));
        if (talk.PlayerID != HeroId) ReceiveNewChat(ChatInfoType.Fairy);
    }

    /// <summary>
    /// Older messages that the server sends after a login or a reconnect. Messages that are already listed are skipped. Guild messages get the
    /// time of their arrival. If the player has changed to another hero, older messages are skipped as well.
    /// </summary>
    public void RevChatInfo(HB311_tagGCTalkCache cache)
    {
        const byte world = 1, guild = 2;
        var (inWorld, inGuild) = (new MissedMessageFilter(GetChatInfo(ChatInfoType.World)), new MissedMessageFilter(GetChatInfo(ChatInfoType.Fairy)));
        foreach (var line in (cache.InfoList ?? []).Where(line => TimeUtility.GetTime(line.Time) >= heroChangedAt))
            try
            {
                if (line.ChannelType == guild) inGuild.KeepNew(CreateGuildLine(ToTalkRecord<H0203_tagTalkBang>(line, cache.socketType)));
                else if (line.ChannelType == world && !IsBlocked(line.PlayerID))
                    inWorld.KeepNew(WithTime(line.Time, CreateWorldLine(ToTalkRecord<H0201_tagTalkGong>(line, cache.socketType))));
            }
            catch (Exception failure) { LogBook.Exception(failure, nameof(HB311_tagGCTalkCache)); }
    }

    /// <summary>
    /// Adds only new messages to a channel. The server repeats older ones in the order in which they are already listed, so each is searched for
    /// behind the last one found.
    /// </summary>
    sealed class MissedMessageFilter(IEnumerable<ChatData>? lines)
    {
        readonly ChatUeseData[] listed = [.. (lines ?? []).OfType<ChatUeseData>()];
        int next;

        public void KeepNew(ChatUeseData line)
        {
            int found = Array.FindIndex(listed, next, line.IsSame);
            if (found < 0) Inst.StoreLine(line); else next = found + 1;
        }
    }

    static T ToTalkRecord<T>(HB311_tagGCTalkCache.tagInfo line, ServerType from) where T : TalkRecord, new() => new()
    {
        NameLen = line.NameLen, Name = line.Name, PlayerID = line.PlayerID, Len = line.Len, Content = line.Content, Extras = line.Extras,
        socketType = from,
    };

    public void RevChatInfo(H0205_tagTalkDui talk)
    {
        KeepChatInfo(CreateLine(ChatInfoType.Team, talk, Sanitise(talk.Content)));
        if (talk.PlayerID != HeroId) ReceiveNewChat(ChatInfoType.Team);
    }

    public void RevChatInfo(H0207_tagTalkArea talk)
    {
        if (!IsBlocked(talk.PlayerID)) StoreLine(new(Sanitise(talk.Content), talk.PlayerID, talk.SrcName, talk.Extras) { type = ChatInfoType.Area });
    }

    public void RevChatInfo(H0208_tagTalkCountry talk)
    {
        if (!IsBlocked(talk.PlayerID) && FuncOpen.Instance.IsFuncOpen(CrossServerChatFunction))
            StoreLine(CreateLine(ChatInfoType.CrossServer, talk, Sanitise(talk.Content)));
    }

    public void RevChatInfo(HA9A3_tagGCPYSpeakerContent talk)
    {
        var line = new ChatTrumpetData(Sanitise(talk.Text), talk.PlayerID, talk.Name, talk.Extras, talk.SpeakerType,
            UIHelper.ServerStringTrim(talk.AccID)) { type = ChatInfoType.Trumpet };
        StoreLine(line);
        ServerTipDetails.ShowTrumpetTip(line);
    }

    public void RevChatInfo(H0206_tagTalkMi talk)
    {
        if (talk.PlayerID == HeroId && talk.Content.Contains(KILL_IDENTIFY)) return;
        var line = new ChatFriendData(Sanitise(talk.Content), talk.PlayerID, talk.SrcName, talk.Extras, talk.ToName, talk.TalkType, talk.ToPlayerID)
        {
            type = ChatInfoType.Friend, isKillNotice = talk.Content.Contains(KILL_IDENTIFY),
        };
        FitterChat(line);
        LocalChatHistory.Save(line);
        AddPteChat(line, false);
        if (talk.PlayerID == HeroId) Signals.RaiseEach(OnRefreshSelf, line);
        if (line.IsSound) Center.CheckAutoPlayVoice(line);
    }

    /// <summary>A message of the game itself: a notice, a quiz question of the guild or a tip for the team.</summary>
    public void RevChatInfo(string text, IReadOnlyList<object?>? infoList, ChatInfoType kind)
    {
        ChatInfoType? channel = kind switch
        {
            ChatInfoType.System => ChatInfoType.System,
            ChatInfoType.FairyQuestion or ChatInfoType.FairyTip => ChatInfoType.Fairy,
            ChatInfoType.TeamTip => ChatInfoType.Team,
            _ => null,
        };
        if (channel is { } known) KeepChatInfo(new(text) { type = known, detailType = kind, infoList = [.. infoList ?? []] });
    }

    public void RevChatInfo(string text) => RevChatInfo(text, null, ChatInfoType.System);

    void StoreLine(ChatUeseData line)
    {
        LocalChatHistory.Save(line);
        KeepChatInfo(line);
    }

    /// <summary>
    /// Escapes all markup in a player's message except emoticons, voice messages and items. Otherwise a message could pose as a notice, fill the
    /// screen or contain misleading links.
    /// </summary>
    internal static string Sanitise(string text)
    {
        text = text.Replace(KILL_IDENTIFY, "");
        var (words, next, remaining) = (new StringBuilder(), 0, MaxShownLength);
        foreach (Match match in AllowedMarkupRegex.Matches(text))
        {
            AppendEscaped(text.AsSpan(next, match.Index - next));
            if ((remaining -= MarkupLength) < 0) return words.ToString();
            words.Append(match.Value);
            next = match.Index + match.Length;
        }
        AppendEscaped(text.AsSpan(next));
        return words.ToString();

        void AppendEscaped(ReadOnlySpan<char> plain)
        {
            int end = Math.Min(plain.Length, remaining);
            if (end > 0 && end < plain.Length && char.IsHighSurrogate(plain[end - 1])) end--;
            words.Append(Texts.EscapeTemplate(plain[..end].ToString()));
            remaining -= end;
        }
    }

    /// <summary>
    /// Maximum number of characters shown for one message. It is more than a player can type, and stops a modified client from flooding the chat
    /// with a single message.
    /// </summary>
    const int MaxShownLength = 4 * CHAT_INFO_CNT;
    /// <summary>Number of characters that an emoticon, a voice message or an item counts for <see cref="MaxShownLength"/>.</summary>
    const int MarkupLength = 10;

    [GeneratedRegex("<v=[0-9]{1,19}_[0-9]{1,9}>|#item#[^<>]+?#item#")] private static partial Regex AllowedMarkupRegex { get; }

    static ChatUeseData CreateLine(ChatInfoType channel, TalkRecord talk, string text) =>
        new(text, talk.PlayerID, talk.Name, talk.Extras) { type = channel, detailType = channel };

    static ChatUeseData WithTime(uint time, ChatUeseData line)
    {
        if (time != 0) line.createTime = TimeUtility.GetTime(time);
        return line;
    }

    public static bool IsInviteChat(string text) => text.Contains(INVITE_IDENTIFY);

    /// <summary>Adds a link that joins the team, unless the hero is already in it.</summary>
    static string CreateInvitation(TalkRecord talk)
    {
        var text = $"<color=#f8983b>{UIHelper.FormatPlayerText(talk.Name)}</color>：{Sanitise(talk.Content.Replace(INVITE_IDENTIFY, ""))}";
        bool teammate = TeamModel.Instance.myTeam.GetIndexOfMember((int)talk.PlayerID) >= 0;
        return teammate ? text : text + $"<color=#00ff00><a>{Language.Get("L1013")}|invite={talk.PlayerID}</a></color>";
    }

    /// <summary>Adds a link to phrases that ask for help.</summary>
    static string WithJoinLink(TalkRecord talk, string[] phrases) =>
        talk.PlayerID != HeroId && Array.Exists(phrases, phrase => IsPhrase(talk.Content, phrase))
            ? talk.Content + Language.Get("InviteTeam", talk.PlayerID) : Sanitise(talk.Content);
}
