using PracticeWorld;
using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.World;

/// <summary>What the tables place on a map must be reachable from the map's arrival point.</summary>
public class PlacesTests
{
    const string Map = "The map that is looked at", JumpPoint = "a jump point";

    public static TheoryData<int> Maps => [10010, 10020, 10030, 10040, 10050, 10060];

    [Theory]
    [MemberData(nameof(Maps))]
    public void Everything_on_a_map_can_be_reached(int map)
    {
        AppContext.SetData(Map, map);
        Fresh.Run(static () =>
        {
            int map = (int)AppContext.GetData(Map)!;
            foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
            var look = BuildScene(map);
            var born = MapConfig.Get(map)!.BornPoints[0];
            var start = new Vector3(born.X, 0, born.Y) / 2;
            var lost = Places(map).Where(place => !PathFinder.WalkAble(start, place.At, place.Near * place.Near))
                .Select(static place => $"{place.Name} at {place.At}");
            Assert.Empty(lost);
            Assert.Empty(from place in Standing(map, look.MapResources) where !WalkMap.IsFree(place.At) select $"{place.Name} at {place.At}");
        });
    }

    /// <summary>People, gates and the monsters of dungeons. They must stand on walkable ground, not inside a floor or on the bed of a lake.</summary>
    static IEnumerable<(string Name, Vector3 At)> Standing(int map, string scene) =>
        mapnpcConfig.GetValues().Where(row => row.MapID == map && NPCConfig.Get(row.NPCID) is { NPCType: (int)E_NpcType.Func })
            .Select(static row => (row.NPCName, GAStaticDefine.GetClientPostionFromHex(row.HexPosNPCRefreshAreaChaseArea)))
            .Select(static one => (one.NPCName, new Vector3(one.Item2.X, 0, one.Item2.Y)))
            .Concat(from gate in maptransportConfig.GetValues() where gate.OriginalMapID == map
                select ($"gate {gate.TransportID}", new Vector3(gate.OriginalPosX, 0, gate.OriginalPosY) / 2))
            .Concat(from plan in PracticeWorld.Dungeons.DungeonPlan.All where MapResourcesConfig.GetConfig(plan.Map, plan.Line)?.MapResources == scene
                from wave in plan.Waves select ($"monsters of {plan.Map}", new Vector3(wave.X, 0, wave.Y) / 2));

    /// <summary>Otherwise the hero's icon would leave the picture of the map.</summary>
    [Theory]
    [InlineData(MapIds.Duel)]
    [InlineData(MapIds.AllianceBoss)]
    [InlineData(MapIds.RuneTower)]
    [InlineData(MapIds.GuildFeast)]
    [InlineData(MapIds.PersonalBoss)]
    public void A_small_map_shows_all_ground_that_a_hero_can_reach(int map)
    {
        AppContext.SetData(Map, map);
        Fresh.Run(static () =>
        {
            int map = (int)AppContext.GetData(Map)!;
            foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
            var look = BuildScene(map);
            var born = MapConfig.Get(map)!.BornPoints[0];
            var ground = FindReachableGround(new((int)born.X, (int)born.Y));
            var shown = look.ShownGround;
            Assert.True(shown.Contains(ground.Min) && shown.Contains(ground.Max), $"{shown} has no room for {ground}");
        });
    }

    /// <summary>The part of the map that is connected with a server cell.</summary>
    static Extent FindReachableGround(Int2 start)
    {
        var (reached, open) = (new HashSet<Int2> { start }, new Queue<Int2>([start]));
        while (open.TryDequeue(out var at))
            foreach (var next in (Int2[])[new(at.x + 1, at.y), new(at.x - 1, at.y), new(at.x, at.y + 1), new(at.x, at.y - 1)])
                if (WalkMap.IsFree(new Vector3(next.x + .5f, 0, next.y + .5f) / 2) && reached.Add(next)) open.Enqueue(next);
        float x = reached.Min(static cell => cell.x) / 2f, z = reached.Min(static cell => cell.y) / 2f;
        return new(x, z, reached.Max(static cell => cell.x + 1) / 2f - x, reached.Max(static cell => cell.y + 1) / 2f - z);
    }

    static MapResourcesConfig BuildScene(int map)
    {
        var look = MapResourcesConfig.GetConfig(map, 0)!;
        SceneAsset.Parse(look.MapResources, File.ReadAllText(Path.Combine(StoreRoots.Assets, "scenes", look.MapResources + ".xml"))).Build();
        return look;
    }

