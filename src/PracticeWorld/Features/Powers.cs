namespace PracticeWorld.Features;

/// <summary>What each way of growing has brought a hero: gear, mounts, treasures and the others, by the numbers of the page that tells of them.</summary>
sealed class Powers : Feature
{
    const int ForMounts = 22, ForPets = 28;

    Dictionary<byte, Action<Hero, Strength>> Ways => ways ??= new()
    {
        [1] = Of<Gear>() + Of<Sets>(), [2] = Of<Strengthening>() + Of<Stars>() + Of<Training>(), [3] = Of<Gems>(), [4] = Of<Rides>(),
        [5] = static (hero, sum) => sum.Add(Strength.Attack, Pets.Bite(hero)), [6] = Of<Realms>(), [7] = Of<Roots>(), [9] = Of<Treasures>(),
        [10] = Of<Wings>(), [12] = Of<OldTools>(), [14] = Of<Wardrobe>(),
        [18] = static (hero, sum) => Treats.Add(hero, sum, ForPets), [19] = static (hero, sum) => Treats.Add(hero, sum, ForMounts),
    };
    Dictionary<byte, Action<Hero, Strength>>? ways;

    Action<Hero, Strength> Of<T>() where T : Feature => World.Get<T>().Strengthen;

    internal void Tell(Hero hero, uint all) => hero.Send(new HA3A1_tagMCModuleFightPowerInfo
    {
        TotalFightPower = all, MFPList = [.. Ways.Select(way => new HA3A1_tagMCModuleFightPowerInfo.tagMCModuleFightPower { MfpType = way.Key, FightPower = PowerOf(hero, way.Value) })],
    });

    static uint PowerOf(Hero hero, Action<Hero, Strength> way)
    {
        var sum = new Strength();
        way(hero, sum);
        return sum.Power;
    }
}
