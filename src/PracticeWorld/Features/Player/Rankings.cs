namespace PracticeWorld.Features;

/// <summary>A player in a ranking, and the value by which he is ranked.</summary>
readonly record struct RankingEntry(PersonInfo Person, long Value);

/// <summary>Rankings of all real and simulated players of this server.</summary>
sealed class Rankings : Feature
{
    const int MaxRows = 100, LastDigit = 10;

    /// <summary>The player's value in this ranking, or null if he isn't part of it.</summary>
    long? GetValue(RankType type, PersonInfo person) => type switch
    {
        RankType.FightPower => World.Get<PlayerDirectory>().GetPower(person),
        RankType.Job1FightPower => person.Job == 1 ? World.Get<PlayerDirectory>().GetPower(person) : null,
        RankType.Job2FightPower => person.Job == 2 ? World.Get<PlayerDirectory>().GetPower(person) : null,
        RankType.Level => person.Level,
        RankType.Realm => person.Realm,
        RankType.Pet => GetHeroValue(person, World.Get<PlayerProfiles>().GetPetPower),
        RankType.Mount => GetHeroValue(person, World.Get<PlayerProfiles>().GetMountPower),
        RankType.RuneTower => GetHeroValue(person, static hero => (uint)RuneTower.GetHighestFloor(hero)),
        RankType.SkyTower => GetHeroValue(person, static hero => (uint)SkyTower.GetHighestFloor(hero)),
        RankType.Assist => GetHeroValue(person, BossAssist.GetTotalPoints),
        _ => null,
    };

    /// <summary>Null for simulated players, and for heroes with a value of 0.</summary>
    static long? GetHeroValue(PersonInfo person, Func<Hero, uint> getValue) =>
        person.Hero is { } hero && getValue(hero) is > 0 and var value ? value : null;

    internal IEnumerable<RankingEntry> SortEntries(IEnumerable<RankingEntry> all) =>
        all.OrderByDescending(static one => one.Value).ThenByDescending(one => World.Get<PlayerDirectory>().GetPower(one.Person))
        .ThenBy(static one => one.Person.ID).Take(MaxRows);

    void Answer(Hero hero, C1001_tagCWatchBillboard request)
    {
        var type = (RankType)request.Type;
        var rows = SortEntries(World.GetAll<Feature>().Select(feature => feature.GetRanking(hero, type))
            .FirstOrDefault(static found => found is not null)
            ?? World.Get<PlayerDirectory>().GetAll(hero).Select(person => (Who: person, Worth: GetValue(type, person)))
                .Where(static one => one.Worth is not null)
                .Select(static one => new RankingEntry(one.Who, one.Worth!.Value)));
        hero.Send(new H1001_tagBillboard
        {
            Type = request.Type,
            Billboard = [.. rows.Select(static one => new H1001_tagBillboard.tagBillboardList
            {
                ID = one.Person.ID, Name1 = one.Person.Name, Type2 = (byte)(one.Person.Job % LastDigit), Value1 = (uint)one.Person.Realm,
                CmpValue = (uint)one.Value,
            })],
        });
    }
}
