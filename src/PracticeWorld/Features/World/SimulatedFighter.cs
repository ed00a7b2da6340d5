namespace PracticeWorld.Features;

/// <summary>Whoever keeps a field on which people fight whom nobody plays.</summary>
interface IBattlefield
{
    /// <summary>Where he would rather be while nobody is near whom he could fight.</summary>
    Place? Errand(SimulatedFighter one);
    /// <summary>He is at something that he doesn't leave for a fight.</summary>
    bool IsBusy(SimulatedFighter one);
    /// <summary>Nobody is hurt before all are ready.</summary>
    bool IsOpen => true;
    /// <summary>How far from there the field goes on; nobody leaves it.</summary>
    Place Within(Place goal) => goal;
    /// <summary>What the blows of a side are worth there.</summary>
    float WorthOf(byte side);
    /// <summary>Somebody lies there: a hero, or one whom nobody plays.</summary>
    void Fell(uint who, uint by);
}

/// <summary>How strong those are who meet a hero: so much of his own.</summary>
/// <param name="Health">What so many of his blows take.</param>
/// <param name="Blow">What takes the same share of his health.</param>
readonly record struct FighterStrength(uint Health, int Blow)
{
    /// <summary>Common blows of the hero until somebody of his own strength lies there, and of that one until the hero does.</summary>
    const float Falls = 20, FellsHim = 26;

    /// <param name="arm">What their blows are worth; whoever meets several at once is glad of less.</param>
    internal static FighterStrength Of(HeroHealth life, Hero hero, float arm = 1)
    {
        var strength = life.AttributesOf(hero);
        return new((uint)(strength[HeroAttributes.Attack] * Falls), (int)(strength[HeroAttributes.Defence] + strength[HeroAttributes.Health] / FellsHim * arm));
    }
}

/// <summary>Somebody who fights and whom nobody plays. How he does it stands in the table of duellists.</summary>
sealed class SimulatedFighter(uint id, string name, byte job, ushort level, byte side, DuellistConfig manner, IBattlefield field)
{
    internal readonly uint ID = id;
    internal readonly string Name = name;
    internal readonly byte Job = job, Side = side;
    internal readonly ushort Level = level;
    internal readonly DuellistConfig Manner = manner;
    internal readonly IBattlefield Field = field;
    /// <summary>For clients he is one of the table of NPCs, dressed like a player; 0 for a player like others.</summary>
    internal int Kind { get; init; }
    internal uint[] Worn { get; init; } = GroupDungeon.DefaultEquipment(job);
    internal uint House { get; init; }
    internal string HouseName { get; init; } = "";

    internal DuellistMind Mind = new(manner, 1, Clocks.ExactReal);
    internal Place At, Goal;
    internal uint Health, Most;
    internal int Blow;
    /// <summary>When he has got up, walks on, and looks around next; how fast he goes.</summary>
    internal double Rolls, Walks, Looks;
    internal ushort Pace = SimulatedFighters.Run;
    internal readonly Dictionary<int, double> Rests = [];
    internal int Blows;
    /// <summary>Everybody can see what he is about to do, and where.</summary>
    internal (SkillConfig Skill, Place At, double Lands)? Coming;
    /// <summary>Whoever fights for him.</summary>
    internal uint Helper;

    internal bool Alive => Health > 0;
    internal GameObjType Type => Kind > 0 ? GameObjType.gotNPC : GameObjType.gotPlayer;
    internal float Share => Most == 0 ? 0 : (float)Health / Most;
}
