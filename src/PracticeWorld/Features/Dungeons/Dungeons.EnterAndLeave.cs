namespace PracticeWorld.Features;

// Halls in which several heroes meet. Whoever keeps one says when it opens and when it is over; the way there and back is that of all dungeons.
sealed partial class Dungeons
{
    internal static void Remember(Hero hero)
    {
        var back = hero.Saved<ReturnPosition>();
        (back.Map, back.X, back.Y) = (hero.MapID, hero.X, hero.Y);
    }

    /// <summary>Whoever goes from hall to hall still comes home to where he was before the first.</summary>
    internal void Enter(Hero hero, Place door, int line = 0)
    {
        if (runs.ContainsKey(hero.ID)) return;
        if (hero.InstanceId == SafeHall) Remember(hero);
        hero.Saved<ReturnPosition>().Line = line;
        World.Get<Login>().Travel(hero, door, line);
    }

    internal static int LineOf(Hero hero) => hero.InstanceId == SafeHall ? 0 : hero.Saved<ReturnPosition>().Line;

    internal void GoBack(Hero hero)
    {
        if (World.Get<HeroHealth>().IsDead(hero)) World.Get<HeroHealth>().Revive(hero);
        World.Get<Login>().Travel(hero, ReturnPlaceOf(hero));
    }

    internal static Place ReturnPlaceOf(Hero hero) => hero.Saved<ReturnPosition>() is var back ? new(back.Map, back.X, back.Y) : default;

    /// <summary>The line is gone: he is where he came from when he comes again, and alive, as after every other way home.</summary>
    internal static void ReturnOffline(Hero hero)
    {
        var back = hero.Saved<ReturnPosition>();
        (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (back.Map, back.X, back.Y, SafeHall);
        HeroHealth.ReviveOffline(hero);
    }
}
