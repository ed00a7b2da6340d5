namespace PracticeWorld.Features;

/// <summary>Who has learned to ride has a mount, and rides where the map lets him.</summary>
sealed class Rides : Feature
{
    const int Riding = 8, MountPlace = 5, FirstMount = 3521;

    readonly HashSet<uint> riders = [];
    internal bool IsRiding(Hero hero) => riders.Contains(hero.ID);

    static int FromLevel => Rules<FuncOpenLVConfig>.Get(Riding)?.LimitLV ?? int.MaxValue;

    public override void Grown(Hero hero) => AtLogin(hero);

    public override void AtLogin(Hero hero)
    {
        var worn = Packs.Of(hero, PackType.Equip);
        if (hero.Level < FromLevel || worn.ContainsKey(MountPlace)) return;
        worn[MountPlace] = new() { Item = FirstMount };
        Packs.Tell(hero, PackType.Equip, MountPlace);
    }

    public override void Arrives(Hero hero) => riders.Remove(hero.ID);

    void Answer(Hero hero, C0309_tagCRideHorse wish)
    {
        bool up = wish.Ride == 1;
        if (up && (!Packs.Of(hero, PackType.Equip).ContainsKey(MountPlace) || Rules<MapConfig>.Get(hero.MapID) is not { CanRide: not 0 })) return;
        if (!up) riders.Remove(hero.ID); else if (riders.Add(hero.ID)) World.Did(hero, Deed.Rode);
        var told = new H0428_tagPlayerRideHorse { PlayerID = hero.ID, Ride = wish.Ride };
        foreach (var one in World.HeroesOn(Place.Of(hero))) one.Send(told);
    }
}
