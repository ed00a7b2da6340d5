/// <summary>
/// A named opponent whom the game simulates in arena duels, guild wars and the Heaven Battle. Each has a fighting habit that the player can learn
/// to beat.
/// </summary>
public partial class DuellistConfig : TableRow<DuellistConfig>
{
    /// <summary>Id of the NPC row with his name. It is also part of the keys of his lines.</summary>
    public int Npc;
    /// <summary>The opponent's job; 0 for the same job as the hero.</summary>
    public int Job;
    /// <summary>Lowest class of ranks at which a hero can meet him.</summary>
    public int FromClass;
    /// <summary>The distance is the one to the hero, in steps. The reaction is the time between two attacks.</summary>
    public int PreferredDistance, DodgePercent, ReactionMilliseconds;
    /// <summary>Ids of his skills separated by "|", the preferred one first; "-" if he has none.</summary>
    public string Likes;
    /// <summary>His health and attack in guild wars and the Heaven Battle, as a share of the hero's.</summary>
    public float Health, Attack;
    /// <summary>His health and attack in arena duels, as a share of the hero's.</summary>
    public float DuelHealth, DuelAttack;
    /// <summary>
    /// Name of his fighting habit and its numbers, separated by spaces, such as "Naps 2000". <see cref="DuelOpponentAI"/> carries it out.
    /// </summary>
    public string Trait;
    public string Style;

    public int[] Skills =>
        [.. (Likes ?? "").Split('|').Where(static one => Numbers.TryRead(one, out int _)).Select(static one => Numbers.Read<int>(one))];
    public string Habit => Trait?.Split(' ')[0] ?? "";
    public float GetHabitValue(int index) => Numbers.ReadOr<float>((Trait ?? "").Split(' ').ElementAtOrDefault(index));

    const int MageJob = 2;
    const float HealthAgainstMages = 1.15f;

    /// <summary>His health in a duel, as a share of the hero's. The skills of mages do more damage, so their opponents have more health.</summary>
    public float DuelHealthAgainst(int heroJob) => DuelHealth * (heroJob == MageJob ? HealthAgainstMages : 1);

    /// <summary>In duels a hero meets only opponents whose FromClass is his own class of ranks or one of the two below it.</summary>
    const int ClassesInDuels = 3;

    public static DuellistConfig? ChooseForDuel(IEnumerable<DuellistConfig> all, int danType, Func<DuellistConfig, bool> wasLast) =>
        Choose(all.Where(one => one.FromClass > danType - ClassesInDuels), danType, wasLast);

    /// <summary>A random opponent for a class of ranks. The opponent of the last fight is excluded.</summary>
    public static DuellistConfig? Choose(IEnumerable<DuellistConfig> all, int danType, Func<DuellistConfig, bool> wasLast)
    {
        DuellistConfig[] rows = [.. all.Where(one => one.FromClass <= danType && !wasLast(one))];
        return rows.Length == 0 ? null : rows[Chance.Int(0, rows.Length)];
    }
}
