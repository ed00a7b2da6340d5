namespace PracticeWorld.Features;

// Halls in which several heroes meet. Whoever keeps one says when it opens and when it is over; the way there and back is that of all dungeons.
sealed partial class Dungeons
{
    internal static void Remember(Hero hero)
    {
        var back = hero.Keep<ReturnPosition>();
        (back.Map, back.X, back.Y) = (hero.MapID, hero.X, hero.Y);
    }

    /// <summary>Whoever goes from hall to hall still comes home to where he was before the first.</summary>
    internal void Visit(Hero hero, Place door, int line = 0)
    {
        if (runs.ContainsKey(hero.ID)) return;
        if (hero.Hall == SafeHall) Remember(hero);
        hero.Keep<ReturnPosition>().Line = line;
        World.Get<Login>().Travel(hero, door, line);
    }

    internal static int LineOf(Hero hero) => hero.Hall == SafeHall ? 0 : hero.Keep<ReturnPosition>().Line;

    internal void GoBack(Hero hero)
    {
        if (World.Get<HeroHealth>().IsDead(hero)) World.Get<HeroHealth>().Wake(hero);
        var back = hero.Keep<ReturnPosition>();
        World.Get<Login>().Travel(hero, new(back.Map, back.X, back.Y));
    }

    /// <summary>The line is gone: he is where he came from when he comes again, and alive, as after every other way home.</summary>
    internal static void WakeOutside(Hero hero)
    {
        var back = hero.Keep<ReturnPosition>();
        (hero.MapID, hero.X, hero.Y, hero.Hall) = (back.Map, back.X, back.Y, SafeHall);
        HeroHealth.WakeUnseen(hero);
    }
}
