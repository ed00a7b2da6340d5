/// <summary>What a duellist sees of the fight.</summary>
/// <param name="Far">Steps to his opponent.</param>
/// <param name="Health">His own share.</param>
/// <param name="Struck">When his opponent last used a skill, and which one.</param>
/// <param name="Helped">Somebody fights for him.</param>
public readonly record struct DuelSight(double Now, float Far, float Health, double Struck, int Skill, bool Dazed, bool Helped);

/// <summary>How somebody decides what he does next in a duel. It knows nothing of bodies: those see, ask and act.</summary>
public sealed class DuellistMind
{
    public const int Nothing = -1, Blow = 0;
    const double RollRests = 3, LeavesFor = 6;
    const float Second = 0.001f, Percent = 0.01f, Sting = 4;

    readonly DuellistConfig row;
    readonly int[] likes;
    readonly double began;
    /// <summary>Some of his skills in a row, since he last slept.</summary>
    readonly HashSet<int> burst = [];
    readonly bool isFirstTwin;

    /// <summary>Until when he stands, thinks, hides, has rolled and walks away; when he has eaten, and whom he has answered.</summary>
    double stands, thinks, hides, rolled, leaves, eaten, answered;
    bool mended;

    /// <param name="learned">What the opponent used in his last duel.</param>
    public DuellistMind(DuellistConfig row, int round, double now, int[]? learned = null)
    {
        (this.row, began) = (row, now);
        likes = row.Habit == "You" ? learned ?? [] : row.Skills;
        isFirstTwin = round == 1 || round > 2 && Chance.Int(0, 2) == 0;
        if (row.Habit is "Naps" or "Saves") stands = now + row.Number(1) * Second;
    }

    /// <summary>He stays within so many steps of the middle.</summary>
    public float Circle => row.Habit == "Circle" ? row.Number(1) : 0;
    /// <summary>The share of his own strength that his helper has.</summary>
    public float Helper => row.Habit == "Goose" ? row.Number(1) * Percent : 0;
    /// <summary>Seconds for which all can see what is coming.</summary>
    public float Gathers => row.Habit is "Charges" or "Counts" ? row.Number(1) * Second : 0;

    public float Keeps(double now) => row.Habit switch
    {
        _ when now < leaves => row.Number(3),
        "Tides" => (int)((now - began) / (row.Number(1) * Second)) % 2 == 0 ? row.Number(3) : row.Number(2),
        "Twins" => isFirstTwin ? row.Number(1) : row.Number(2),
        _ => row.Keeps,
    };

    public bool Stands(double now) => now < stands;
    public bool Hides(double now) => now < hides;
    /// <summary>How much harder he hits than others of his strength.</summary>
    public float Harder(float health) => row.Habit switch
    {
        "Rises" => 1 + (1 - health) * row.Number(1) * Percent,
        // He has one blow where others have five.
        "Hides" => Sting,
        _ => 1,
    };


    /// <summary>He sees a skill coming. Whoever has just rolled lies on the ground.</summary>
    public bool RollsFrom(double now)
    {
        if (now < rolled || Stands(now) || Chance.Int(0, 100) >= row.Rolls) return false;
        rolled = now + RollRests;
        return true;
    }

    /// <summary>What he uses next; <see cref="Nothing"/> while he waits, <see cref="Blow"/> for a common one.</summary>
    public int Choose(in DuelSight sight, Func<int, bool> ready)
    {
        var now = sight.Now;
        if (now < thinks || now < leaves || Stands(now) || Hides(now) || sight.Helped) return Nothing;
        if (row.Habit == "Answers" && now - sight.Struck > row.Number(1) * Second) return Nothing;
        if (row.Habit == "Echoes") return sight.Struck > answered && ready(Mirrored(sight.Skill)) ? Mirrored(sight.Skill) : Blow;
        foreach (int id in likes) if (!burst.Contains(id) && ready(id)) return id;
        if (row.Habit != "Naps" || burst.Count == 0) return Blow;
        burst.Clear();
        stands = now + row.Number(1) * Second;
        return Nothing;
    }

    /// <summary>The two jobs have learned the same things by other names.</summary>
    int Mirrored(int skill) => skill is >= 12000 and < 30000 ? row.Job * 10000 + skill % 10000 : Nothing;

    /// <summary>He has done it.</summary>
    public void Used(double now, int skill, bool hit)
    {
        thinks = now + row.Thinks * Second;
        if (row.Habit == "Naps")
        {
            if (skill != Blow) (thinks, _) = (now, burst.Add(skill));
            else burst.Add(Blow);
        }
        if (row.Habit == "Echoes" && skill != Blow) answered = now;
        if (row.Habit == "Bows" && hit) stands = now + row.Number(1) * Second;
        // Then he looks over its edge for as long: that is the moment.
        if (row.Habit == "Hides" && hit) (hides, thinks) = (now + row.Number(1) * Second, now + row.Number(1) * Second * 2);
    }

    /// <summary>The share of his health that he gets back now.</summary>
    public float Mends(in DuelSight sight)
    {
        if (mended || row.Habit is not ("Eats" or "Leaves")) return 0;
        if (row.Habit == "Eats" && eaten > 0)
        {
            // It is spilled.
            if (sight.Dazed) mended = true;
            if (mended || sight.Now < eaten) return 0;
            mended = true;
            return row.Number(2) * Percent;
        }
        if (leaves > 0)
        {
            // Whoever stays close keeps him from it.
            if (sight.Now >= leaves) mended = true;
            if (mended || sight.Far < row.Number(3) - 1) return 0;
            (mended, leaves) = (true, sight.Now);
            return row.Number(2) * Percent;
        }
        if (sight.Health > row.Number(1) * Percent) return 0;
        if (row.Habit == "Leaves") leaves = sight.Now + LeavesFor;
        else eaten = stands = sight.Now + row.Number(3) * Second;
        return 0;
    }
}
