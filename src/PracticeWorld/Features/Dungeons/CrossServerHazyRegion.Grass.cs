namespace PracticeWorld.Features;

// Meadows on the cross-server that all players share. Simulated players gather too, but never the last plant of a kind.
sealed partial class CrossServerHazyRegion
{
    const int UniquePlant = 15274, SharingGift = 9601;
    const double NpcGatherSeconds = 9;

    sealed class Plant(int kind, int map, int x, int y)
    {
        internal readonly int Kind = kind;
        internal readonly Place Position = CrossServerHazyRegion.PlaceAt(map, x, y);
        /// <summary>When the plant has grown again; 0 while it can be gathered.</summary>
        internal double RegrowsAt;
    }

    static Plant[] CreatePlants(int map, params (int Kind, (int X, int Y)[] Places)[] all) =>
        [.. all.SelectMany(one => one.Places.Select(place => new Plant(one.Kind, map, place.X, place.Y)))];

    readonly Dictionary<int, Plant[]> meadows = new()
    {
        [MapIds.HazyHerbField1] = CreatePlants(MapIds.HazyHerbField1, (15271, [(100, 96), (140, 96), (88, 116)]),
            (15272, [(152, 116), (120, 120), (104, 132)]),
            (15273, [(136, 132), (120, 92)]), (UniquePlant, [(120, 108)])),
        [MapIds.HazyHerbField2] = CreatePlants(MapIds.HazyHerbField2, (15281, [(196, 92), (190, 100)]), (15282, [(184, 108), (168, 124)]),
            (15283, [(152, 140)])),
    };

    /// <summary>Seconds until a gathered plant has grown again.</summary>
    static double GetRegrowSeconds(int map) => map == MapIds.HazyHerbField1 ? 12 : 60;
    /// <summary>Damage for gathering a plant with thorns, in percent of the hero's maximum health.</summary>
    static uint GetThornDamage(int kind) => kind switch { 15282 => 10, 15283 => 25, _ => 0 };

