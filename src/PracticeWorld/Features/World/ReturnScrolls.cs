namespace PracticeWorld.Features;

/// <summary>Items that take a hero to the last bell that he has heard.</summary>
sealed class ReturnScrolls : Feature
{
    const int ReturnEffect = 3104;

    /// <summary>The hero's position when he last heard a bell.</summary>
    sealed class LastBell { public ushort Map, X, Y; }

    internal static void SaveBell(Hero hero)
    {
        var last = hero.Saved<LastBell>();
        (last.Map, last.X, last.Y) = (hero.MapID, hero.X, hero.Y);
    }

    /// <summary>Heroes who have heard no bell yet return to the village.</summary>
    static Place GetDestination(Hero hero) =>
        hero.Saved<LastBell>() is { Map: > 0 } last ? new(last.Map, last.X, last.Y) : Place.SpawnPoint(MapIds.Village);

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Effect1 != ReturnEffect || World.Get<HeroHealth>().IsDead(hero)) return false;
        if (hero.InstanceId != 0 || ServerTables<MapConfig>.Get(hero.MapID) is not { MapFBType: 0 }) { Notices.Send(hero, "DungeonNoGO"); return false; }
        count = 1;
        // Travels after this call, because the caller still has to take the item from the bag.
        World.RunAfter(0, () => World.Get<Login>().Travel(hero, GetDestination(hero)));
        return true;
    }
}
