using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Simulated travellers. They answer private messages, join teams for dungeons, and send a mail the day after a conversation.</summary>
sealed class Travellers : Feature
{
    const double SecondsToInvitation = 100, HoursToMail = 18;
    const ushort MinLevel = 15;

    /// <param name="JoinText">Text when the traveller joins a team.</param>
    /// <param name="InvitationText">Text of his invitation; {0} is the name of the dungeon.</param>
    /// <param name="Replies">Answers to private messages.</param>
    internal sealed record Traveller(uint ID, string JoinText, string InvitationText, string[] Replies, string MailTitle, string MailText, Gift Gift)
    {
        internal string Name { get; } = Array.Find(PlayerDirectory.Adventurers, one => one.Id == ID)!.Name;
    }

    internal static readonly Traveller[] All =
    [
        new(9101, "I'll come, and you lead. The ferry can wait, it has practice.",
            "I want to see {0} from inside. Take me along? I can row, strike and keep quiet, in that order.",
            ["Ask me on the water, I think better there.", "Is it far? Then yes. Is it near? Then also yes.", "Say it again slowly, I'm rowing.",
                "I had that thought once, halfway across. It got off on the other side.", "The ferry creaks. That means she agrees."],
            "The ferry says hello",
            "Thank you for our talk. A present is attached. I told the ferry about you. It creaked, which it does for hardly anybody. Mei", new(3005, 3)),
        new(9102, "Company! You lead the way. Wait, I only pack my other hat.",
            "They say that {0} has not been swept for years. I'd like to look at it with somebody who hits harder than I do.",
            ["I knew a story about that. It was longer than the answer.", "Say that to my good ear. No, the other one.",
                "Yes, yes. Or no. It was one of the two.", "That reminds me of a hat. It didn't listen either.",
                "At my age one answers first and hears later."],
            "What I forgot to say",
            "Thank you for our talk. A present is attached. I forgot the most important thing. Now I remember that I forgot it, but not what it was. Tanuki",
            new(3025, 2)),
        new(9105, "Already there. You lead. Where are you?", "{0}, now, quickly? I have a quarter of an hour.",
            ["Can't. Running. Yes?", "Short answer: yes. Long answer: yes, why not.", "Good. Next?", "Say it while walking.",
                "Already done. What was it?"],
            "Short", "Nice talk. A present is attached. Running. Lan", new(3005, 2)),
        new(9108, "Have you eaten? Then you can lead, and I carry the basket.",
            "I have packed for two and would like to see {0}. I have soup.",
            ["First eat something.", "Wear a scarf. Then do whatever you wanted to do.", "You sound tired. Sit down, I'll put the soup on.",
                "My nephew says that, too, and he has no scarf either.", "That's nice. And now drink something warm."],
            "You looked thin", "Thank you for our talk. You looked thin. I have thought about it all night, so a present is attached. Aunt Ru",
            new(3005, 5)),
    ];

    sealed class Conversations
    {
        /// <summary>Time of the first conversation with each traveller, until his mail is sent.</summary>
        public Dictionary<uint, DateTime> Since = [];
        public HashSet<uint> Wrote = [];
    }

    sealed class DailyInvitation { public bool Once; }

    /// <summary>The client drops an invitation when the player closes its window. He gets it again with his message.</summary>
    const string WriteLater = " If you have no time now, write to me later.";

    internal static Traveller? Find(uint id) => Array.Find(All, one => one.ID == id);

    /// <summary>
    /// The answer to a private message. The traveller will also send a mail the next day. If he has invited the hero, he now does it again.
    /// </summary>
    internal string? GetReply(Hero hero, uint id, string text)
    {
        if (Find(id) is not { } traveller) return null;
        var conversations = hero.Saved<Conversations>();
        if (!conversations.Wrote.Contains(id)) conversations.Since.TryAdd(id, Clocks.Now);
        return World.Get<Teams>().TryRepeatNpcInvitation(hero, traveller)
            ? traveller.JoinText : World.Get<SmallTalk>().GetPrivateReply(hero, text, traveller.Replies);
    }

    public override void OnMapEntered(Hero hero)
    {
        SendDueMail(hero);
        if (hero.InstanceId == 0 && hero.Level >= MinLevel && !hero.SavedToday<DailyInvitation>().Once)
            World.RunAfter(SecondsToInvitation, () => InviteHero(hero));
    }

    /// <summary>Sends at most one mail at each login or change of map.</summary>
    void SendDueMail(Hero hero)
    {
        var conversations = hero.Saved<Conversations>();
        if (Array.Find(All, one => conversations.Since.TryGetValue(one.ID, out var since)
            && (Clocks.Now - since).TotalHours >= HoursToMail) is not { } traveller)
            return;
        conversations.Since.Remove(traveller.ID);
        conversations.Wrote.Add(traveller.ID);
        World.Get<Mail>().Write(hero, traveller.Name, traveller.MailTitle, traveller.MailText, [traveller.Gift]);
    }

    /// <summary>Once a day a traveller invites a hero who is in no team to a dungeon.</summary>
    void InviteHero(Hero hero)
    {
        var teams = World.Get<Teams>();
        if (!hero.IsInWorld || hero.InstanceId != 0 || teams.GetTeam(hero) is not null || hero.SavedToday<DailyInvitation>().Once) return;
        var targets = ServerTables<TeamTargetConfig>.All.Where(row => row.TeamTargetUseLineID is [var line, ..]
            && ServerTables<DungeonConfig>.All.Any(dungeon =>
            dungeon.DataMapID == row.DataMapID && dungeon.LineID == line && dungeon.LVLimitMin <= hero.Level)).ToArray();
        var available = All.Where(one => teams.GetTeam(one.ID) is null && !Friends.IsInList(hero, GroupType.Balcklist, one.ID)).ToArray();
        if (targets.Length == 0 || available.Length == 0) return;
        hero.SavedToday<DailyInvitation>().Once = true;
        var (traveller, target) = (available[Chance.Int(0, available.Length)], targets[Chance.Int(0, targets.Length)]);
        teams.InviteByNpc(hero, traveller, target);
        var person = World.Get<PlayerDirectory>().Find(traveller.ID, hero)!.Value;
        World.Get<Chat>().SendPrivate(person, PlayerDirectory.ToPersonInfo(hero), Chat.CreateExtras(person.Job, person.Level),
            string.Format(traveller.InvitationText,
            traveller.InvitationText.StartsWith('{') ? target.FBName : UIHelper.GetNameInSentence(target.FBName)) + WriteLater);
    }
}
