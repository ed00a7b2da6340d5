using System.Text.RegularExpressions;
using PracticeWorld.Story;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Main and side quests. Dialogue and rewards are in the client's quest texts: "t1001_0" is the dialogue of a step, "r1001" the reward. NPCs,
/// places and counts are in <see cref="QuestCatalog"/>.
/// </summary>
sealed partial class Quests : Feature
{
    const byte Offered = 0, InProgress = 1, CanBeHandedIn = 2, Done = 3;
    const int ExperienceItem = 2199;
    const float TalkDistance = 14;

    internal sealed class QuestProgress
    {
        public int Step, Count;
        /// <summary>Indexes of the places that the hero has already searched in this step.</summary>
        public List<int> Searched = [];
    }

    internal sealed class HeroQuests
    {
        public Dictionary<int, QuestProgress> Running = [];
        public HashSet<int> Done = [];
        /// <summary>NPCs that the player chose in steps with a choice, the latest last.</summary>
        public List<int> Chosen = [];
        /// <summary>Number of finished quests, as older saves stored it.</summary>
        public int Quest;
    }

    /// <summary>The NPC with whom each hero is talking, and where the hero stood.</summary>
    readonly Dictionary<uint, (int Npc, Place At)> conversations = [];

    [GeneratedRegex("id=([0-9]+) num=([0-9]+)")] private static partial Regex Reward { get; }

    internal static HeroQuests GetQuests(Hero hero)
    {
        var quests = hero.Saved<HeroQuests>();
        for (; quests.Quest > 0 && quests.Quest <= QuestCatalog.Main.Length; quests.Quest--) quests.Done.Add(QuestCatalog.Main[quests.Quest - 1]);
        return quests;
    }

    internal static int GetLevel(int quest) => ServerTables<PyTaskConfig>.Get(quest)?.lv ?? 1;

    /// <summary>The hero's current main quest and step. NPCs appear and disappear with it.</summary>
    internal static (int Quest, int Step) GetMainQuest(Hero hero)
    {
        var quests = GetQuests(hero);
        int quest = QuestCatalog.Main.FirstOrDefault(one => !quests.Done.Contains(one), QuestCatalog.Main[^1] + 1);
        return (quest, quests.Running.GetValueOrDefault(quest)?.Step ?? 0);
    }

    internal static bool IsNpcPresent(Hero hero, int npc)
    {
        var at = GetMainQuest(hero);
        return !QuestCatalog.NpcPresences.Contains(npc)
            || QuestCatalog.NpcPresences[npc].Any(one => at.CompareTo(one.From) >= 0 && (one.Until.Quest == 0 || at.CompareTo(one.Until) < 0));
    }

    /// <summary>True if the NPC was in the story and doesn't come back.</summary>
    static bool HasLeft(Hero hero, int npc)
    {
        var at = GetMainQuest(hero);
        return QuestCatalog.NpcPresences.Contains(npc)
            && QuestCatalog.NpcPresences[npc].All(one => one.Until.Quest != 0 && at.CompareTo(one.Until) >= 0);
    }

    /// <summary>
    /// Ends side quests in which the hero would have to talk to somebody who has left the story. If he has begun one, he gets its reward.
    /// </summary>
    void EndSideQuestsOfAbsentNpcs(Hero hero)
    {
        var quests = GetQuests(hero);
        foreach (var (quest, run) in quests.Running.Where(static one => QuestCatalog.SideQuests.ContainsKey(one.Key)).ToArray())
        {
            // The reward of one quest can raise the hero's level. That ends the others, too.
            if (!QuestCatalog.Quests[quest].Skip(run.Step).Any(step => step.IsTalk && step.Npcs.Any(npc => HasLeft(hero, npc)))
                || !quests.Running.Remove(quest)) continue;
            quests.Done.Add(quest);
            hero.Send(new H0823_tagDelMission { MissionID = (uint)quest });
            if (run.Step > 0) GiveRewards(hero, quest);
        }
    }

