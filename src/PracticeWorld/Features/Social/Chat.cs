using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Delivers chat messages, and keeps the last ones for players who log in later.</summary>
sealed class Chat : Feature
{
    const int MaxLength = 1500, MaxSavedLines = 30, HornItemId = 9101;
    const byte WorldChannel = 1, GuildChannel = 2;
    /// <summary>Limit against spam: this many messages in <see cref="LimitSeconds"/>.</summary>
    const int MaxMessages = 10;
    const double LimitSeconds = 15;

    internal sealed class ChatLine
    {
        public uint Player, Time;
        public string Name = "", Text = "";
        [JsonPropertyName("About")] public string Extras = "";
        /// <summary>Id of the guild; 0 for the world channel.</summary>
        public uint Guild;
    }

    sealed class ChatHistory { public List<ChatLine> Lines = []; }
    sealed class ChosenBubble { public uint Bubble = 1; }

    /// <summary>When each hero has sent his last messages, by receiver (0 for all players): he may write to all his friends at once.</summary>
    readonly Dictionary<(uint Hero, uint Receiver), Queue<double>> messageTimes = [];

    PlayerDirectory Players => World.Get<PlayerDirectory>();

    static uint Now => ServerTime.Now;

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.ExAttr10 = hero.Saved<ChosenBubble>().Bubble;

    public override void OnLogin(Hero hero)
    {
        SendBubbles(hero);
        uint guild = GetGuildId(hero);
        var lines = World.Saved<ChatHistory>().Lines.Where(line => line.Guild == 0 || line.Guild == guild).ToArray();
        if (lines.Length > 0) hero.Send(new HB311_tagGCTalkCache
        {
            InfoList = Array.ConvertAll(lines, static line => new HB311_tagGCTalkCache.tagInfo
            {
                ChannelType = line.Guild == 0 ? WorldChannel : GuildChannel, Name = line.Name, PlayerID = line.Player, Time = line.Time,
                Content = line.Text, Extras = line.Extras,
            }),
        });
    }

    public override void OnLevelUp(Hero hero) => SendBubbles(hero);

    uint GetGuildId(Hero hero) => World.Get<Guilds>().GetGuild(hero)?.Id ?? 0;

    /// <summary>The cleaned text, or null if it is empty, too long or too many were sent. The last gives a notice.</summary>
    /// <param name="receiver">Id of the player who gets a private message; 0 for all other messages.</param>
    string? CleanMessage(Hero hero, string text, uint receiver = 0)
    {
        if (UIHelper.ServerStringTrim(text).Trim() is not { Length: > 0 and <= MaxLength } clean) return null;
        var recentTimes = messageTimes.GetOrAdd((hero.ID, receiver));
        while (recentTimes.TryPeek(out double at) && at < Clocks.ExactReal - LimitSeconds) recentTimes.Dequeue();
        if (recentTimes.Count >= MaxMessages)
        {
            Notices.Send(hero, "OnChatCD", $"{Math.Ceiling(recentTimes.Peek() + LimitSeconds - Clocks.ExactReal)}");
            return null;
        }
        recentTimes.Enqueue(Clocks.ExactReal);
        return clean;
    }

    void Answer(Hero hero, C0201_tagCTalkGong request)
    {
        if (CleanMessage(hero, request.Content) is not { } text) return;
        SendToWorld(hero.ID, hero.Name, CreateExtras(hero), text);
        World.ReportActivity(hero, HeroActivity.WroteToWorld);
        World.Get<SmallTalk>().OnWorldMessage(hero, text);
    }

    void Answer(Hero hero, C0207_tagCTalkArea request)
    {
        if (CleanMessage(hero, request.Content) is not { } text) return;
        foreach (var one in World.HeroesOn(Place.Of(hero)))
            one.Send(new H0207_tagTalkArea { SrcName = hero.Name, PlayerID = hero.ID, Content = text, Extras = CreateExtras(hero) });
    }

    void Answer(Hero hero, C0208_tagCTalkCountry request)
    {
        if (CleanMessage(hero, request.Content) is { } text)
            SendToAll<H0208_tagTalkCountry>(World.OnlineHeroes, hero.ID, hero.Name, CreateExtras(hero), text);
    }

    void Answer(Hero hero, C0205_tagCTalkDui request)
    {
        if (CleanMessage(hero, request.Content) is { } text && World.Get<Teams>().GetTeam(hero.ID) is { } team)
            SendToTeam(team, hero.ID, hero.Name, CreateExtras(hero), text);
    }

    void Answer(Hero hero, C0203_tagCTalkBang request)
    {
        if (GetGuildId(hero) is not (> 0 and var guild) || CleanMessage(hero, request.Content) is not { } text) return;
        SendToGuild(guild, hero.ID, hero.Name, CreateExtras(hero), text);
        World.Get<Guilds>().OnGuildMessage(hero, text);
    }

    /// <summary>A private message is shown to both players and adds each to the other's recent contacts.</summary>
    void Answer(Hero hero, C0209_tagCTalkMiFix request)
    {
        if (Players.Find(request.PlayerID, hero) is not { } other || CleanMessage(hero, request.Content, request.PlayerID) is not { } text)
            return;
        if (!other.IsOnline) { Notices.Send(hero, "Friend_OffLine", other.Name); return; }
        bool answers = other.IsSimulated;
        // The receiver has blocked the sender. The message isn't delivered, but the sender still sees it as sent.
        if (other.Hero is { } listener && Friends.IsInList(listener, GroupType.Balcklist, hero.ID)) other = other with { Hero = null };
        SendPrivate(PlayerDirectory.ToPersonInfo(hero), other, CreateExtras(hero), text);
        if (!answers) return;
        var answer = World.Get<Travellers>().GetReply(hero, other.ID, text) ?? World.Get<SmallTalk>().GetPrivateReply(hero, text);
        World.RunAfter(Chance.Float(1.5f, 3.5f),
            () => SendPrivate(other, PlayerDirectory.ToPersonInfo(hero), CreateExtras(other.Job, other.Level), answer));
    }

