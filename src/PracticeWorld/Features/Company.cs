namespace PracticeWorld.Features;

/// <summary>Heroes on the same map see each other come, walk and go.</summary>
sealed class Company : Feature
{
    const ushort Run = 100;

    IEnumerable<Hero> Others(Hero hero) => World.HeroesOn(Place.Of(hero)).Where(one => one != hero);

    public override void Arrives(Hero hero)
    {
        foreach (var other in Others(hero))
        {
            Show(other, hero);
            Show(hero, other);
        }
    }

    static void Show(Hero to, Hero who) => to.Send(Appears(who.ID, who.Name, who.Job, who.Level, Life.Power(who.Level), Run, Place.Of(who), Packs.WornBy(who)));

    /// <summary>He has put something on or off: those around him see him anew.</summary>
    internal void Dressed(Hero hero)
    {
        Leaves(hero);
        foreach (var other in Others(hero)) Show(other, hero);
    }

    internal static H0434_tagAreaPlayerAppearEx Appears(uint id, string name, byte job, ushort level, uint power, ushort speed, Place at, IEnumerable<uint> worn) => new()
    {
        PlayerID = id, PlayerName = name, Job = job, LV = level, HP = power * 2, MaxHP = power * 2, IsAlive = 1, IsVisible = 1, Speed = speed, PosX = at.CellX, PosY = at.CellY,
        EquipInfo = [.. worn.Select(static item => new H0434_tagAreaPlayerAppearEx.tagEquipInfo { ItemID = item })],
    };

    internal static H0501_tagObjMove Walks(uint id, ushort speed, Place from, Place to) => new()
    {
        ObjID = id, ObjType = (byte)GameObjType.gotPlayer, Speed = speed, StartPosX = from.CellX, StartPosY = from.CellY, DestPosX = to.CellX, DestPosY = to.CellY,
    };

    public void Moved(Hero hero, Place from) { foreach (var other in Others(hero)) other.Send(Walks(hero.ID, Run, from, Place.Of(hero))); }

    /// <summary>The line is gone, or he travels to another map.</summary>
    public override void Leaves(Hero hero) { foreach (var other in Others(hero)) other.Send(new H0405_tagPlayerDisappear { Players = [hero.ID] }); }
}
