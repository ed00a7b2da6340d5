using Vexal.UI;

/// <summary>
/// Decides what the player does next. He answers what the game shows and lets the hero follow the story. Only when the hero does not get on, he
/// presses the quest.
/// </summary>
sealed class StoryPlayer(StoryOptions options, Controls controls, Diary diary, StoryLog log)
{
    /// <summary>Seconds between two decisions.</summary>
    const double Pause = 0.5;
    /// <summary>A side quest without progress for so many seconds is given up.</summary>
    const double SideQuestSeconds = 420;
    const int Done = 3;
    /// <summary>The fisherman's offer to take the hero across the river. It stays in the list of side quests.</summary>
    const int FerryQuest = 1101;

    /// <summary>Counts how long the hero has been in a state. Time spent on dialogues and windows doesn't count.</summary>
    sealed class Patience(double limit)
    {
        double seconds;

        public bool IsOver(bool isInState)
        {
            seconds = isInState ? seconds + Pause : 0;
            if (seconds <= limit) return false;
            seconds = 0;
            return true;
        }
    }

    /// <summary>Windows that quests open so that the player rides a mount or strengthens his equipment.</summary>
    static readonly (string Window, string Button)[] questButtons = [("MountWin", "UseModel"), ("EquipStrengthWin", "m_StrengBtn")];

    readonly Prompts prompts = new(controls, diary);
    readonly BagCleaner bag = new(controls, diary, usesItems: options.Grows);
    readonly HeroUpgrades upgrades = new(controls, diary);
    readonly Patience otherHunt = new(15), standstill = new(60), choice = new(4), rest = new(1.5), emptyHunt = new(30);
    /// <summary>By id and step of a side quest, when the player first followed it.</summary>
    readonly Dictionary<(int, int), double> sideQuests = [];
    bool isHunting, isLastQuestDone;
    uint health;

    static TaskModel Quests => TaskModel.Instance;

    /// <summary>True if the current main quest is done and no other one follows. After a reconnect the client doesn't know it any more.</summary>
    bool IsStoryOver => Quests.currentMission == 0 ? isLastQuestDone : isLastQuestDone = Quests.GetQuestState(Quests.currentMission) is -1 or Done;
    static bool IsLevelTooLow => Quests.GetTaskStatus(Quests.currentMission) == TaskModel.TaskStatus.CardLevel;

    /// <summary>True when the story is over and no side quest is left that the player wants to do.</summary>
    public bool HasFinished { get; private set; }

    /// <summary>The text of the main quest's current step, with its link.</summary>
    static string QuestText => Quests.TryGetTaskData(Quests.currentMission, out var quest) ? GetText(quest) : "";
    static string GetText(MissionDetailDates quest) => TASKINFOConfig.Get(quest.InforList)?.show_writing ?? "";

    public void Act()
    {
        if (StageLoad.Instance.isLoading || PlayerDatas.Instance.hero is not { } hero) { controls.Wait(Pause); return; }
        if (!HeroControl.Instance.IsAutoOn && controls.TryClick("AutoBtn")) return;
        if (TryPressQuestButton() || prompts.TryAnswer(hero) || prompts.TryAcceptCard()) return;
        if (!IsHurt() && !Quests.IsDungeon() && (bag.TryClean() || options.Grows && upgrades.TryRun())) return;
        if (options.OnlyHunts || IsStoryOver || IsLevelTooLow) FindOtherWork(hero);
        else FollowStory(hero);
        controls.Wait(Pause);
    }

    /// <summary>If the quest has opened a window in which the player must press something, presses it and closes the window.</summary>
    bool TryPressQuestButton()
    {
        var open = Array.Find(questButtons, static one => WindowCenter.Instance.IsOpen(one.Window));
        if (open.Button is null || !QuestText.Contains("openui=")) return false;
        controls.Wait(3);
        if (!controls.TryClick(open.Button)) return false;
        controls.Wait(1);
        controls.Escape();
        return true;
    }

    /// <summary>True if the hero has lost health since the last call.</summary>
    bool IsHurt()
    {
        uint before = health;
        health = PlayerDatas.Instance.baseData.HP;
        return health < before;
    }