    /// <summary>Jump points lie on many ways that lead elsewhere. They must not carry a hero away who only passes.</summary>
    [Fact]
    public void Jump_points_let_heroes_pass() => Fresh.Run(static () =>
    {
        const int map = MapIds.LanternMarsh, neighbourhood = 6;
        var hero = TestClient.Begin();
        BuildScene(map);
        var jumpPath = Brindle.MapData.LoadFormFile(map)!.transfers.Single();
        // Neighbouring places have the same ways.
        Vector3[] places = [.. Places(map).Where(static place => place.Name != JumpPoint).Select(static place => place.At)
            .DistinctBy(static at => ((int)at.X / neighbourhood, (int)at.Z / neighbourhood))];
        int crossings = 0;
        foreach (var (from, to) in places.SelectMany(_ => places, static (from, to) => (from, to)))
        {
            hero.Pos = from;
            hero.MoveToPosition(to, 0, true);
            var group = new TransferGroup(jumpPath);
            foreach (var at in GetSteps(hero.GetCorners()))
            {
                hero.Pos = at;
                group.Update();
                Assert.False(GA_Hero.s_Flying, $"The way from {from} to {to} ends at {at}");
                if (jumpPath.transferPoints.Any(point => MathUtility.DistanceSqrtXZ(point.position, at) < 1)) crossings++;
            }
        }
        Assert.NotEqual(0, crossings);
    });

    /// <summary>Positions half a unit apart.</summary>
    static IEnumerable<Vector3> GetSteps(IReadOnlyList<Vector3> corners)
    {
        for (int i = 1; i < corners.Count; i++)
        {
            int count = (int)(Vector3.Distance(corners[i - 1], corners[i]) * 2) + 1;
            for (int step = 0; step <= count; step++) yield return Vector3.Lerp(corners[i - 1], corners[i], (float)step / count);
        }
    }

    /// <summary>New players run to the edge of the platform first, so its ground must have no holes.</summary>
    [Fact]
    public void The_ground_of_the_prologue_has_no_holes() => Fresh.Run(static () =>
    {
        SceneAsset.Parse("clouds", AssetFolder.ReadXml("scenes/Map000_Xsdt.xml").ToString()).Build();
        for (float x = 175; x < 197; x += .25f)
            for (float z = 15; z < 37; z += .25f)
                if (WalkMap.FindNearest(new(x, 0, z), .3f, out var place)) Assert.True(GActor.SnapToGround(place).Y > 60, $"a hole at {place}");
    });

    /// <summary>A player enters a map only when its files are downloaded, so they must include the models of all its NPCs.</summary>
    [Fact]
    public void The_files_of_a_map_include_the_models_of_its_NPCs() => Fresh.Run(static () =>
    {
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        var homes = mapnpcConfig.GetValues().Select(static row => (row.NPCID, row.MapID))
            .Concat(MonsterRefreshPointConfig.GetValues().Select(static row => (row.NPCID, MapID: row.MapId)));
        const AssetVersion.AssetCategory mob = AssetVersion.AssetCategory.Mob;
        Assert.Empty(from home in homes let pack = $"prefab_race_{NPCConfig.Get(home.NPCID)!.MODE}"
            where PriorBundleConfig.GetAssetPrior(mob, pack) >= 2
                && PriorBundleConfig.GetAssetBelongToMap(mob, pack) != home.MapID select $"{pack} on {home.MapID}");
    });

