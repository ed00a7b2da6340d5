namespace PracticeWorld.Features;

// People of other rivers. They stroll about the shores, and whoever sees somebody fight a great beast comes running.
sealed partial class TwoRivers
{
    const ushort Walk = 300, Run = 110;
    /// <summary>In cells: how far one runs to help, how near one must be to strike, and how far one strolls.</summary>
    const float Hears = 60, Arm = 5, Strolls = 10;
    const double StrikesEvery = 2;
    const float Share = 0.35f;

    sealed record Stranger(uint Id, string Name, byte Job, ushort Level, uint[] Worn, Place Home)
    {
        internal Place At = Home, Goal = Home;
        internal ushort Pace = Walk;
        internal double Thinks, Strikes;
    }

    readonly Stranger[] strangers =
    [
        new(9301, "Ines of the Brown River", 1, 118, [11921, 11922, 11923, 11924], At((160, 84))),
        new(9302, "Quiet Bo", 2, 126, [12921, 12922, 12924], At((70, 84))),
        new(9303, "Captain Both", 1, 134, [11921, 11922, 11924], At((118, 174))),
        new(9304, "Wen Who Rows", 2, 109, [12921, 12923, 12924], At((184, 88))),
    ];

    public override void Arrives(Hero hero)
    {
        if (!IsIn(hero)) return;
        foreach (var one in strangers) hero.Send(Company.Appears(one.Id, one.Name, one.Job, one.Level, Life.Power(one.Level), one.Pace, one.At, one.Worn));
    }

    void MoveStrangers(double seconds)
    {
        if (!World.HeroesOn(At(default)).Any()) return;
        foreach (var one in strangers) Live(one, (float)seconds, Clocks.ExactReal);
    }

    void Live(Stranger one, float seconds, double now)
    {
        one.At = one.At.Towards(one.Goal, 1000f / one.Pace * seconds);
        var beasts = World.Get<Beasts>();
        if (World.HeroesOn(one.At).FirstOrDefault(hero => beasts.GreatPrey(hero) is { } prey && prey.To(one.Home) <= Hears) is { } friend) Help(one, friend, beasts.GreatPrey(friend)!.Value, now);
        else if (now >= one.Thinks) Go(one, one.Home.Around(Strolls), Walk, now + Chance.Float(6, 14));
    }

    void Help(Stranger one, Hero friend, Place prey, double now)
    {
        if (one.At.To(prey) > Arm)
        {
            if (now >= one.Thinks || one.Pace == Walk) Go(one, one.At.Towards(prey, one.At.To(prey) - Arm * 0.7f), Run, now + 0.5);
        }
        else if (now >= one.Strikes)
        {
            one.Strikes = now + StrikesEvery;
            World.Get<Beasts>().Help(friend, one.Id, Share);
        }
    }

    void Go(Stranger one, Place goal, ushort pace, double until)
    {
        (one.Goal, one.Pace, one.Thinks) = (goal, pace, until);
        foreach (var hero in World.HeroesOn(one.At)) hero.Send(Company.Walks(one.Id, pace, one.At, goal));
    }
}
