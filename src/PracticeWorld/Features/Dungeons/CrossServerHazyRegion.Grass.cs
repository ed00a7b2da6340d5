namespace PracticeWorld.Features;

// Meadows on the cross-server that all players share. Simulated players gather too, but never the last plant of a kind.
sealed partial class CrossServerHazyRegion
{
    const int OnlyOne = 15274, LostMinutes = 9601;
    const double NeighboursPick = 9;

    sealed class Plant(int kind, int map, int x, int y)
    {
        internal readonly int Kind = kind;
        internal readonly Place At = CrossServerHazyRegion.At(map, x, y);
        /// <summary>When the plant has grown again; 0 while it can be gathered.</summary>
        internal double Back;
    }

    static Plant[] Planted(int map, params (int Kind, (int X, int Y)[] Places)[] all) =>
        [.. all.SelectMany(one => one.Places.Select(place => new Plant(one.Kind, map, place.X, place.Y)))];

    readonly Dictionary<int, Plant[]> meadows = new()
    {
        [MapIds.MoonMeadowCrossServer] = Planted(MapIds.MoonMeadowCrossServer, (15271, [(100, 96), (140, 96), (88, 116)]),
            (15272, [(152, 116), (120, 120), (104, 132)]),
            (15273, [(136, 132), (120, 92)]), (OnlyOne, [(120, 108)])),
        [MapIds.LastMeadowCrossServer] = Planted(MapIds.LastMeadowCrossServer, (15281, [(196, 92), (190, 100)]), (15282, [(184, 108), (168, 124)]),
            (15283, [(152, 140)])),
    };

    /// <summary>Seconds until a gathered plant has grown again.</summary>
    static double GrowsIn(int map) => map == MapIds.MoonMeadowCrossServer ? 12 : 60;
    /// <summary>Damage for gathering a plant with thorns, in percent of the hero's maximum health.</summary>
    static uint ThornOf(int kind) => kind switch { 15282 => 10, 15283 => 25, _ => 0 };

    double neighbours;

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) => IsIn(hero, out var stay) && !stay.Over
        && meadows.TryGetValue(stay.Map, out var plants)
        ? plants.Where(static plant => plant.Back == 0).Select(static plant => (plant.Kind, plant.At)) : [];

    void MeetMeadow(Hero hero, Visit stay)
    {
        hero.SendMission(new() { ["lineID"] = 0, ["step"] = 1 });
        TellPicked(hero, stay);
        TellStanding(stay.Map);
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (deed != HeroActivity.Gathered || !IsIn(hero, out var stay) || stay.Over || !meadows.TryGetValue(stay.Map, out var plants)) return;
        if (plants.Where(plant => plant.Back == 0 && plant.Kind == what).MinBy(plant => plant.At.DistanceTo(Place.Of(hero))) is not { } found) return;
        Take(stay.Map, found);
        stay.Picked[what] = stay.Picked.GetValueOrDefault(what) + 1;
        stay.Basket.AddRange(World.Get<CustomScenes>().Give(hero, stay.Map, 0, what));
        TellPicked(hero, stay);
        Prick(hero, what);
        int most = CustomScenes.MostOf(stay.Map, 0), picked = stay.Picked.Values.Sum();
        if (picked < (most > 0 ? most : plants.Length)) return;
        if (most > 0) Thank(hero, plants);
        End(hero, stay, won: true);
    }

    void Take(int map, Plant plant)
    {
        plant.Back = plant.Kind == OnlyOne ? double.PositiveInfinity : Clocks.ExactReal + GrowsIn(map);
        foreach (var one in In(map).ToArray()) World.Get<Gatherings>().UpdateFor(one);
        TellStanding(map);
    }

    void Prick(Hero hero, int kind)
    {
        if (ThornOf(kind) is not (> 0 and var share)) return;
        Notices.Send(hero, "Mist_Thorn");
        World.Get<HeroHealth>().Damage(hero, (uint)(World.Get<HeroHealth>().AttributesOf(hero)[HeroAttributes.Health] * (long)share / 100));
    }

    /// <summary>Gives an extra item if at least one plant of every kind is left.</summary>
    void Thank(Hero hero, Plant[] plants)
    {
        if (plants.GroupBy(static plant => plant.Kind).Any(static some => some.All(static plant => plant.Back > 0))) return;
        Notices.Send(hero, "Mist_Common");
        World.Get<Mail>().GiveOrMail(hero, LostMinutes);
    }

    void Grow(double now)
    {
        foreach (var (map, plants) in meadows)
        {
            bool empty = !In(map).Any();
            var grown = plants.Where(plant => plant.Back > 0 && (empty || now >= plant.Back)).ToArray();
            foreach (var plant in grown) plant.Back = 0;
            if (grown.Length > 0) foreach (var one in In(map).ToArray()) World.Get<Gatherings>().UpdateFor(one);
            if (grown.Length > 0) TellStanding(map);
        }
        if (now < neighbours) return;
        neighbours = now + NeighboursPick;
        foreach (var (map, plants) in meadows) if (In(map).Any()) PickForThemselves(map, plants, now);
    }

    /// <summary>A simulated player walks to a plant and gathers it, if it is still there when he arrives.</summary>
    void PickForThemselves(int map, Plant[] plants, double now)
    {
        var free = plants.GroupBy(static plant => plant.Kind)
            .Where(static some => some.Key != OnlyOne && some.Count(static plant => plant.Back == 0) > 1)
            .SelectMany(static some => some.Where(static plant => plant.Back == 0)).ToArray();
        if (free.Length == 0) return;
        var (people, plant) = (PeopleOf(map), free[Chance.Int(0, free.Length)]);
        var one = people.All.MinBy(who => who.At.DistanceTo(plant.At))!;
        people.Go(one, plant.At, CrossServerNpcs.Walk, now + NeighboursPick);
        double way = one.At.DistanceTo(plant.At) * CrossServerNpcs.Walk / 1000;
        bool IsLast() => plants.Count(other => other.Kind == plant.Kind && other.Back == 0) == 1;
        World.RunAfter(way + 1, () => { if (plant.Back == 0 && !IsLast()) Take(map, plant); });
    }

    void TellStanding(int map)
    {
        var told = new HA714_tagMCNPCCntList
        {
            MapID = (uint)map,
            NPCInfoList = [.. meadows[map].GroupBy(static plant => plant.Kind).Select(static some =>
                new HA714_tagMCNPCCntList.tagMCNPCCntInfo { NPCID = (uint)some.Key, Cnt = (uint)some.Count(static plant => plant.Back == 0) })],
        };
        foreach (var hero in In(map)) hero.Send(told);
    }

    void TellPicked(Hero hero, Visit stay) => hero.Send(new HA326_tagMCNPCIDCollectionCntInfo
    {
        NPCCollCntList = [.. meadows[stay.Map].Select(static plant => plant.Kind).Distinct().Select(kind =>
            new HA326_tagMCNPCIDCollectionCntInfo.tagNPCCollCnt { NPCID = (uint)kind, CollectionCnt = (byte)stay.Picked.GetValueOrDefault(kind) })],
    });
}
