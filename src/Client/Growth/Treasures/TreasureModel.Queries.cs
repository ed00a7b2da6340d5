using System.Diagnostics.CodeAnalysis;
using Vexal.UI;

// What others ask about treasures.
public partial class TreasureModel
{
    public bool TryGetTreasure(int id, [NotNullWhen(true)] out Treasure? treasure) => treasures.TryGetValue(id, out treasure);
    /// <summary>In the order of the table; none for a category that has none.</summary>
    public List<int>? GetTreasureCategory(TreasureCategory category) => categories.GetValueOrDefault((int)category);
    /// <summary>Those that one sees together; of later seasons nobody has heard.</summary>
    internal List<int> Shown(TreasureCategory category) => category == TreasureCategory.King
        ? KingTreasureModel.Instance.GetDisplayList() : GetTreasureCategory(category) ?? [];
    public int GetCollectedTreasureCount(TreasureCategory category) => GetTreasureCategory(category)?.Count(id => treasures[id].state == TreasureState.Collected) ?? 0;

    /// <summary>Whether the hero owns the treasure and it has that level.</summary>
    public bool HasReached(int treasure, int level) => treasures.GetValueOrDefault(treasure) is { state: TreasureState.Collected } own && own.level >= level;

    public static string NameOf(int treasure) => TreasureConfig.Get(treasure)?.Name ?? "";
    public static string IconOf(int treasure) => TreasureConfig.Get(treasure)?.Icon ?? "";

    /// <summary>Where a treasure is won; 0 for nowhere.</summary>
    public int GetMapIdByTreasure(int treasureId) => TreasureConfig.Get(treasureId)?.MapId ?? 0;
    /// <summary>The treasure that brings a skill; 0 for none.</summary>
    public int GetTreasureBySkillId(int skillId) => skillId == 0 ? 0 : treasures.Values.FirstOrDefault(treasure => treasure.skillId == skillId)?.id ?? 0;

    /// <summary>The same for whatever level of the skill the hero has.</summary>
    public int GetTreasureByKindOfSkill(int kind) =>
        kind == 0 ? 0 : treasures.Values.FirstOrDefault(treasure => SkillConfig.Get(treasure.skillId)?.SkillTypeID == kind)?.id ?? 0;

    public bool TryGetTreasureDungeon(int id, [NotNullWhen(true)] out TreasureDungeon? dungeon) => dungeons.TryGetValue(id, out dungeon);
    public bool TryGetTreasureDungeon(int mapId, int line, [NotNullWhen(true)] out TreasureDungeon? dungeon) =>
        (dungeon = dungeons.Values.FirstOrDefault(one => TreasureConfig.Get(one.treasureId) is { } row && row.MapId == mapId && row.LineId == line)) is not null;

    /// <summary>The treasure of that line can grow beyond that level.</summary>
    public bool HasMoreLevels(int mapId, int lineId, int level) => TryGetTreasureDungeon(mapId, lineId, out var dungeon) && level < dungeon.maxLevel;
    /// <summary>What the lodger of that level asks for; none where the treasure has no such level.</summary>
    public (int fightPower, int defense)? GetDemonTerms(int mapId, int lineId, int level) =>
        TryGetTreasureDungeon(mapId, lineId, out var dungeon) && dungeon.Get(level) is { key: > 0 } lodger ? (lodger.fightPower, lodger.defense) : null;
    /// <summary>The hero's defence is enough for the next lodger of that treasure, or there is none.</summary>
    public bool CanFaceDemon(int treasure) =>
        TryGetTreasureDungeon(treasure, out var dungeon) && PlayerDatas.Instance.extersion.DEF >= dungeon.Get(dungeon.currentLevel + 1).defense;

    /// <summary>The next lodger of the hall waits already.</summary>
    public void DemonDungeonChallengeNext(int lineId)
    {
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction());
        if (TryGetTreasureDungeon(MapIds.TreasureHall, lineId, out var dungeon) && dungeon.currentLevel + 1 == dungeon.maxLevel) BossShowModel.Instance.Start(MapIds.TreasureHall, lineId);
    }

    public List<int> GetFurnacesAchievements() => furnaceAchievements;
    public Dictionary<int, int> GetSignInPropertys() => SignIn;

    /// <summary>What a treasure is worth; of one that the hero lacks, nothing.</summary>
    /// <param name="real">Only the levels that it has.</param>
    public int GetTreasureFightPower(int treasureId, bool real)
    {
        if (!TryGetTreasure(treasureId, out var treasure) || treasure.state != TreasureState.Collected) return 0;
        int sum = treasure.treasureStages.TakeWhile(stage => !real || stage.stage <= treasure.level).Sum(static stage => PowerOf(stage) + stage.powerEx);
        return TryGetTreasureDungeon(treasureId, out var dungeon)
            ? sum + dungeon.dungeonInfos.Values.Where(one => one.level <= dungeon.currentLevel).Sum(static one => UIHelper.GetFightPower(one.propertyDict)) : sum;
    }

    internal static int PowerOf(TreasureStage stage) => stage.unlockType switch
    {
        TreasureStageUnlock.Property => UIHelper.GetFightPower(new(stage.propertyDict)),
        TreasureStageUnlock.Skill => SkillConfig.Get(stage.skillDict.GetValueOrDefault(PlayerDatas.Instance.baseData.Job))?.FightPower ?? 0,
        _ => 0,
    };

    /// <summary>The quests on the trail of a treasure of the story.</summary>
    public static List<TaskListConfig> CluesOf(int treasure) => TaskListConfig.GetValues().FindAll(quest => quest.FabaoID == treasure && quest.clue > 0);

    /// <summary>Whoever has no quest of the story left has done them all.</summary>
    public bool IsClueDone(int quest)
    {
        const int done = 3;
        var tasks = TaskModel.Instance;
        return gone.Contains(quest) || tasks.GetQuestState(quest) == done || !tasks.allMissionDict.ContainsKey(quest) && (quest < tasks.currentMission || isServerReady && tasks.currentMission == 0);
    }

    /// <summary>From 0 to 1; without any clues there is nothing left to find.</summary>
    public float GetClueProgress(int treasure) => CluesOf(treasure) is { Count: > 0 } clues ? clues.Count(clue => IsClueDone(clue.TaskID)) / (float)clues.Count : 1;
}