    /// <summary>Bosses and much stronger monsters cost a hero more time than he gains.</summary>
    [Fact]
    public void Hunt_leads_to_common_monsters_of_the_level_of_the_hero() => Fresh.Run(static () =>
    {
        const int levelsAbove = 3, levelsBelow = 15, lastLevel = 160;
        TestClient.Begin();
        GeneralDefine.Init();
        ModelCenter.Instance.Init();
        (TestClient.Data.extersion.DEF, TestClient.Data.baseData.realmLevel) = (1_000_000, 20);
        Assert.Empty(from level in Enumerable.Range(1, lastLevel)
            let prey = FindPrey(level) where prey.IsBoss > 0 || prey.NPCLV > level + levelsAbove || prey.NPCLV < level - levelsBelow
                || !PracticeWorld.Features.Monsters.LivesInGroup(prey.NPCID)
            select $"{level}: {prey.charName} ({prey.NPCLV})");

        static NPCConfig FindPrey(int level)
        {
            TestClient.Data.baseData.LV = (ushort)level;
            // Higher levels unlock more maps.
            MapModel.Instance.OnPlayerLoginOk();
            return NPCConfig.Get(MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint())!.NPCID)!;
        }
    });

    /// <summary>The recommended defence keeps a hero away from the next higher hunting ground until he is strong enough for it.</summary>
    [Fact]
    public void The_recommended_defence_of_a_hunting_ground_fits_the_attack_of_its_monsters() => Assert.Empty(
        from point in ServerTables<MapEventPointConfig>.All
        where point.IsShowInfo != 0 && PracticeWorld.Features.Monsters.LivesInGroup(point.NPCID)
        let monster = ServerTables<NPCConfig>.Get(point.NPCID)!
        let share = point.Defense * 2.0 / (monster.MinAtk + monster.MaxAtk)
        where share is < 0.25 or > 0.33 select $"{monster.charName}: {share:0.00}");

    [Fact]
    public void The_map_marks_all_bosses_who_live_there() => Assert.Empty(
        from boss in ServerTables<WorldBossConfig>.All.Select(static row => row.NPCID)
            .Concat(ServerTables<CrossServerBossConfig>.All.Select(static row => row.NPCID))
        join spawn in ServerTables<MonsterRefreshPointConfig>.All on boss equals spawn.NPCID
        where !ServerTables<MapEventPointConfig>.All.Any(point => (point.NPCID, point.DataMapID) == (boss, spawn.MapId) && point.ShowInMipMap != 0)
        select boss);

    [Fact]
    public void A_map_is_marked_as_new_only_for_the_hero_who_has_unlocked_it() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        GeneralDefine.Init();
        var maps = MapModel.Instance;
        Assert.Equal((0, MapIds.BambooPass, 0), (Login(1, 1), Login(1, 5), Login(2, 60)));

        int Login(uint hero, ushort level)
        {
            if (hero != TestClient.Data.PlayerId) maps.OnSwitchAccount();
            (TestClient.Data.baseData.PlayerID, TestClient.Data.baseData.LV) = (hero, level);
            maps.OnPlayerLoginOk();
            return maps.newUnlockMapTip;
        }
    });

    /// <summary>Otherwise a hero who gathers there would be taken to another map.</summary>
    [Fact]
    public void No_gathering_object_is_inside_a_map_gate() => Assert.Empty(
        from step in QuestCatalog.Quests.Values.SelectMany(static steps => steps) where step.Kind == "gather"
        from place in step.Places
        from gate in ServerTables<maptransportConfig>.All where gate.OriginalMapID == place.Map
        where place.DistanceTo(new(place.Map, gate.OriginalPosX, gate.OriginalPosY)) < gate.TransportDiameter + 1
        select $"{step.Quest} at {place}");

    /// <summary>A hero who hunts for a quest hits everything around him, and much stronger monsters would kill him again and again.</summary>
    [Fact]
    public void No_much_stronger_monster_is_near_a_quest_target()
    {
        const float nearInCells = 30;
        const int levelsAbove = 5;
        var homes = ServerTables<MonsterRefreshPointConfig>.All
            .Select(static row => (Npc: ServerTables<NPCConfig>.Get(row.NPCID)!, At: new Place((ushort)row.MapId, row.Position.X, row.Position.Y)))
            .Where(static home => home.Npc.NPCType == (int)E_NpcType.Fight).ToArray();
        var targets = QuestCatalog.Quests.Values.SelectMany(static steps => steps).Where(static step => step.Kind == "fell")
            .Select(static step => step.Npcs[0]).ToHashSet();
        Assert.True(targets.IsSubsetOf(homes.Select(static home => home.Npc.NPCID)));
        Assert.Empty(
            from prey in homes where targets.Contains(prey.Npc.NPCID)
            from other in homes where other.Npc.NPCLV > prey.Npc.NPCLV + levelsAbove
            let far = prey.At.DistanceTo(other.At) where far < nearInCells
            select $"{other.Npc.charName} ({other.Npc.NPCLV}) lives {far:0} cells from {prey.Npc.charName} ({prey.Npc.NPCLV})");
    }

    static IEnumerable<(string Name, Vector3 At, float Near)> Places(int map)
    {
        foreach (var step in QuestCatalog.Quests.Values.SelectMany(static steps => steps))
            if (step.Kind == "gather")
                foreach (var place in step.Places)
                    if (place.Map == map) yield return ($"something for {step.Quest}", new Vector3(place.X, 0, place.Y) / 2, 1);
        foreach (var gate in maptransportConfig.GetValues())
            if (gate.OriginalMapID == map)
                yield return ($"gate {gate.TransportID}", new Vector3(gate.OriginalPosX, 0, gate.OriginalPosY) / 2, gate.TransportDiameter / 2f);
        foreach (var row in mapnpcConfig.GetValues())
            if (row.MapID == map && GAStaticDefine.GetClientPostionFromHex(row.HexPosNPCRefreshAreaChaseArea) is var at)
                yield return (row.NPCName, new(at.X, 0, at.Y), 2.5f);
        foreach (var haunt in MonsterRefreshPointConfig.GetValues())
            if (haunt.MapId == map) yield return ($"haunt of {haunt.NPCID}", new Vector3(haunt.Position.X, 0, haunt.Position.Y) / 2, 2.5f);
        foreach (var path in Brindle.MapData.LoadFormFile(map)?.transfers ?? [])
            foreach (var point in path.transferPoints) yield return (JumpPoint, point.position, 0.3f);
    }
}
