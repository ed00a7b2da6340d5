using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>The hero's progress in all achievements, as the server reports it, and which rewards he has claimed.</summary>
public partial class AchievementModel : Model, IBeforePlayerDataInitialize
{
    const string conditionPattern = "@Condition@", needCntPattern = "@NeedCnt@", skillPattern = "@SkillName@";
    /// <summary>Achievement type whose description names a skill. It has one condition for each job.</summary>
    const int SkillLevelType = 91;

    /// <summary>Key of a progress report: the achievement type and its conditions, such as a map or an NPC.</summary>
    readonly struct AchievementCondition(int type, int[] condition) : IEquatable<AchievementCondition>
    {
        readonly int type = type;
        readonly int[] condition = condition;

        public bool Equals(AchievementCondition other) => type == other.type && condition.AsSpan().SequenceEqual(other.condition);
        public override bool Equals(object? obj) => obj is AchievementCondition other && Equals(other);
        public override int GetHashCode() => condition.Aggregate(type, static (sum, value) => unchecked(sum + value));
    }

    readonly Dictionary<int, Achievement> achievements = [];
    readonly Dictionary<int, List<int>> achievementCategorys = [];
    readonly Dictionary<AchievementCondition, List<int>> achievementConditionDict = [];

    /// <summary>All three pass the achievement id. They report new progress, a claimable reward and a claimed reward.</summary>
    public event Action<int>? achievementProgressUpdateEvent, achievementAwardableEvent, achievementCompletedEvent;

    public override void Init()
    {
        foreach (var row in SuccessConfig.GetValues())
        {
            achievements[row.ID] = new(row);
            achievementCategorys.GetOrAdd(row.Type).Add(row.ID);
            achievementConditionDict.GetOrAdd(new(row.Type, row.Condition.Length == 0 ? [0] : row.Condition)).Add(row.ID);
        }
        foreach (int type in achievementCategorys.Keys.ToArray())
            achievementCategorys[type] = [.. achievementCategorys[type].OrderBy(static id => SuccessConfig.Get(id)!.ReOrder)];
        InitPass();
    }

    public void OnBeforePlayerDataInitialize() { foreach (var achievement in achievements.Values) achievement.ResetAchievementState(); }

    public bool TryGetAchievement(int achievementId, [NotNullWhen(true)] out Achievement? achievement) =>
        achievements.TryGetValue(achievementId, out achievement);
    /// <summary>All achievements except those for red packets and treasures, which other windows list.</summary>
    internal IEnumerable<Achievement> All =>
        achievements.Values.Where(static one => SuccessConfig.Get(one.id) is not ({ RedPacketID: > 0 } or { MagicWeaponID: > 0 }));
    public List<int>? GetAchievementsByCategory(int type) => achievementCategorys.TryGetValue(type, out var ids) ? [.. ids] : null;

    public bool GetAchievementIdByTypeCondition(int type, int[] condition, [NotNullWhen(true)] out List<int>? list) =>
        achievementConditionDict.TryGetValue(new(type, condition), out list);

    public void UpdateAchievementProgress(int achievementId, int progress)
    {
        if (!TryGetAchievement(achievementId, out var achievement) || achievement.progress == progress) return;
        achievement.progress = progress;
        if (achievement.completed) return;
        Signals.RaiseEach(achievementProgressUpdateEvent, achievementId);
        if (achievement.IsReached) Signals.RaiseEach(achievementAwardableEvent, achievementId);
    }

    public void UpdateAchievementCompleteState(int achievementId, bool completed, bool completedBP)
    {
        if (!TryGetAchievement(achievementId, out var achievement)) return;
        if (achievement.completed != completed)
        {
            achievement.completed = completed;
            Signals.RaiseEach(achievementCompletedEvent, achievementId);
        }
        if (achievement.completedBP != completedBP)
        {
            achievement.completedBP = completedBP;
            Signals.RaiseEach(achievementCompletedEvent, achievementId);
        }
        UpdateSuccessBPRedpoint(achievementId, 0);
    }

    public void GetAchievementReward(int achievementId) =>
        GameNetSystem.Instance.SendInfo(new CA542_tagMCGetSuccessAward { SuccID = (uint)achievementId });

    /// <summary>Description of the task, with the numbers filled in.</summary>
    public static string ParseAchievementDescription(int achievementId)
    {
        var row = SuccessConfig.Get(achievementId)!;
        if (row.Type != SkillLevelType)
            return row.Describe.Replace(needCntPattern, $"{row.NeedCnt}").Replace(conditionPattern, string.Join(", ", row.Condition));
        int skill = row.Condition.ElementAtOrDefault(PlayerDatas.Instance.baseData.Job - 1);
        if (SkillConfig.Get(skill) is { } config) return row.Describe.Replace(skillPattern, config.SkillName);
        DebugEx.LogErrorFormat("AchievementModel: achievement {0} names no skill of the hero's calling", achievementId);
        return row.Describe;
    }
}
