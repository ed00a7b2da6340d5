using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// Small repeatable tasks: killing monsters, visiting NPCs and gathering objects. Ten are a round, which has a reward of its own. Two rounds a
/// day are possible.
/// </summary>
abstract class RepeatableTasks : Feature
{
    protected const int TasksPerRound = 10, TasksPerDay = 20;
    const int KillsPerTask = 8, ObjectsPerTask = 5, FirstPoint = 12260;
    const byte Offered = 0, Running = 1, Done = 3;
    const uint RoundValuesMission = 1;
    const float TalkDistance = 14;
    /// <summary>NPCs that offer such tasks. They are never the goal of a visit.</summary>
    static readonly int[] taskBoards = [12015, 9201, 86001];

    internal class Round
    {
        public DateTime Day;
        public int Today, Count;
        [JsonPropertyName("InRing")] public int DoneInRound;
        [JsonPropertyName("Who")] public int TargetNpc;
        [JsonPropertyName("Letter")] public int Quest;
        /// <summary>Quests that the hero has had. None comes again before he has had all that suit him.</summary>
        public List<int> Past = [];
        /// <summary>Experience that is paid when the round is complete.</summary>
        public uint Saved;
    }

    /// <summary>
    /// The NPC that offers the tasks, and the id of the quest that offers them. The ids of kill, visit and gather quests follow it.
    /// </summary>
    protected abstract int BoardNpc { get; }
    protected abstract int OfferQuest { get; }
    int FirstKillQuest => OfferQuest + 1;
    int FirstVisitQuest => OfferQuest + 5;
    int FirstGatherQuest => OfferQuest + 7;
    int LastQuest => OfferQuest + 8;
    /// <summary>The round's type in records, and the suffix of its quest values.</summary>
    protected abstract byte RoundType { get; }
    protected abstract string ValueSuffix { get; }
    /// <summary>Keys of the notices that name a new task. Their arguments are its name, its number in the round and its quest id.</summary>
    protected abstract string[] TaskNotices { get; }
    protected abstract bool IsUnlocked(Hero hero);
    protected abstract Round GetSavedRound(Hero hero);
    /// <summary>Gives the rewards of one task except its experience.</summary>
    protected abstract void GiveReward(Hero hero, Round round, uint exp);
    protected abstract void GiveRoundReward(Hero hero, uint saved);
    /// <summary>Called the next day if the reward of a complete round was not claimed.</summary>
    protected virtual void OnRoundUnclaimed(Hero hero, uint saved) => GiveRoundReward(hero, saved);

    /// <summary>The NPC with whom each hero is talking about a task, and where the hero stood.</summary>
    readonly Dictionary<uint, (int Npc, Place At)> conversations = [];

    // Quests handle a conversation first, and the ferry last.
    protected override int Order => 10;

    Round GetRound(Hero hero)
    {
        var round = GetSavedRound(hero);
        if (!ClockChanges.IsNewDay(round.Day, Clocks.Now.Date)) return round;
        var (done, saved) = (round.DoneInRound == TasksPerRound, round.Saved);
        (round.Day, round.Today, round.DoneInRound, round.Quest, round.Saved) = (Clocks.Now.Date, 0, 0, 0, 0);
        if (done) OnRoundUnclaimed(hero, saved);
        return round;
    }

    bool IsVisit(int quest) => quest >= FirstVisitQuest && quest < FirstGatherQuest;
    int GetNeededCount(int quest) => quest < FirstVisitQuest ? KillsPerTask : quest < FirstGatherQuest ? 1 : ObjectsPerTask;
    /// <summary>Experience for one task.</summary>
    internal static uint GetExp(Hero hero) => 5 * (uint)(ServerTables<PlayerLVConfig>.Get(hero.Level)?.ReExp ?? 0);
    protected static uint GetCopper(Hero hero) => 5 * HeroHealth.PowerAtLevel(hero.Level) / 100;

    public override void OnLogin(Hero hero)
    {
        if (!IsUnlocked(hero)) return;
        SendRound(hero);
        if (GetRound(hero).Quest != 0) SendTask(hero, continuesByItself: false);
        else if (GetRound(hero).Today < TasksPerDay)
        {
            SendReward(hero, (uint)OfferQuest);
            hero.Send(new H0827_tagMissionDesc { MissionID = (uint)OfferQuest, MissionState = Offered });
        }
    }

    /// <summary>The reward depends on the hero's level.</summary>
    public override void OnLevelUp(Hero hero)
    {
        if (IsUnlocked(hero)) SendReward(hero, (uint)(GetSavedRound(hero).Quest is > 0 and var quest ? quest : OfferQuest));
    }

    /// <summary>An unfinished task is removed at the end of the day.</summary>
    public override void OnNewDay(Hero hero)
    {
        if (!IsUnlocked(hero)) return;
        if (GetSavedRound(hero).Quest is > 0 and var unfinished) hero.Send(new H0823_tagDelMission { MissionID = (uint)unfinished });
        OnLogin(hero);
    }

