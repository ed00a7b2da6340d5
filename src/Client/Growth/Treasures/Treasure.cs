using Newtonsoft.Json.Linq;

namespace Vexal.UI;

public enum TreasureCategory { Human = 1, Demon, Fairy, King, Zerg }
public enum TreasureState { Collected, Collecting, Locked }
/// <summary>Kind of unlock that a treasure's level brings.</summary>
public enum TreasureStageUnlock { None, Property, Skill, Func }

/// <summary>One treasure with its level and state.</summary>
public class Treasure(int id)
{
    public readonly int id = id;
    public int level, exp;
    public TreasureState state = TreasureState.Locked;
    /// <summary>Levels in ascending order.</summary>
    public List<TreasureStage> treasureStages { get; } = [.. TreasureUpConfig.GetValues().Where(row => row.MWID == id).OrderBy(static row => row.LV).Select(static row => new TreasureStage(row))];

    /// <summary>
    /// Skill that the treasure brings for the hero's job, or 0 for none. Determined each time, because another hero may have another job.
    /// </summary>
    public int skillId => treasureStages.Find(static stage => stage.unlockType == TreasureStageUnlock.Skill)?.skillDict.GetValueOrDefault(
        PlayerDatas.Instance.baseData.Job) ?? 0;

    public TreasureStage? NextStage => treasureStages.Find(stage => stage.stage > level);
    public TreasureConfig? Row => TreasureConfig.Get(id);
}

/// <summary>One level of a treasure.</summary>
public class TreasureStage
{
    public readonly int stage, exp, powerEx, func;
    public readonly TreasureStageUnlock unlockType;
    public readonly OrderedDictionary<int, int> propertyDict = [];
    /// <summary>Job → skill.</summary>
    public readonly Dictionary<int, int> skillDict = [];

    public TreasureStage(TreasureUpConfig row)
    {
        stage = row.LV;
        exp = row.NeedExp;
        powerEx = row.PowerEx;
        func = row.UnLockFuncID;
        foreach (var (attribute, value) in row.Attributes) propertyDict[attribute] = value;
        foreach (var (job, skill) in row.UnLockSkill.Index()) skillDict[job + 1] = skill;
        unlockType = func != 0 ? TreasureStageUnlock.Func : row.UnLockSkill.Length > 1 ? TreasureStageUnlock.Skill
            : propertyDict.Count > 0 ? TreasureStageUnlock.Property : TreasureStageUnlock.None;
    }
}

/// <summary>Bosses of a demon treasure, and the highest one that the hero has defeated.</summary>
public class TreasureDungeon
{
    public readonly int treasureId, maxLevel;
    public readonly SortedList<int, TreasureDungeonInfo> dungeonInfos = [];
    public int currentLevel;

    public TreasureDungeon(int treasure, IEnumerable<TreasureDungeonConfig> rows)
    {
        treasureId = treasure;
        foreach (var row in rows) dungeonInfos.TryAdd(row.Level, new(row));
        maxLevel = dungeonInfos.Keys.DefaultIfEmpty().Max();
    }

    public TreasureDungeonInfo Get(int level) => dungeonInfos.GetValueOrDefault(level);
}

/// <summary>One boss: the recommended fight power or defence, and the attributes for defeating it.</summary>
public readonly struct TreasureDungeonInfo(TreasureDungeonConfig row)
{
    public readonly int key = row.ID, lineId = row.LineID, level = row.Level, fightPower = row.fightPower, defense = row.defense;
    public readonly Dictionary<int, int> propertyDict = row.Attributes;
}
