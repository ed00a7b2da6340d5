using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// A team in one dungeon: its members share the way and the fight, and each has his own reward.
sealed partial class Dungeons
{
    internal const string EnoughToday = "Dungeon_EnoughToday";

    static void Send(Run run, GameNetPackBasic record) { foreach (var hero in run.Company) hero.Send(record); }

    /// <summary>A key of the notices; none when he may go in and can pay for it.</summary>
    internal string? WhyNot(Hero hero, DungeonPlan plan) =>
        Row(plan.Map, plan.Line) is not { } row || runs.ContainsKey(hero.ID) || World.Get<Life>().IsDead(hero) || hero.Hall != SafeHall || !hero.InWorld
        ? "Team_Busy" : WhyClosed(hero, plan, row) is { } reason ? reason
            : plan.TakesVisit && !CanPay(hero, row) ? EnoughToday : null;

    /// <summary>All have been asked, and may.</summary>
    internal void EnterTogether(Hero[] heroes, DungeonPlan plan)
    {
        if (heroes is not [var captain, ..] || Row(plan.Map, plan.Line) is not { } row) return;
        foreach (var hero in heroes)
        {
            if (plan.TakesVisit) Pay(hero, row);
            var back = hero.Keep<WayBack>();
            (back.Map, back.X, back.Y, back.Line) = (hero.MapID, hero.X, hero.Y, plan.Line);
        }
        Begin(captain, plan, row);
        var run = runs[captain.ID];
        foreach (var mate in heroes[1..])
        {
            run.Company.Add(mate);
            runs[mate.ID] = run;
            World.Get<Login>().Travel(mate, Place.Of(captain), plan.Line);
        }
    }

    /// <summary>He goes, or his line has gone; the others fight on, and the next of them is asked what the captain was.</summary>
    void Part(Run run, Hero hero)
    {
        runs.Remove(hero.ID);
        if (run.Company.Count > 1) run.Company.Remove(hero); else World.Get<Beasts>().Clear(run.Hall);
    }
}