    /// <summary>The hero follows the story by himself. If he stops, the player presses the quest, and the diary says so.</summary>
    void FollowStory(GA_Hero hero)
    {
        if (isHunting)
        {
            isHunting = false;
            hero.Behaviour.StopHandupAI();
            PressQuest();
        }
        else if (choice.IsOver(HeroControl.Instance.IsWaitingForQuest)) Quests.TaskMove(Quests.currentMission);
        else if (GetReasonToPressQuest(hero) is { } reason)
        {
            diary.Write($"{reason}, so the player presses the quest: {log.Status}");
            PressQuest();
        }
    }

    static void PressQuest() => Quests.ContinueQuest(Quests.currentMission);

    string? GetReasonToPressQuest(GA_Hero hero)
    {
        if (Quests.GetTaskStatus(Quests.currentMission) != TaskModel.TaskStatus.Normal) return null;
        if (otherHunt.IsOver(IsHuntingSomethingElse(hero))) return "the hero hunts what the quest doesn't ask for";
        return standstill.IsOver(IsDoingNothing) ? "stood 60 s" : null;
    }

    /// <summary>A hero who gathers something, or who has won a dungeon and waits for the exit, also stands.</summary>
    static bool IsDoingNothing =>
        HeroControl.Instance.ControlSource == HeroControlSource.Nobody && !PrepareHandler.Instance.isPreparing && !Quests.IsDungeon();

    /// <summary>A hero who hunts for a side quest may finish that first.</summary>
    static bool IsHuntingSomethingElse(GA_Hero hero) => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight && !Quests.IsDungeon()
        && !Quests.allMissionDict.Values.Any(quest => quest.MissionState != Done && GetText(quest).Contains($"movenpc={hero.aiHandler.HuntedNpcID}"));

    /// <summary>Does side quests, or hunts for experience, while the story doesn't go on.</summary>
    void FindOtherWork(GA_Hero hero)
    {
        bool isIdle = rest.IsOver(HeroControl.Instance.ControlSource == HeroControlSource.Nobody);
        // The boss of a side quest may be away for ten minutes.
        bool hasNoTarget = emptyHunt.IsOver(hero.aiHandler.IsAuto() && hero.SelectTarget is null);
        if (!isIdle && !hasNoTarget) return;
        if (options.FollowsSideQuests && TryFollowSideQuest()) return;
        HasFinished = IsStoryOver && !options.OnlyHunts;
        if (HasFinished) return;
        if (!isHunting) diary.Write($"hunts, quest {StoryLog.Quest}");
        isHunting = true;
        Hunt(hero);
    }

    /// <summary>Does what "Hunt" does in the window of a quest for which the hero's level is too low.</summary>
    void Hunt(GA_Hero hero)
    {
        if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is { } ground)
        {
            diary.WriteChange("hunting ground", $"{NPCConfig.Get(ground.NPCID)?.charName} on {ground.DataMapID}");
            Quests.HuntForLevel();
        }
        else hero.Behaviour.StartHandupAI();
        controls.Wait(5);
    }

    bool TryFollowSideQuest()
    {
        foreach (var quest in Quests.SideQuestsDic.Values.Where(IsSideQuestOpen).OrderBy(static quest => quest.ID).ToArray())
        {
            var step = (quest.ID, quest.descIndex);
            var name = $"{quest.ID}/{quest.descIndex} {TASKINFOConfig.Get(quest.Name)?.show_writing}";
            sideQuests.TryAdd(step, controls.Played);
            if (controls.Played - sideQuests[step] > SideQuestSeconds)
            {
                diary.WriteChange($"GIVES UP side quest {quest.ID}", name);
                continue;
            }
            diary.WriteChange("side quest", name);
            Quests.TaskMove(quest.ID);
            return true;
        }
        return false;
    }

    /// <summary>Steps that don't lead to a person or a monster, such as a purchase, are left to real players.</summary>
    static bool IsSideQuestOpen(MissionDetailDates quest) => quest.ID != FerryQuest && GetText(quest).Contains("movenpc=")
        && quest.MissionState != Done && Quests.GetTaskStatus(quest.ID) is TaskModel.TaskStatus.Normal or TaskModel.TaskStatus.None;
}