    double nextNpcGathering;

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) => IsVisiting(hero, out var visit) && !visit.Over
        && meadows.TryGetValue(visit.Map, out var plants)
        ? plants.Where(static plant => plant.RegrowsAt == 0).Select(static plant => (plant.Kind, plant.Position)) : [];

    void ShowMeadow(Hero hero, Visit visit)
    {
        hero.SendMission(new() { ["lineID"] = 0, ["step"] = 1 });
        SendGatheredCounts(hero, visit);
        SendPlantCounts(visit.Map);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity != HeroActivity.Gathered || !IsVisiting(hero, out var visit) || visit.Over || !meadows.TryGetValue(visit.Map, out var plants))
            return;
        if (plants.Where(plant => plant.RegrowsAt == 0 && plant.Kind == targetId)
            .MinBy(plant => plant.Position.DistanceTo(Place.Of(hero))) is not { } found)
            return;
        RemovePlant(visit.Map, found);
        visit.Gathered[targetId] = visit.Gathered.GetValueOrDefault(targetId) + 1;
        HazyRegion.BeginMeadow(hero, visit.Incident);
        visit.ReceivedItems.AddRange(World.Get<CustomScenes>().GivePlantItem(hero, visit.Map, 0, targetId));
        SendGatheredCounts(hero, visit);
        ApplyThornDamage(hero, targetId);
        int maxPlants = CustomScenes.GetMaxPlants(visit.Map, 0), pickedCount = visit.Gathered.Values.Sum();
        if (pickedCount < (maxPlants > 0 ? maxPlants : plants.Length)) return;
        if (maxPlants > 0) RewardSharing(hero, plants);
        End(hero, visit, won: true);
    }

    void RemovePlant(int map, Plant plant)
    {
        plant.RegrowsAt = plant.Kind == UniquePlant ? double.PositiveInfinity : Clocks.ExactReal + GetRegrowSeconds(map);
        foreach (var hero in GetHeroesOn(map).ToArray()) World.Get<Gatherings>().UpdateFor(hero);
        SendPlantCounts(map);
    }

    void ApplyThornDamage(Hero hero, int kind)
    {
        if (GetThornDamage(kind) is not (> 0 and var share)) return;
        Notices.Send(hero, "Mist_Thorn");
        World.Get<HeroHealth>().Damage(hero, (uint)(World.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Health] * (long)share / 100));
    }

    /// <summary>Gives an extra item if at least one plant of every kind is left.</summary>
    void RewardSharing(Hero hero, Plant[] plants)
    {
        if (plants.GroupBy(static plant => plant.Kind).Any(static group => group.All(static plant => plant.RegrowsAt > 0))) return;
        Notices.Send(hero, "Mist_Common");
        World.Get<Mail>().GiveOrMail(hero, SharingGift);
    }

    void UpdateMeadows(double now)
    {
        foreach (var (map, plants) in meadows)
        {
            bool empty = !GetHeroesOn(map).Any();
            var grown = plants.Where(plant => plant.RegrowsAt > 0 && (empty || now >= plant.RegrowsAt)).ToArray();
            foreach (var plant in grown) plant.RegrowsAt = 0;
            if (grown.Length > 0) foreach (var hero in GetHeroesOn(map).ToArray()) World.Get<Gatherings>().UpdateFor(hero);
            if (grown.Length > 0) SendPlantCounts(map);
        }
        if (now < nextNpcGathering) return;
        nextNpcGathering = now + NpcGatherSeconds;
        foreach (var (map, plants) in meadows) if (GetHeroesOn(map).Any()) LetNpcGather(map, plants, now);
    }

    /// <summary>A simulated player walks to a plant and gathers it, if it is still there when he arrives.</summary>
    void LetNpcGather(int map, Plant[] plants, double now)
    {
        var available = plants.GroupBy(static plant => plant.Kind)
            .Where(static group => group.Key != UniquePlant && group.Count(static plant => plant.RegrowsAt == 0) > 1)
            .SelectMany(static group => group.Where(static plant => plant.RegrowsAt == 0)).ToArray();
        if (available.Length == 0) return;
        var (npcs, plant) = (GetNpcs(map), available[Chance.Int(0, available.Length)]);
        var npc = npcs.All.MinBy(candidate => candidate.Position.DistanceTo(plant.Position))!;
        npcs.MoveNpc(npc, plant.Position, CrossServerNpcs.WalkMillisecondsPerCell, now + NpcGatherSeconds);
        double walkSeconds = npc.Position.DistanceTo(plant.Position) * CrossServerNpcs.WalkMillisecondsPerCell / 1000;
        bool IsLast() => plants.Count(other => other.Kind == plant.Kind && other.RegrowsAt == 0) == 1;
        World.RunAfter(walkSeconds + 1, () => { if (plant.RegrowsAt == 0 && !IsLast()) RemovePlant(map, plant); });
    }

    void SendPlantCounts(int map)
    {
        var record = new HA714_tagMCNPCCntList
        {
            MapID = (uint)map,
            NPCInfoList = [.. meadows[map].GroupBy(static plant => plant.Kind).Select(static group =>
                new HA714_tagMCNPCCntList.tagMCNPCCntInfo { NPCID = (uint)group.Key,
                Cnt = (uint)group.Count(static plant => plant.RegrowsAt == 0) })],
        };
        foreach (var hero in GetHeroesOn(map)) hero.Send(record);
    }

    void SendGatheredCounts(Hero hero, Visit visit) => hero.Send(new HA326_tagMCNPCIDCollectionCntInfo
    {
        NPCCollCntList = [.. meadows[visit.Map].Select(static plant => plant.Kind).Distinct().Select(kind =>
            new HA326_tagMCNPCIDCollectionCntInfo.tagNPCCollCnt { NPCID = (uint)kind,
            CollectionCnt = (byte)visit.Gathered.GetValueOrDefault(kind) })],
    });
}
