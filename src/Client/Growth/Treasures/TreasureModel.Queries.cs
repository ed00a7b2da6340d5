using System.Diagnostics.CodeAnalysis;
using Vexal.UI;

// Queries about treasures for other classes.
public partial class TreasureModel
{
    public bool TryGetTreasure(int id, [NotNullWhen(true)] out Treasure? treasure) => treasures.TryGetValue(id, out treasure);
    /// <summary>Treasures of the category in table order, or null if there are none.</summary>
    public List<int>? GetTreasureCategory(TreasureCategory category) => categories.GetValueOrDefault((int)category);
    /// <summary>Treasures shown together in the windows. Treasures of later arena seasons are hidden.</summary>
    internal List<int> GetShownTreasures(TreasureCategory category) => category == TreasureCategory.King
        ? KingTreasureModel.Instance.GetDisplayList() : GetTreasureCategory(category) ?? [];
    public int GetCollectedTreasureCount(TreasureCategory category) =>
        GetTreasureCategory(category)?.Count(id => treasures[id].state == TreasureState.Collected) ?? 0;

    /// <summary>Returns whether the hero owns the treasure at this level or a higher one.</summary>
    public bool HasReached(int treasure, int level) =>
        treasures.GetValueOrDefault(treasure) is { state: TreasureState.Collected } own && own.level >= level;

    /// <summary>Returns whether the hero has found all clues to a treasure that he doesn't own yet.</summary>
    internal bool IsReadyToGet(int treasure) =>
        treasures.GetValueOrDefault(treasure) is { state: not TreasureState.Collected } && GetClueProgress(treasure) >= 1;

    public static string GetName(int treasure) => TreasureConfig.Get(treasure)?.Name ?? "";
    public static string GetIcon(int treasure) => TreasureConfig.Get(treasure)?.Icon ?? "";

    /// <summary>Map on which the treasure is won, or 0 for none.</summary>
    public int GetMapIdByTreasure(int treasureId) => TreasureConfig.Get(treasureId)?.MapId ?? 0;
    /// <summary>Treasure that brings the skill, or 0 for none.</summary>
    public int GetTreasureBySkillId(int skillId) =>
        skillId == 0 ? 0 : treasures.Values.FirstOrDefault(treasure => treasure.skillId == skillId)?.id ?? 0;

    /// <summary>Treasure that brings this type of skill at any level, or 0 for none.</summary>
    public int GetTreasureBySkillType(int skillType) =>
        skillType == 0 ? 0 : treasures.Values.FirstOrDefault(treasure => SkillConfig.Get(treasure.skillId)?.SkillTypeID == skillType)?.id ?? 0;

    public bool TryGetTreasureDungeon(int id, [NotNullWhen(true)] out TreasureDungeon? dungeon) => dungeons.TryGetValue(id, out dungeon);
    public bool TryGetTreasureDungeon(int mapId, int line, [NotNullWhen(true)] out TreasureDungeon? dungeon) =>
        (dungeon = dungeons.Values.FirstOrDefault(one => TreasureConfig.Get(one.treasureId) is { } row && row.MapId == mapId
            && row.LineId == line)) is not null;

    /// <summary>Returns whether the demon treasure of this dungeon line has more bosses after the given one.</summary>
    public bool HasMoreLevels(int mapId, int lineId, int level) => TryGetTreasureDungeon(mapId, lineId, out var dungeon) && level < dungeon.maxLevel;
    /// <summary>Recommended fight power and defence for a boss, or null if the boss doesn't exist.</summary>
    public (int fightPower, int defense)? GetDemonRequirements(int mapId, int lineId, int level) =>
        TryGetTreasureDungeon(mapId, lineId, out var dungeon) && dungeon.Get(level) is { key: > 0 } boss
            ? (boss.fightPower, boss.defense) : null;
    /// <summary>Returns whether the hero's defence is enough for the treasure's next boss, or there are no more bosses.</summary>
    public bool CanFaceDemon(int treasure) =>
        TryGetTreasureDungeon(treasure, out var dungeon) && PlayerDatas.Instance.extersion.DEF >= dungeon.Get(dungeon.currentLevel + 1).defense;

    /// <summary>Continues with the next boss without leaving the treasure hall.</summary>
    public void DemonDungeonChallengeNext(int lineId)
    {
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction());
        if (TryGetTreasureDungeon(MapIds.TreasureHall, lineId, out var dungeon) && dungeon.currentLevel + 1 == dungeon.maxLevel)
            BossShowModel.Instance.Start(MapIds.TreasureHall, lineId);
    }

    public List<int> GetFurnacesAchievements() => furnaceAchievements;
    public Dictionary<int, int> GetSignInPropertys() => SignIn;

    /// <summary>Fight power from a treasure. It is 0 if the hero doesn't own it.</summary>
    /// <param name="onlyReached">True to count only the levels reached so far, false for all levels.</param>
    public int GetTreasureFightPower(int treasureId, bool onlyReached)
    {
        if (!TryGetTreasure(treasureId, out var treasure) || treasure.state != TreasureState.Collected) return 0;
        int sum = treasure.treasureStages.TakeWhile(stage => !onlyReached || stage.stage <= treasure.level)
            .Sum(static stage => GetStagePower(stage) + stage.powerEx);
        return TryGetTreasureDungeon(treasureId, out var dungeon)
            ? sum + dungeon.dungeonInfos.Values.Where(one => one.level <= dungeon.currentLevel)
                .Sum(static one => UIHelper.GetFightPower(one.propertyDict)) : sum;
    }

    internal static int GetStagePower(TreasureStage stage) => stage.unlockType switch
    {
        TreasureStageUnlock.Property => UIHelper.GetFightPower(new(stage.propertyDict)),
        TreasureStageUnlock.Skill => SkillConfig.Get(stage.skillDict.GetValueOrDefault(PlayerDatas.Instance.baseData.Job))?.FightPower ?? 0,
        _ => 0,
    };

    /// <summary>Quests that bring clues for a treasure of the main story.</summary>
    public static List<TaskListConfig> GetClues(int treasure) =>
        TaskListConfig.GetValues().FindAll(quest => quest.FabaoID == treasure && quest.clue > 0);

    /// <summary>Returns whether the clue's quest is completed. If the hero has no current main quest, all are completed.</summary>
    public bool IsClueDone(int quest)
    {
        const int done = 3;
        var tasks = TaskModel.Instance;
        return finishedQuests.Contains(quest) || tasks.GetQuestState(quest) == done || !tasks.allMissionDict.ContainsKey(quest)
            && (quest < tasks.currentMission || isServerReady && tasks.currentMission == 0);
    }

    /// <summary>Share of the treasure's clues that were found, from 0 to 1. Without clues it is 1.</summary>
    public float GetClueProgress(int treasure) =>
        GetClues(treasure) is { Count: > 0 } clues ? clues.Count(clue => IsClueDone(clue.TaskID)) / (float)clues.Count : 1;
}
