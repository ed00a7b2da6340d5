/// <summary>People of other rivers who are known for how they fight. Whoever meets one can find out, and what helps.</summary>
public partial class DuellistConfig : TableRow<DuellistConfig>
{
    /// <summary>His name and his words stand with his kind.</summary>
    public int Npc;
    /// <summary>0: the hero's own.</summary>
    public int Job;
    /// <summary>The class of ranks from which on one meets him.</summary>
    public int FromClass;
    /// <summary>
    /// Steps between him and his opponent; how often he rolls out of what he sees coming, in percent; milliseconds between two deeds.
    /// </summary>
    public int Keeps, Rolls, Thinks;
    /// <summary>Skills, the dearest first; "-" for none of his own.</summary>
    public string Likes;
    /// <summary>Shares of the hero's own, in the wars between guilds and between the banks.</summary>
    public float Health, Attack;
    /// <summary>The same in duels.</summary>
    public float DuelHealth, DuelAttack;
    /// <summary>A habit and its numbers.</summary>
    public string Trait;
    public string Style;

    public int[] Skills =>
        [.. (Likes ?? "").Split('|').Where(static one => Numbers.TryRead(one, out int _)).Select(static one => Numbers.Read<int>(one))];
    public string Habit => Trait?.Split(' ')[0] ?? "";
    public float Number(int place) => Numbers.ReadOr<float>((Trait ?? "").Split(' ').ElementAtOrDefault(place));

    const int Mage = 2;
    const float HealthAgainstMages = 1.25f;

    /// <summary>The opponent's health in a duel, as a share of the hero's. The skills of mages do more damage, so their opponents have more.</summary>
    public float DuelHealthAgainst(int heroJob) => DuelHealth * (heroJob == Mage ? HealthAgainstMages : 1);

    /// <summary>In duels a hero meets only opponents of his own class of ranks and of the two below it.</summary>
    const int ClassesInDuels = 3;

    public static DuellistConfig? ChooseForDuel(IEnumerable<DuellistConfig> all, int danType, Func<DuellistConfig, bool> wasLast) =>
        Choose(all.Where(one => one.FromClass > danType - ClassesInDuels), danType, wasLast);

    /// <summary>Somebody whom a hero of that class may meet, and not the one whom he met last.</summary>
    public static DuellistConfig? Choose(IEnumerable<DuellistConfig> all, int danType, Func<DuellistConfig, bool> wasLast)
    {
        DuellistConfig[] some = [.. all.Where(one => one.FromClass <= danType && !wasLast(one))];
        return some.Length == 0 ? null : some[Chance.Int(0, some.Length)];
    }
}