    /// <summary>
    /// A hero who starts at a higher level has done the earlier quests, and gets a mail about the story. The last chapters are always left for
    /// him to play.
    /// </summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel == 1) return;
        int storyLevel = Math.Min(hero.Level, GetLevel(QuestCatalog.Main[^ChaptersToPlay]));
        GetQuests(hero).Done.UnionWith(
            QuestCatalog.Quests.Keys.Where(quest => GetLevel(quest) < (QuestCatalog.Main.Contains(quest) ? storyLevel : hero.Level)));
        if (hero.StartLevel >= MailMinLevel) World.Get<Mail>().Send(hero, "Welcome_Grown", [], hero.Name);
    }

    const int MailMinLevel = 40, ChaptersToPlay = 2;

    /// <summary>Running quests for which a hero's level was too low when they were last sent.</summary>
    readonly HashSet<(uint Hero, int Quest)> questsAboveLevel = [];

    /// <summary>At a new level, only a quest for which the hero's level was too low before is news to him.</summary>
    public override void OnLogin(Hero hero)
    {
        if (Prologue.IsActive(hero)) return;
        StartAvailableQuests(hero);
        EndSideQuestsOfAbsentNpcs(hero);
        foreach (int quest in GetQuests(hero).Running.Keys.ToArray()) SendQuest(hero, quest, isNews: questsAboveLevel.Contains((hero.ID, quest)));
    }

    public override void OnLevelUp(Hero hero) => OnLogin(hero);

    /// <summary>Starts the next main quest, and offers side quests when their conditions are met.</summary>
    void StartAvailableQuests(Hero hero)
    {
        var quests = GetQuests(hero);
        int next = QuestCatalog.Main.FirstOrDefault(quest => !quests.Done.Contains(quest));
        foreach (int quest in QuestCatalog.SideQuests.Where(one => quests.Done.Contains(one.Value) && !quests.Done.Contains(one.Key)
            && GetLevel(one.Key) <= hero.Level
            && !World.AnyFeature(feature => feature.IsQuestHidden(hero, one.Key))).Select(one => one.Key).Prepend(next))
            if (quest != 0 && !quests.Running.ContainsKey(quest)) { quests.Running[quest] = new(); SendQuest(hero, quest); }
    }

    static QuestStep GetStep(Hero hero, int quest) =>
        QuestCatalog.Quests[quest][Math.Min(GetQuests(hero).Running[quest].Step, QuestCatalog.Quests[quest].Length - 1)];
    static bool IsLastStep(QuestStep step) => step.Index == QuestCatalog.Quests[step.Quest].Length - 1;
    static bool IsBelowLevel(Hero hero, int quest) => GetLevel(quest) > hero.Level;

    /// <summary>Sends the state of a quest. Its values must come first, because the client reads them together with the state.</summary>
    /// <param name="isNews">True if the hero may go on with it by himself now.</param>
    internal void SendQuest(Hero hero, int quest, bool isNews = true)
    {
        var (step, run) = (GetStep(hero, quest), GetQuests(hero).Running[quest]);
        if (IsBelowLevel(hero, quest)) questsAboveLevel.Add((hero.ID, quest)); else questsAboveLevel.Remove((hero.ID, quest));
        SendCount(hero, step);
        SendQuestValue(hero, quest, "kaji", IsBelowLevel(hero, quest) ? (uint)TaskModel.TaskStatus.CardLevel : 0);
        if (scenes.Value.Contains(quest))
            SendQuestValue(hero, quest, "state",
                (uint)(scenes.Value[quest].FirstOrDefault(scene => scene.content == $"s{quest}_{run.Step}_{{0}}")?.state ?? 0));
        // The hero goes on from one main quest to the next. With a side quest he returns automatically only when everything is done. What the
        // player is to choose or to search for himself waits for him.
        SendQuestValue(hero, quest, "continue", isNews && !IsBelowLevel(hero, quest) && !WaitsForPlayer(step)
            && (!QuestCatalog.SideQuests.ContainsKey(quest) || run.Step > 0 && step.IsTalk) ? 1u : 0);
        // The client doesn't list a quest that is only offered, so the player has to find the person who offers it.
        bool isOffered = run.Step == 0 && step.IsTalk && QuestCatalog.SideQuests.ContainsKey(quest);
        byte state = IsLastStep(step) && step.IsTalk ? CanBeHandedIn : isOffered ? Offered : InProgress;
        hero.Send(new H0827_tagMissionDesc { MissionID = (uint)quest, MissionState = state, DiscriptionIndex = (ushort)run.Step });
        if (step.Kind is "use" or "dungeon" && !World.AnyFeature(feature => feature.TryStartTask(hero, step.Options)) || step.Kind == "own"
            && HasItems(hero, step)) AdvanceQuest(hero, quest);
    }

    static bool WaitsForPlayer(QuestStep step) => step.Kind == "choose" || IsSearch(step);
    static bool IsSearch(QuestStep step) => step.Options.ContainsKey("search");

    /// <summary>The places of the current step where the hero still finds something. What he has to search for is found only once.</summary>
    internal static IEnumerable<Place> GetGatherPlaces(Hero hero, QuestStep step) =>
        step.Places.Where((_, index) => !GetQuests(hero).Running[step.Quest].Searched.Contains(index));

    /// <summary>Stores that the hero has searched this place. Returns false if no quest lets him search for the object.</summary>
    internal static bool TryMarkSearched(Hero hero, int npc, Place place)
    {
        var step = GetQuests(hero).Running.Keys.Select(quest => GetStep(hero, quest))
            .FirstOrDefault(step => IsSearch(step) && step.Npcs.Contains(npc));
        if (step is null) return false;
        GetQuests(hero).Running[step.Quest].Searched.Add(Array.IndexOf(step.Places, place));
        return true;
    }

    /// <summary>Long dialogue scenes by quest. The client plays one when the quest has the state that belongs to it.</summary>
    static readonly Lazy<ILookup<int, StoryMissionsConfig>> scenes =
        new(static () => ServerTables<StoryMissionsConfig>.All.ToLookup(static row => row.TaskID));

    static void SendQuestValue(Hero hero, int quest, string key, uint value) =>
        hero.Send(new H0820_tagMissionDict { MissionID = (uint)quest, DictKey = key, DictValue = value });

    static int CountHeld(Hero hero, QuestStep step) => Packs.Count(hero, int.Parse(step.Options["item"]));
    static bool HasItems(Hero hero, QuestStep step) => CountHeld(hero, step) >= step.Count;

    /// <summary>Called when the hero has received an item. Advances quests that need it.</summary>
    internal void OnItemFound(Hero hero, int item)
    {
        foreach (int quest in GetQuests(hero).Running.Keys.ToArray())
        {
            if (IsBelowLevel(hero, quest) || GetStep(hero, quest) is not { Kind: "own" } step || step.Options["item"] != $"{item}") continue;
            SendCount(hero, step);
            if (HasItems(hero, step)) AdvanceQuest(hero, quest);
        }
    }

    static void SendCount(Hero hero, QuestStep step)
    {
        int count = step.Kind is "own" or "bring" ? CountHeld(hero, step) : GetQuests(hero).Running[step.Quest].Count;
        SendQuestValue(hero, step.Quest, step.Kind == "fell" ? $"on_kill_{step.Quest}" : $"get_byid_{step.Quest}", (uint)count);
    }

    /// <summary>The current quest steps that involve this NPC, main quests first.</summary>
    IEnumerable<QuestStep> GetStepsWith(Hero hero, int npc) =>
        GetQuests(hero).Running.Keys.Order().Where(quest => !IsBelowLevel(hero, quest)).Select(quest => GetStep(hero, quest))
        .Where(step => step.IsTalk && step.Npcs.Contains(npc) && (step.Kind != "bring" || HasItems(hero, step)));

    /// <summary>
    /// If the hero has sold or used the items that this NPC is waiting for, he must find them again. That is always the previous step. The quest list
    /// then shows how many he has.
    /// </summary>
    void ReturnToSearch(Hero hero, int npc)
    {
        foreach (var (quest, run) in GetQuests(hero).Running.ToArray())
        {
            if (GetStep(hero, quest) is not { Kind: "bring" } step || !step.Npcs.Contains(npc) || HasItems(hero, step)) continue;
            run.Step--;
            SendQuest(hero, quest);
        }
    }

    public override bool TryTalk(Hero hero, int npc)
    {
        ReturnToSearch(hero, npc);
        if (GetStepsWith(hero, npc).ToArray() is not [var first, ..] all) return false;
        conversations[hero.ID] = (npc, Place.Of(hero));
        hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new() { Msg = GetTextKey(hero, first, npc) },
            Answer = [.. all.Select(static step => new H0801_tagEventTalk.tagMsgStr { Msg = $"quest_{step.Quest}" })] });
        return true;
    }

    /// <summary>Key of the dialogue. If the player chose an NPC earlier, a text for that choice is preferred.</summary>
    static string GetTextKey(Hero hero, QuestStep step, int npc)
    {
        var key = $"t{step.Quest}_{step.Index}";
        if (step.Kind == "choose") return $"{key}_{npc}";
        return GetQuests(hero).Chosen.AsEnumerable().Reverse().Select(chosen => $"{key}_{chosen}")
            .FirstOrDefault(static one => ServerTables<TASKINFOConfig>.Get(one) is not null) ?? key;
    }

    /// <summary>The client first sends which quest the player wants to talk about, then whether he accepts.</summary>
    void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!conversations.TryGetValue(hero.ID, out var talk) || Place.Of(hero).DistanceTo(talk.At) > TalkDistance) return;
        if (GetStepsWith(hero, talk.Npc).FirstOrDefault(step => answer.Answer == $"{step.Quest}") is { } wanted)
        {
            talkedQuests[hero.ID] = wanted.Quest;
            hero.Send(new H0801_tagEventTalk { MissionID = (uint)wanted.Quest, NPCID = (uint)talk.Npc,
                Msg = new() { Msg = GetTextKey(hero, wanted, talk.Npc) } });
        }
        else if (answer.Answer == "OK" && talkedQuests.Remove(hero.ID, out int quest)
            && GetStepsWith(hero, talk.Npc).FirstOrDefault(step => step.Quest == quest) is { } step && conversations.Remove(hero.ID))
        {
            if (step.Kind == "choose") GetQuests(hero).Chosen.Add(talk.Npc);
            if (step.Kind == "bring") World.Get<Packs>().TryTake(hero, int.Parse(step.Options["item"]), step.Count);
            AdvanceQuest(hero, quest);
            if (!step.Options.TryGetValue("sail", out var map)) return;
            sailingHeroes[hero.ID] = quest;
            World.Get<Login>().Travel(hero, Place.SpawnPoint(ushort.Parse(map)));
        }
    }

    /// <summary>The quest for which each hero is in the ferryman's boat.</summary>
    readonly Dictionary<uint, int> sailingHeroes = [];

    /// <summary>The trip isn't shown, so the player reads about it when he arrives.</summary>
    public override void OnMapEntered(Hero hero) { if (sailingHeroes.Remove(hero.ID, out int quest)) SendNotice(hero, $"Story_Sail_{quest}"); }

    /// <summary>True while the hero stands where his conversation began.</summary>
    internal bool IsTalking(Hero hero) => conversations.TryGetValue(hero.ID, out var talk) && Place.Of(hero).DistanceTo(talk.At) < TalkTolerance;
    const float TalkTolerance = 2;

    /// <summary>The quest that each hero is talking about.</summary>
    readonly Dictionary<uint, int> talkedQuests = [];

    public override void OnTalkEnded(Hero hero) { conversations.Remove(hero.ID); talkedQuests.Remove(hero.ID); }

    public override void OnNpcKilled(Hero hero, int npc) => CountTarget(hero, "fell", npc);

    /// <summary>Counts one more for quest steps of this kind.</summary>
    internal void CountTarget(Hero hero, string kind, int npc)
    {
        foreach (int quest in GetQuests(hero).Running.Keys.ToArray())
        {
            if (IsBelowLevel(hero, quest) || GetStep(hero, quest) is var step && (step.Kind != kind || !step.Npcs.Contains(npc))) continue;
            step = GetStep(hero, quest);
            GetQuests(hero).Running[quest].Count++;
            SendCount(hero, step);
            SendNotice(hero, $"Story_{quest}_{step.Index}_{GetQuests(hero).Running[quest].Count}");
            if (GetQuests(hero).Running[quest].Count >= step.Count) AdvanceQuest(hero, quest);
            else if (kind == "gather" && !WaitsForPlayer(step)) ContinueQuest(hero, quest);
        }
    }

    /// <summary>Lets the client continue with the next object to gather.</summary>
    static void ContinueQuest(Hero hero, int quest)
    {
        SendQuestValue(hero, quest, "continue", 1);
        hero.Send(new H0827_tagMissionDesc { MissionID = (uint)quest, MissionState = InProgress,
            DiscriptionIndex = (ushort)GetQuests(hero).Running[quest].Step });
    }

    /// <summary>Called when a dungeon was won or a function was used. Advances quests that need it.</summary>
    internal void OnTaskDone(Hero hero, string key, string value)
    {
        foreach (int quest in GetQuests(hero).Running.Keys.ToArray())
            if (GetStep(hero, quest) is { } step && step.Options.GetValueOrDefault(key) == value && !IsBelowLevel(hero, quest))
                AdvanceQuest(hero, quest);
    }

    /// <summary>True if a running quest sends the hero to this NPC or monster now.</summary>
    internal static bool IsNpcWanted(Hero hero, int npc) =>
        GetQuests(hero).Running.Keys.Any(quest => !IsBelowLevel(hero, quest) && GetStep(hero, quest).Npcs.Contains(npc));

    /// <summary>True if a running quest asks the hero to win this dungeon.</summary>
    internal static bool IsDungeonWanted(Hero hero, string dungeon) => dungeon != "" && GetQuests(hero).Running.Keys
        .Any(quest => !IsBelowLevel(hero, quest) && GetStep(hero, quest).Options.GetValueOrDefault("dungeon") == dungeon);

    /// <summary>
    /// Sends what the hero notices when he has finished a step, or has found one of several things, if the story has a text for it.
    /// </summary>
    static void SendNotice(Hero hero, string key)
    {
        if (ServerTables<SysInfoConfig>.Get(key) is not null) hero.Send(new H0212_tagNotifyCode { Msg = key });
    }

    void AdvanceQuest(Hero hero, int quest)
    {
        var (quests, steps) = (GetQuests(hero), QuestCatalog.Quests[quest]);
        var run = quests.Running[quest];
        SendNotice(hero, $"Story_{quest}_{run.Step}");
        (run.Step, run.Count) = (run.Step + 1, 0);
        run.Searched.Clear();
        if (run.Step < steps.Length)
        {
            if (steps[run.Step].Options.TryGetValue("dungeon", out var dungeon)) World.Get<Dungeons>().EnsureVisit(hero, dungeon);
            SendQuest(hero, quest);
        }
        else
        {
            quests.Running.Remove(quest);
            quests.Done.Add(quest);
            hero.Send(new H0827_tagMissionDesc { MissionID = (uint)quest, MissionState = Done, DiscriptionIndex = (ushort)(steps.Length - 1) });
            GiveRewards(hero, quest);
            World.ReportActivity(hero, HeroActivity.DidQuest, targetId: quest);
            StartAvailableQuests(hero);
        }
        EndSideQuestsOfAbsentNpcs(hero);
        World.Get<NpcTalk>().UpdateNpcs(hero);
        World.Get<Gatherings>().UpdateFor(hero);
        World.Get<Pets>().GiveFirstPet(hero);
        World.Get<PassiveSkills>().SendUnlockedSlots(hero);
    }

    /// <summary>Skips some quests for diamonds. The settings list which ones, and their prices.</summary>
    internal void SkipForDiamonds(Hero hero, int quest)
    {
        var prices = ServerTables<FuncConfigConfig>.Get("PassiveSkillTask");
        int index = Array.IndexOf(ConfigParse.GetMultipleStr<int>(prices?.Numerical1) ?? [], quest);
        if (index < 0 || !GetQuests(hero).Running.TryGetValue(quest, out var run) || IsBelowLevel(hero, quest)) return;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds,
            (uint)(ConfigParse.GetMultipleStr<int>(prices!.Numerical3)?.ElementAtOrDefault(index) ?? 0)))
            return;
        run.Step = QuestCatalog.Quests[quest].Length - 1;
        AdvanceQuest(hero, quest);
    }

    internal void GiveRewards(Hero hero, int quest)
    {
        // Some rewards depend on the hero's job.
        var reward = ServerTables<TASKINFOConfig>.Get($"r{quest}_{hero.Job}") ?? ServerTables<TASKINFOConfig>.Get($"r{quest}");
        foreach (Match gift in Reward.Matches(reward?.show_writing ?? ""))
            Give(hero, int.Parse(gift.Groups[1].Value), int.Parse(gift.Groups[2].Value));
        if (announcedQuests.TryGetValue(quest, out var noticeKey)) World.Get<Notices>().SendToAll(noticeKey, hero.Name);
    }

    /// <summary>Quests whose end is announced to all players: each makes a bell ring again.</summary>
    static readonly Dictionary<int, string> announcedQuests =
        new() { [1003] = "BellRings", [1019] = "BellRings_Pass", [1034] = "BellRings_Marsh", [1055] = "BellRings_Hill", [1079] = "BellRings_Salt" };

    void Give(Hero hero, int item, int count)
    {
        if (item == ExperienceItem) World.Get<Experience>().AddExp(hero, (uint)count);
        else if (World.Get<FestivalParty>().TryAddSouvenir(hero, item)) World.Get<Mail>().GiveOrMail(hero, item, count);
    }
}