    /// <summary>Removes the tasks, for example when the hero has left his guild.</summary>
    internal void RemoveTasks(Hero hero)
    {
        var round = GetRound(hero);
        foreach (int quest in (int[])[OfferQuest, round.Quest]) if (quest != 0) hero.Send(new H0823_tagDelMission { MissionID = (uint)quest });
        round.Quest = 0;
        World.Get<Gatherings>().UpdateFor(hero);
    }

    static void SendQuestValue(Hero hero, uint quest, string key, int value) =>
        hero.Send(new H0820_tagMissionDict { MissionID = quest, DictKey = key, DictValue = (uint)value });

    void SendRound(Hero hero)
    {
        var round = GetRound(hero);
        SendQuestValue(hero, RoundValuesMission, "around_count" + ValueSuffix, round.DoneInRound);
        SendQuestValue(hero, RoundValuesMission, "around_allcount" + ValueSuffix, round.Today);
        hero.Send(new HA708_tagMCRunTaskAwardInfo {
            InfoList = [new() { Type = RoundType, Num = round.Saved, AwardState = (byte)(round.DoneInRound == TasksPerRound ? 1 : 0) }] });
    }

    /// <summary>The text of the reward contains these values.</summary>
    static void SendReward(Hero hero, uint quest)
    {
        SendQuestValue(hero, quest, "exp", (int)GetExp(hero));
        SendQuestValue(hero, quest, "copper", (int)GetCopper(hero));
    }

    void SendTask(Hero hero, bool continuesByItself)
    {
        var round = GetRound(hero);
        uint quest = (uint)round.Quest;
        SendQuestValue(hero, quest, IsVisit(round.Quest) ? "visit_npc_id" : "kill_npc_id", round.TargetNpc);
        SendQuestValue(hero, quest, "kill_count", GetNeededCount(round.Quest));
        SendReward(hero, quest);
        SendCount(hero);
        ContinueTask(hero, continuesByItself);
        World.Get<Gatherings>().UpdateFor(hero);
    }

    void SendCount(Hero hero)
    {
        var round = GetRound(hero);
        SendQuestValue(hero, (uint)round.Quest, round.Quest < FirstVisitQuest ? $"on_kill_{round.Quest}" : $"get_byid_{round.Quest}", round.Count);
    }

    void ContinueTask(Hero hero, bool continuesByItself)
    {
        uint quest = (uint)GetRound(hero).Quest;
        SendQuestValue(hero, quest, "continue", continuesByItself ? 1 : 0);
        hero.Send(new H0827_tagMissionDesc { MissionID = quest, MissionState = Running });
    }

    /// <summary>Starts a random task that suits the hero's level and map.</summary>
    void StartNextTask(Hero hero, bool continuesByItself)
    {
        var round = GetRound(hero);
        int[] monsters = Monsters.GetTaskTargets(hero), npcs = [.. NpcTalk.GetNpcsOnOtherMaps(hero).Where(static npc => !taskBoards.Contains(npc))];
        var quests = Enumerable.Range(FirstKillQuest, LastQuest - FirstKillQuest + 1).Where(quest => quest != round.Quest
            && (quest < FirstVisitQuest ? monsters.Length > 0 : quest < FirstGatherQuest ? npcs.Length > 0
                : NpcTalk.GetPoint(GetGatherPoint(quest), hero.MapID) is not null)).ToArray();
        if (quests.Length == 0) return;
        int[] remaining = [.. quests.Except(round.Past)];
        if (remaining.Length == 0) (remaining, round.Past) = (quests, []);
        (round.Quest, round.Count) = (remaining[Chance.Int(0, remaining.Length)], 0);
        round.Past.Add(round.Quest);
        round.TargetNpc = round.Quest < FirstVisitQuest ? monsters[Chance.Int(0, monsters.Length)] : round.Quest < FirstGatherQuest
            ? npcs[Chance.Int(0, npcs.Length)]
            : GetGatherPoint(round.Quest);
        SendTask(hero, continuesByItself);
        if (round.DoneInRound < TasksPerRound) AnnounceTask(hero, round);
    }

    /// <summary>Names the new task. During auto-fight the player would not notice that it has begun.</summary>
    void AnnounceTask(Hero hero, Round round)
    {
        if (ServerTables<TASKINFOConfig>.Get($"q{round.Quest}") is not { } title) return;
        foreach (string notice in TaskNotices) Notices.Send(hero, notice, title.show_writing, $"{round.DoneInRound + 1}", $"{round.Quest}");
    }

    int GetGatherPoint(int quest) => FirstPoint + quest - FirstGatherQuest;

