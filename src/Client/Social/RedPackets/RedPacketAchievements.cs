namespace Vexal.UI;

/// <summary>A chain of achievements. For each one the hero can give everybody a red packet.</summary>
public sealed class RedPacketAchievements(int id, int[] achieves, string name, string icon, int function = 0)
{
    public int id { get; } = id;
    public int[] achieves { get; } = achieves;
    public string Name => name;
    public string Icon => icon;

    static AchievementModel AllAchievements => AchievementModel.Instance;

    /// <summary>The first achievement without a given red packet, or the last one.</summary>
    public int CurrentAchieve =>
        Array.Find(achieves, static one => AllAchievements.TryGetAchievement(one, out var achievement)
        && !achievement.completed) is > 0 and var current ? current
            : achieves.LastOrDefault();
    public Achievement? Current => AllAchievements.TryGetAchievement(CurrentAchieve, out var achievement) ? achievement : null;
    public bool IsReady => Current is { completed: false, IsReached: true };
    public bool IsUnlocked => function == 0 || FuncOpen.Instance.IsFuncOpen(function);

    /// <summary>Achievements whose red packet can be given come first, completed ones last.</summary>
    internal static RedPacketAchievements[] Sort(IEnumerable<RedPacketAchievements> all) =>
        [.. all.Where(static one => one.IsUnlocked).OrderBy(static one => one.Current?.completed).ThenByDescending(static one => one.IsReady).ThenBy(static one => one.id)];
}
