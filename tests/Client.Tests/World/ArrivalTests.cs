using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

/// <summary>Heroes who are sent to the same point arrive beside each other.</summary>
public class ArrivalTests
{
    [Fact]
    public void Heroes_arrive_beside_each_other()
    {
        using var world = new TestWorld();
        var point = Place.SpawnPoint(MapIds.Village);
        Place Arrive(string name, int hall)
        {
            var hero = world.Add(name);
            world.Do(() =>
            {
                var place = world.Get<ArrivalPlaces>().FindFree(hero, point with { InstanceId = hall });
                (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (place.Map, place.CellX, place.CellY, hall);
            });
            return Place.Of(hero);
        }

        Assert.Equal(point, Arrive("Ben", 0));
        Assert.Equal(point with { InstanceId = 5 }, Arrive("Cara", 5));
        Place[] arrived = [point, .. "DEFGHI".Select(name => Arrive($"{name}", 0))];
        var distances = from first in arrived from second in arrived where first != second select first.DistanceTo(second);
        Assert.Equal(7, arrived.Distinct().Count());
        Assert.InRange(distances.Min(), 3, 8);
        Assert.All(arrived, place => Assert.InRange(place.DistanceTo(point), 0, 8));
    }

    // Ben still stands where all heroes begin when Ann's new hero enters the world. In the prologue they don't see each other.
    [Theory, InlineData("Ann@40", false), InlineData("Ann", true)]
    public void A_new_hero_does_not_stand_inside_another_one(string account, bool isInPrologue) => Fresh.Run(() =>
    {
        using var player = new Player();
        player.World.Prologue = true;
        player.World.RunAndWait(() =>
        {
            var place = Place.SpawnPoint(isInPrologue ? (ushort)10000 : (ushort)MapIds.Village);
            player.World.Accounts.GetOrCreate("Ben").Hero =
                new() { ID = 8, Name = "Ben", Job = 2, Level = 1, MapID = place.Map, X = place.CellX, Y = place.CellY, IsInWorld = true };
        });
        player.EnterWorld(account);
        player.Play.Wait(1);
        if (isInPrologue) Assert.Null(GAMgr.Instance.GetBySID(8));
        else Assert.True(Vector3.Distance(GAMgr.Instance.GetBySID(8)!.Pos, PlayerDatas.Instance.hero!.Pos) > 1);
    });

    [Fact]
    public void Arrival_points_are_walkable() => Fresh.Run(static () =>
    {
        foreach (var table in TableList.All) TableClass.Find(table)?.Init(true);
        var unreachable = new List<string>();
        foreach (var scene in MapConfig.GetValues().GroupBy(static map => MapResourcesConfig.GetConfig(map.MapID, 0)?.MapResources))
        {
            var file = Path.Combine(StoreRoots.Assets, "scenes", scene.Key + ".xml");
            if (!File.Exists(file)) continue;
            var things = SceneAsset.Parse(scene.Key!, File.ReadAllText(file)).Build();
            foreach (var point in scene.SelectMany(static map => map.BornPoints.Select(born => new Place((ushort)map.MapID, born.X, born.Y))))
                unreachable.AddRange(ArrivalPlaces.GetPlacesBeside(point).Where(place => !PathFinder.WalkAble(At(point), At(place), 0.1f))
                    .Select(place => $"{place} on {scene.Key}"));
            foreach (var thing in things) thing.DestroyNow();
        }
        Assert.Empty(unreachable);

        static Vector3 At(Place place) => new Vector3(place.X, 0, place.Y) / 2;
    });
}
