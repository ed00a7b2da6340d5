namespace PracticeWorld.Features;

/// <summary>A player in a ranking, and the value by which he is ranked.</summary>
readonly record struct RankingEntry(PersonInfo Who, long Value);

/// <summary>Rankings of all real and simulated players of this server.</summary>
sealed class Rankings : Feature
{
    const int MaxRows = 100, LastDigit = 10;

    /// <summary>The player's value in this ranking, or null if he isn't part of it.</summary>
    long? GetValue(RankType list, PersonInfo who) => list switch
    {
        RankType.FightPower => World.Get<PlayerDirectory>().GetPower(who),
        RankType.Job1FightPower => who.Job == 1 ? World.Get<PlayerDirectory>().GetPower(who) : null,
        RankType.Job2FightPower => who.Job == 2 ? World.Get<PlayerDirectory>().GetPower(who) : null,
        RankType.Level => who.Level,
        RankType.Realm => who.Realm,
        RankType.Pet => GetHeroValue(who, World.Get<PlayerProfiles>().GetPetPower),
        RankType.Mount => GetHeroValue(who, World.Get<PlayerProfiles>().GetMountPower),
        RankType.RuneTower => GetHeroValue(who, static hero => (uint)RuneTower.GetHighestFloor(hero)),
        RankType.Assist => GetHeroValue(who, BossAssist.GetTotalPoints),
        _ => null,
    };

    /// <summary>Null for simulated players, and for heroes with a value of 0.</summary>
    static long? GetHeroValue(PersonInfo who, Func<Hero, uint> worth) => who.Hero is { } hero && worth(hero) is > 0 and var has ? has : null;

    internal static IEnumerable<RankingEntry> SortEntries(IEnumerable<RankingEntry> all) =>
        all.OrderByDescending(static one => one.Value).ThenByDescending(static one => one.Who.Power).ThenBy(static one => one.Who.ID).Take(MaxRows);

    void Answer(Hero hero, C1001_tagCWatchBillboard request)
    {
        var list = (RankType)request.Type;
        var rows = SortEntries(World.GetAll<Feature>().Select(feature => feature.GetRanking(hero, list))
            .FirstOrDefault(static found => found is not null)
            ?? World.Get<PlayerDirectory>().GetAll(hero).Select(who => (Who: who, Worth: GetValue(list, who)))
                .Where(static one => one.Worth is not null)
                .Select(static one => new RankingEntry(one.Who, one.Worth!.Value)));
        hero.Send(new H1001_tagBillboard
        {
            Type = request.Type,
            Billboard = [.. rows.Select(static one => new H1001_tagBillboard.tagBillboardList
            {
                ID = one.Who.ID, Name1 = one.Who.Name, Type2 = (byte)(one.Who.Job % LastDigit), Value1 = (uint)one.Who.Realm,
                CmpValue = (uint)one.Value,
            })],
        });
    }
}
