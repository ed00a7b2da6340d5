namespace PracticeWorld.Features;

// Plants and ore that every hero can gather.
sealed partial class Gatherings
{
    const int MoonHerb = 83001, IronVein = 83002, Herb = 3020, Ore = 3021;
    const double RegrowSeconds = 45;

    /// <summary>Objects that take longer to gather, with their seconds.</summary>
    static readonly Dictionary<int, double> longActions = new() { [15236] = 3 };

    internal static readonly Dictionary<int, int> itemByNpc =
        new() { [MoonHerb] = Herb, [IronVein] = Ore, [8031] = 8201, [8032] = 8202, [8033] = 8203, [8034] = 8204, [8035] = 8205, [8036] = 8206 };
    /// <summary>Alchemy herbs by map. They grow beside the moon herbs.</summary>
    static readonly Dictionary<ushort, int> herbs = new()
    {
        [MapIds.BambooPass] = 8031, [MapIds.LanternMarsh] = 8032, [MapIds.RedTerraces] = 8033, [MapIds.SaltRoad] = 8034, [MapIds.WhiteEar] = 8035,
    };
    const int HerbOffset = 2;

    /// <summary>Positions by map and kind, in server cells.</summary>
    static readonly (ushort Map, int Kind, (int X, int Y)[] At)[] commonPoints =
    [
        (MapIds.Village, MoonHerb, [(154, 106), (166, 162), (150, 186), (180, 190)]), (MapIds.Village, IronVein, [(146, 98), (150, 172), (166, 188)]),
        (MapIds.BambooPass, MoonHerb, [(150, 88), (120, 130), (108, 176), (216, 104)]),
            (MapIds.BambooPass, IronVein, [(182, 148), (98, 152), (226, 106)]),
        (MapIds.LanternMarsh, MoonHerb, [(152, 160), (186, 114), (210, 196), (122, 192)]),
            (MapIds.LanternMarsh, IronVein, [(172, 100), (214, 186), (184, 264)]),
        (MapIds.RedTerraces, MoonHerb, [(136, 98), (216, 172), (230, 198), (246, 146)]),
            (MapIds.RedTerraces, IronVein, [(222, 160), (182, 184), (234, 130)]),
        (MapIds.SaltRoad, MoonHerb, [(244, 108), (184, 152), (288, 176)]), (MapIds.SaltRoad, IronVein, [(270, 96), (196, 206), (252, 246)]),
        (MapIds.WhiteEar, MoonHerb, [(250, 226), (212, 182)]), (MapIds.WhiteEar, IronVein, [(266, 214), (200, 172)]),
    ];

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) =>
        commonPoints.Where(one => one.Map == hero.MapID && hero.InstanceId == 0)
        .SelectMany(static one => one.At.SelectMany(position =>
            ((int, Place)[])[(one.Kind, new(one.Map, position.X, position.Y)), .. one.Kind == MoonHerb && herbs.TryGetValue(one.Map, out int herb)
            ? ((int, Place)[])[(herb, new(one.Map, position.X + HerbOffset, position.Y))] : []]));

    void GiveItem(Hero hero, GatherPoint point) { if (itemByNpc.TryGetValue(point.Npc, out int item)) World.Get<Mail>().GiveOrMail(hero, item); }
}
