/// <summary>The state of the fight, as a simulated opponent sees it.</summary>
/// <param name="DistanceToHero">Distance between him and the hero.</param>
/// <param name="Health">His own health as a share of the maximum.</param>
/// <param name="HeroSkillTime">When the hero last used a skill.</param>
/// <param name="Skill">The skill that the hero last used.</param>
/// <param name="HasHelper">True if a helper fights for him.</param>
public readonly record struct DuelSituation(double Now, float DistanceToHero, float Health, double HeroSkillTime, int Skill, bool IsStunned,
    bool HasHelper);

/// <summary>
/// Decides what a simulated opponent does next in a duel. Each opponent can have a habit from the table, such as hiding or healing. This class
/// has no access to actors: they pass in what they see and carry out the decision.
/// </summary>
public sealed class DuelOpponentAI
{
    public const int Nothing = -1, NormalAttack = 0;
    const double DodgeCooldown = 3, WalkAwaySeconds = 6;
    const float Second = 0.001f, Percent = 0.01f, HiddenDamageFactor = 4;

    readonly DuellistConfig row;
    readonly int[] skills;
    readonly double startTime;
    /// <summary>Skills that he has used since his last break. With the habit "Naps" he takes a break when no other skill is ready.</summary>
    readonly HashSet<int> usedSinceBreak = [];
    /// <summary>With the habit "Twins" one of the two opponents fights at close range, the other one from afar.</summary>
    readonly bool isMeleeTwin;

    /// <summary>Times at which each state ends or the next action is allowed. answeredTime is when the habit "Echoes" last copied a skill.</summary>
    double idleUntil, nextActionTime, hiddenUntil, nextDodgeTime, walkAwayUntil, healTime, answeredTime;
    bool isHealDone;

    /// <param name="heroSkills">Skills that the hero used in his last duel.</param>
    public DuelOpponentAI(DuellistConfig row, int round, double now, int[]? heroSkills = null)
    {
        (this.row, startTime) = (row, now);
        skills = row.Habit == "You" ? heroSkills ?? [] : row.Skills;
        isMeleeTwin = round == 1 || round > 2 && Chance.Int(0, 2) == 0;
        if (row.Habit is "Naps" or "Saves") idleUntil = now + row.GetHabitValue(1) * Second;
    }

    /// <summary>Maximum distance from the centre of the map; 0 for no limit.</summary>
    public float MaxDistanceFromCentre => row.Habit == "Circle" ? row.GetHabitValue(1) : 0;
    /// <summary>The helper's strength as a share of his own; 0 if he never has a helper.</summary>
    public float Helper => row.Habit == "Goose" ? row.GetHabitValue(1) * Percent : 0;
    /// <summary>Seconds for which he visibly prepares a skill, so that the player can react.</summary>
    public float PrepareSeconds => row.Habit is "Charges" or "Counts" ? row.GetHabitValue(1) * Second : 0;

    public float GetPreferredDistance(double now) => row.Habit switch
    {
        _ when now < walkAwayUntil => row.GetHabitValue(3),
        "Tides" => (int)((now - startTime) / (row.GetHabitValue(1) * Second)) % 2 == 0 ? row.GetHabitValue(3) : row.GetHabitValue(2),
        "Twins" => isMeleeTwin ? row.GetHabitValue(1) : row.GetHabitValue(2),
        _ => row.PreferredDistance,
    };

    public bool IsIdle(double now) => now < idleUntil;
    public bool IsHidden(double now) => now < hiddenUntil;
    /// <summary>Factor for the damage of his attacks.</summary>
    public float GetDamageFactor(float health) => row.Habit switch
    {
        "Rises" => 1 + (1 - health) * row.GetHabitValue(1) * Percent,
        // While hidden he can't attack, so each of his attacks does more damage.
        "Hides" => HiddenDamageFactor,
        _ => 1,
    };


    /// <summary>Decides whether he dodges a skill. After a dodge he can't dodge again for some seconds.</summary>
    public bool TryDodge(double now)
    {
        if (now < nextDodgeTime || IsIdle(now) || Chance.Int(0, 100) >= row.DodgePercent) return false;
        nextDodgeTime = now + DodgeCooldown;
        return true;
    }

    /// <summary>Id of the skill that he uses next, <see cref="NormalAttack"/>, or <see cref="Nothing"/> while he waits.</summary>
    public int ChooseSkill(in DuelSituation situation, Func<int, bool> isReady)
    {
        var now = situation.Now;
        if (now < nextActionTime || now < walkAwayUntil || IsIdle(now) || IsHidden(now) || situation.HasHelper) return Nothing;
        if (row.Habit == "Answers" && now - situation.HeroSkillTime > row.GetHabitValue(1) * Second) return Nothing;
        if (row.Habit == "Echoes") return situation.HeroSkillTime > answeredTime && isReady(ToOwnSkill(situation.Skill)) ? ToOwnSkill(situation.Skill)
            : NormalAttack;
        foreach (int id in skills) if (!usedSinceBreak.Contains(id) && isReady(id)) return id;
        if (row.Habit != "Naps" || usedSinceBreak.Count == 0) return NormalAttack;
        usedSinceBreak.Clear();
        idleUntil = now + row.GetHabitValue(1) * Second;
        return Nothing;
    }

    /// <summary>The hero's skill as his own job has it. Both jobs have the same skills; only the first digit of the id differs.</summary>
    int ToOwnSkill(int skill) => skill is >= 12000 and < 30000 ? row.Job * 10000 + skill % 10000 : Nothing;

    /// <summary>Called after he has used a skill or a normal attack.</summary>
    public void OnSkillUsed(double now, int skill, bool hit)
    {
        nextActionTime = now + row.ReactionMilliseconds * Second;
        if (row.Habit == "Naps")
        {
            if (skill != NormalAttack) (nextActionTime, _) = (now, usedSinceBreak.Add(skill));
            else usedSinceBreak.Add(NormalAttack);
        }
        if (row.Habit == "Echoes" && skill != NormalAttack) answeredTime = now;
        if (row.Habit == "Bows" && hit) idleUntil = now + row.GetHabitValue(1) * Second;
        // After hiding he is visible for the same time without attacking: the player's chance to hit him.
        if (row.Habit == "Hides" && hit)
            (hiddenUntil, nextActionTime) = (now + row.GetHabitValue(1) * Second, now + row.GetHabitValue(1) * Second * 2);
    }

    /// <summary>The share of his maximum health that he regains now; 0 for none.</summary>
    public float GetHealShare(in DuelSituation situation)
    {
        if (isHealDone || row.Habit is not ("Eats" or "Leaves")) return 0;
        if (row.Habit == "Eats" && healTime > 0)
        {
            // Stunning him while he eats cancels the healing.
            if (situation.IsStunned) isHealDone = true;
            if (isHealDone || situation.Now < healTime) return 0;
            isHealDone = true;
            return row.GetHabitValue(2) * Percent;
        }
        if (walkAwayUntil > 0)
        {
            // The opponent heals only if the hero lets him get far enough away.
            if (situation.Now >= walkAwayUntil) isHealDone = true;
            if (isHealDone || situation.DistanceToHero < row.GetHabitValue(3) - 1) return 0;
            (isHealDone, walkAwayUntil) = (true, situation.Now);
            return row.GetHabitValue(2) * Percent;
        }
        if (situation.Health > row.GetHabitValue(1) * Percent) return 0;
        if (row.Habit == "Leaves") walkAwayUntil = situation.Now + WalkAwaySeconds;
        else healTime = idleUntil = situation.Now + row.GetHabitValue(3) * Second;
        return 0;
    }
}