    /// <summary>Delivers a private message, also from a simulated player.</summary>
    internal void SendPrivate(PersonInfo from, PersonInfo to, string extras, string text)
    {
        foreach (var personInfo in new[] { from, to })
        {
            if (personInfo.Hero is not { IsOnline: true } hero) continue;
            hero.Send(new H0206_tagTalkMi { TalkType = 1, SrcName = from.Name, PlayerID = from.ID, ToName = to.Name, ToPlayerID = to.ID,
                Content = text, Extras = extras });
            World.Get<Friends>().AddRecentContact(hero, personInfo.ID == from.ID ? to.ID : from.ID);
        }
    }

    /// <summary>A horn sends one message to all players.</summary>
    void Answer(Hero hero, CA217_tagCMPYSpeaker request)
    {
        if (!Packs.GetPack(hero, PackType.Item).TryGetValue(request.ItemIndex, out var horn) || horn.Item != HornItemId
            || CleanMessage(hero, request.Text) is not { } text)
            return;
        World.Get<Packs>().TryTake(hero, HornItemId);
        foreach (var one in World.OnlineHeroes)
            one.Send(new HA9A3_tagGCPYSpeakerContent { AccID = "", PlayerID = hero.ID, Name = hero.Name, SpeakerType = request.SpeakerType,
                Text = text,
                Extras = CreateExtras(hero) });
    }

    static void SendToAll<T>(IEnumerable<Hero> to, uint id, string name, string extras, string text) where T : TalkRecord, new()
    {
        foreach (var hero in to) hero.Send(new T { Name = name, PlayerID = id, Content = text, Extras = extras });
    }

    void SaveLine(uint guild, uint id, string name, string extras, string text)
    {
        var lines = World.Saved<ChatHistory>().Lines;
        lines.Add(new() { Guild = guild, Player = id, Name = name, Extras = extras, Text = text, Time = Now });
        if (lines.Count(line => line.Guild == guild) > MaxSavedLines) lines.Remove(lines.Find(line => line.Guild == guild)!);
    }

    /// <param name="isSaved">False for a message that only concerns players who are online now.</param>
    internal void SendToWorld(uint id, string name, string extras, string text, bool isSaved = true)
    {
        SendToAll<H0201_tagTalkGong>(World.OnlineHeroes, id, name, extras, text);
        // Invitations to teams are not saved, because they are out of date the next day.
        if (isSaved && !text.Contains(ChatCtrl.INVITE_IDENTIFY)) SaveLine(0, id, name, extras, text);
    }

    internal void SendToGuild(uint guild, uint id, string name, string extras, string text)
    {
        SendToAll<H0203_tagTalkBang>(World.OnlineHeroes.Where(one => GetGuildId(one) == guild), id, name, extras, text);
        SaveLine(guild, id, name, extras, text);
    }

    internal void SendToTeam(Teams.Team team, uint id, string name, string extras, string text) =>
        SendToAll<H0205_tagTalkDui>(World.OnlineHeroes.Where(one => team.Members.Contains(one.ID)), id, name, extras, text);

    /// <summary>Server group of all players of this server. Players of other groups can't be invited or befriended.</summary>
    const int ServerGroup = 0;

    /// <summary>Additional data of a chat message as digits: VIP rank, game master, job, chat bubble, server group and level.</summary>
    internal static string CreateExtras(int job, int level, int vipRank = 0, uint bubble = 1) =>
        $"{vipRank:00}0{job}{bubble:00}{ServerGroup:0000000}{level:0000}";
    internal static string CreateExtras(Hero hero) => CreateExtras(hero.Job, hero.Level, Vip.Rank(hero), hero.Saved<ChosenBubble>().Bubble);

    /// <summary>Most chat bubbles are unlocked by level, two by achievements.</summary>
    static bool HasBubble(Hero hero, ChatBubbleBoxConfig bubble) =>
        bubble.NeedLV > 0 && hero.Level >= bubble.NeedLV || hero.Saved<UnlockedBubbles>().Bubbles.Contains(bubble.ID);

    sealed class UnlockedBubbles { public HashSet<int> Bubbles = []; }

    /// <summary>Unlocks a chat bubble that doesn't depend on the level.</summary>
    internal void UnlockBubble(Hero hero, int bubble)
    {
        hero.Saved<UnlockedBubbles>().Bubbles.Add(bubble);
        SendBubbles(hero);
    }

    static void SendBubbles(Hero hero) => hero.Send(new HA717_tagMCChatBubbleBoxState
    {
        BoxState = ServerTables<ChatBubbleBoxConfig>.All.Where(row => HasBubble(hero, row)).Aggregate(0u, static (bits, row) => bits | 1u << row.ID),
    });

    void Answer(Hero hero, CA230_tagCMSetChatBubbleBox request)
    {
        if (ServerTables<ChatBubbleBoxConfig>.Get(request.BubbleBoxType) is not { } bubble || !HasBubble(hero, bubble)) return;
        hero.Saved<ChosenBubble>().Bubble = request.BubbleBoxType;
        hero.SendValue(PlayerDataType.ExAttr10, request.BubbleBoxType);
    }

    const int BubbleItem = 8006, GuildBubble = 6;

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Item != BubbleItem) return false;
        if (hero.Saved<UnlockedBubbles>().Bubbles.Contains(GuildBubble)) { Notices.Send(hero, "Bubble_Owned"); return false; }
        count = 1;
        UnlockBubble(hero, GuildBubble);
        return true;
    }
}
