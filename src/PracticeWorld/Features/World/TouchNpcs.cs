namespace PracticeWorld.Features;

/// <summary>Small lights in the marsh. A hero who touches one gets experience, and it disappears for him for a while.</summary>
sealed class TouchNpcs : Feature
{
    static readonly uint FirstObjectId = ObjectIds.TouchNpcs.First;
    const uint LightNpc = 71001;
    const double RespawnSeconds = 30;
    const float Reach = 8;
    /// <summary>A light gives 1/500 of the experience for the next level.</summary>
    const int ExpDivisor = 500;

    static readonly Place[] lights =
        [new(MapIds.LanternMarsh, 176, 104), new(MapIds.LanternMarsh, 170, 108), new(MapIds.LanternMarsh, 194, 94), new(MapIds.LanternMarsh, 206, 242)];

    /// <summary>When each touched light appears again, by hero.</summary>
    readonly Dictionary<(uint Hero, int Light), double> respawnTimes = [];

    public override void OnMapEntered(Hero hero)
    {
        for (int i = 0; i < lights.Length; i++) if (lights[i].Map == hero.MapID && !respawnTimes.ContainsKey((hero.ID, i))) Show(hero, i);
    }

    static void Show(Hero hero, int light) => hero.Send(new H0406_tagNPCAppear
    {
        ObjID = FirstObjectId + (uint)light, NPCID = LightNpc, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = lights[light].CellX,
            PosY = lights[light].CellY,
        Speed = 500,
    });

    void Answer(Hero hero, CA224_tagCMTouchNPC touch)
    {
        if (touch.ObjID - FirstObjectId is var number && number >= lights.Length) return;
        int light = (int)number;
        if (Place.Of(hero).DistanceTo(lights[light]) > Reach || !respawnTimes.TryAdd((hero.ID, light), Clocks.ExactReal + RespawnSeconds)) return;
        hero.Send(new H0407_tagNPCDisappear { NPCID = [touch.ObjID] });
        World.Get<Experience>().AddExp(hero, (uint)Math.Max(1, (ServerTables<PlayerLVConfig>.Get(hero.Level)?.EXP2 ?? 0) / ExpDivisor));
    }

    public override void OnUpdate(double seconds)
    {
        if (respawnTimes.Count == 0) return;
        foreach (var (heroId, light) in respawnTimes.Where(static one => Clocks.ExactReal >= one.Value).Select(static one => one.Key).ToArray())
        {
            respawnTimes.Remove((heroId, light));
            if (World.Heroes.FirstOrDefault(one => one.ID == heroId) is { } hero && hero.MapID == lights[light].Map) Show(hero, light);
        }
    }
}