    /// <summary>The objects to gather, placed in a small circle.</summary>
    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero)
    {
        const float distance = 5;
        if (!IsUnlocked(hero) || GetRound(hero) is var round && round.Quest < FirstGatherQuest
            || NpcTalk.GetPoint(round.TargetNpc, hero.MapID) is not { } middle) return [];
        return new (float X, float Y)[] { (0, 0), (distance, 0), (-distance, 0), (0, distance), (0, -distance) }.Select(offset =>
            (round.TargetNpc, middle with { X = middle.X + offset.X, Y = middle.Y + offset.Y }));
    }

    bool IsGoal(Hero hero, int npc) =>
        npc == BoardNpc ? GetRound(hero) is { Quest: 0, Today: < TasksPerDay } : GetRound(hero) is { DoneInRound: < TasksPerRound } round
        && IsVisit(round.Quest)
            && round.TargetNpc == npc;

    public override bool TryTalk(Hero hero, int npc)
    {
        if (!IsUnlocked(hero) || !IsGoal(hero, npc)) return false;
        conversations[hero.ID] = (npc, Place.Of(hero));
        hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = GetText(hero, npc),
            Answer = [new() { Msg = $"letter_{GetQuestFor(hero, npc)}" }] });
        return true;
    }

    public override void OnTalkEnded(Hero hero) => conversations.Remove(hero.ID);

    int GetQuestFor(Hero hero, int npc) => npc == BoardNpc ? OfferQuest : GetRound(hero).Quest;
    H0801_tagEventTalk.tagMsgStr GetText(Hero hero, int npc) => new() { Msg = $"t{GetQuestFor(hero, npc)}_0" };

    protected void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!conversations.TryGetValue(hero.ID, out var talk) || Place.Of(hero).DistanceTo(talk.At) > TalkDistance || !IsGoal(hero, talk.Npc)) return;
        int quest = GetQuestFor(hero, talk.Npc);
        if (answer.Answer == $"{quest}")
            hero.Send(new H0801_tagEventTalk { MissionID = (uint)quest, NPCID = (uint)talk.Npc, Msg = GetText(hero, talk.Npc) });
        else if (answer.Answer == "OK" && conversations.Remove(hero.ID))
        {
            if (quest != OfferQuest) { Finish(hero); return; }
            hero.Send(new H0827_tagMissionDesc { MissionID = (uint)OfferQuest, MissionState = Done });
            StartNextTask(hero, continuesByItself: true);
        }
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (IsUnlocked(hero) && GetRound(hero).Quest is > 0 and var quest && quest < FirstVisitQuest) CountTarget(hero, npc);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.Gathered && IsUnlocked(hero)) CountTarget(hero, targetId);
    }

    void CountTarget(Hero hero, int npc)
    {
        var round = GetRound(hero);
        // The next task starts after the reward of the round was claimed.
        if (round.Quest == 0 || round.TargetNpc != npc || round.DoneInRound == TasksPerRound) return;
        round.Count++;
        SendCount(hero);
        if (round.Count >= GetNeededCount(round.Quest)) Finish(hero);
        else if (round.Quest >= FirstGatherQuest) ContinueTask(hero, continuesByItself: true);
    }

    void Finish(Hero hero)
    {
        var round = GetRound(hero);
        uint exp = GetExp(hero);
        hero.Send(new H0827_tagMissionDesc { MissionID = (uint)round.Quest, MissionState = Done });
        hero.Send(new H0823_tagDelMission { MissionID = (uint)round.Quest });
        (round.Today, round.DoneInRound) = (round.Today + 1, round.DoneInRound + 1);
        GiveReward(hero, round, exp);
        SendRound(hero);
        World.Get<Experience>().AddExp(hero, exp);
        StartNextTask(hero, continuesByItself: round.DoneInRound < TasksPerRound);
    }

    /// <summary>Finishes a task for diamonds. Returns false if the quest isn't the current task.</summary>
    internal bool TrySkipForDiamonds(Hero hero, int quest)
    {
        if (!IsUnlocked(hero) || GetRound(hero) is not { Quest: > 0, DoneInRound: < TasksPerRound } round || quest != round.Quest) return false;
        if (World.Get<Wallet>().Pay(hero, Money.Diamonds, Numbers.ReadOr<uint>(ServerTables.Text("TaskExpend"), 10)))
            Finish(hero);
        return true;
    }

    protected void Answer(Hero hero, CA221_tagCMGetRunTaskEndAward request)
    {
        if (request.Type != RoundType || !IsUnlocked(hero) || GetRound(hero) is not { DoneInRound: TasksPerRound } round) return;
        uint saved = round.Saved;
        (round.DoneInRound, round.Saved) = (0, 0);
        if (round.Today >= TasksPerDay)
        {
            hero.Send(new H0823_tagDelMission { MissionID = (uint)round.Quest });
            round.Quest = 0;
        }
        SendRound(hero);
        if (round.Quest != 0) ContinueTask(hero, continuesByItself: false);
        World.Get<Gatherings>().UpdateFor(hero);
        GiveRoundReward(hero, saved);
    }
}
