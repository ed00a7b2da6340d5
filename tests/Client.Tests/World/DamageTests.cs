namespace Client.Tests.World;

// The calculations of fights that the client controls alone.
public class DamageTests
{
    [Fact]
    public void Skill_areas_contain_the_right_points()
    {
        Vector3 here = new(10, 3, 10), ahead = Vector3.UnitZ;
        (float X, float Z, bool Sector, bool Lane)[] cases =
        [
            (10, 14, true, true), (10, 15, true, true), (10, 15.1f, false, false), (13, 13, true, false), (13.1f, 12.9f, false, false),
            (11, 12, true, true),
            (11.1f, 12, true, false), (10, 9.9f, false, false),
        ];
        foreach (var (x, z, sector, lane) in cases)
            Assert.Equal((x, z, sector, lane),
                (x, z, CollisionUtility.IsPointInSector2(here, ahead, 5, 90.01f, new(x, 3, z)),
                    CollisionUtility.IsPointInRectangle(here, ahead, 2, 5, new(x, 0, z))));
        Assert.True(CollisionUtility.IsPointInSector2(here, ahead, 5, 360, new(10, 3, 5)));
        Assert.True(CollisionUtility.ScanCollide(default, new(0, 0, 10), 1, new(1.5f, 0, 5), 2, 1));
        Assert.False(CollisionUtility.Sweep([], 1, default, 1));
    }

    [Fact]
    public void Monsters_far_above_the_heros_level_hit_harder() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var wolf = (GActorNpcFight)TestClient.Show(TestClient.Wolf)!;
        var row = wolf.NpcConfig!;
        (row.MinAtk, row.MaxAtk, row.Hit) = (100, 100, 1_000_000);
        (row.IceAtk, row.ThunderDef) = (0, 1000);
        // The monster's level, the hero's power, and the factor for the damage.
        (int Level, uint Power, float Times)[] cases = [(10, 1000, 1), (15, 1000, 1.1f), (45, 1000, 7), (10, 700, 3.45f), (45, 700, 7 * 3.45f)];
        foreach (var (level, power, times) in cases)
        {
            (row.NPCLV, TestClient.Data.baseData.LV, TestClient.Data.baseData.FightPoint) = (level, 0, power);
            uint hurt = 0;
            byte kind = 0;
            for (int tries = 0; tries < 50 && hurt == 0; tries++)
                AttackHandler.CalculateDamage(wolf, hero, wolf.SkillMgr.Get(10016)!, 0, ref hurt, ref kind);
            Assert.Equal(100 * times, hurt, 1.01);
        }
    });

    [Fact]
    public void The_heros_shield_takes_its_share() => Fresh.Run(static () =>
    {
        const ushort ironBark = 12200;
        var hero = TestClient.Begin();
        Assert.Equal(1, AttackHandler.GetShieldFactor(hero));
        TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Ann, ObjType = 1, SkillID = ironBark, BuffType = 1, LastTime = 5000 });
        Assert.Equal(0.8f, AttackHandler.GetShieldFactor(hero));
    });

    [Fact]
    public void Hit_chances_have_a_minimum_and_a_maximum()
    {
        Chance.Seed(1);
        static int Misses(int hit, int miss) => Enumerable.Range(0, 4000).Count(_ => AttackHandler.IsMiss(hit, miss, 10000, 0));
        Assert.InRange(Misses(1, 1_000_000), 1100, 1300);
        Assert.InRange(Misses(1_000_000, 1), 15, 70);
    }
}
