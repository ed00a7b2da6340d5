using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Entering and leaving of rooms that several heroes share. Other features decide when a room is open.
sealed partial class Dungeons
{
    internal static void SaveReturnPosition(Hero hero)
    {
        var position = hero.Saved<ReturnPosition>();
        (position.Map, position.X, position.Y) = (hero.MapID, hero.X, hero.Y);
    }

    /// <summary>Notes the dungeon in which the hero is, and whether he has paid a visit for it.</summary>
    static void SaveVisit(Hero hero, DungeonPlan plan)
    {
        var position = hero.Saved<ReturnPosition>();
        (position.Line, position.VisitedMap) = (plan.Line, plan.CostsVisit ? plan.Map : 0);
    }

    /// <summary>If the game was killed while the hero was in a dungeon, this is a lost connection for him.</summary>
    void RefundVisitOfKilledGame(Hero hero)
    {
        var position = hero.Saved<ReturnPosition>();
        if (position.VisitedMap == 0 || runs.ContainsKey(hero.ID) || runsToRejoin.ContainsKey(hero.ID)) return;
        var plan = DungeonPlan.Find(position.VisitedMap, position.Line);
        position.VisitedMap = 0;
        if (plan is not null && !TryRefundForQuest(hero, plan) && plan.RefundsVisit) RefundLostVisit(hero, plan.Map, plan.Line);
    }

    /// <summary>Takes the hero into a shared room. If he goes from room to room, he still returns to where he was before the first one.</summary>
    internal void Enter(Hero hero, Place entryPoint, int line = 0)
    {
        if (runs.ContainsKey(hero.ID)) return;
        if (hero.InstanceId == NoInstance) SaveReturnPosition(hero);
        hero.Saved<ReturnPosition>().Line = line;
        World.Get<Login>().Travel(hero, entryPoint, line);
    }

    internal static int GetLine(Hero hero) => hero.InstanceId == NoInstance ? 0 : hero.Saved<ReturnPosition>().Line;

    internal void ReturnHero(Hero hero)
    {
        if (World.Get<HeroHealth>().IsDead(hero)) World.Get<HeroHealth>().Revive(hero);
        World.Get<Login>().Travel(hero, ReturnPlaceOf(hero));
    }

    internal static Place ReturnPlaceOf(Hero hero) =>
        hero.Saved<ReturnPosition>() is var position ? new(position.Map, position.X, position.Y) : default;

    /// <summary>Moves a disconnected hero back to where he was before the dungeon, and revives him.</summary>
    internal static void ReturnOffline(Hero hero)
    {
        var position = hero.Saved<ReturnPosition>();
        (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (position.Map, position.X, position.Y, NoInstance);
        HeroHealth.ReviveOffline(hero);
    }
}
