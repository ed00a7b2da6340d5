using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.World;

public class AttackModeTests
{
    // A hero in peace mode can't attack other players, but he can fight back for some time after an attack.
    [Fact]
    public void A_peaceful_hero_fights_back() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var (ann, ben) = (world.Hero, world.Add("Ben"));
        foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.BambooPass, 196, 82);
        bool Hits(Hero hero, Hero foe)
        {
            bool hits = false;
            world.Do(() =>
            {
                var (modes, skill) = (world.Get<AttackModes>(), ServerTables<SkillConfig>.Get(11000)!);
                var hurts = modes.CalculateHits(hero, skill, [foe.ID], 0.01f, 1).ToArray();
                modes.ApplyHits(hero, hurts, skill);
                hits = hurts.Length > 0;
            });
            return hits;
        }
        Assert.False(Hits(ann, ben));
        world.Ask(new C030A_tagCChangeAttackMode { Mode = (byte)E_AttackMode.All }, ben);
        Assert.True(Hits(ben, ann) && Hits(ann, ben) && Hits(ben, ann));
        // Ben's own attack was the reason for hers, so only he is marked as an attacker.
        Assert.Equal([ben.ID], world.Sent.OfType<HB411_tagMCAddMaliciousAtkPlayer>().Select(static record => record.AtkPlayerID));
        world.Wait(31);
        Assert.False(Hits(ann, ben));
        Assert.Single(world.Sent.OfType<HB412_tagMCDelMaliciousAtkPlayer>());
    });

    /// <summary>One player hits another with a skill, on a map where both can fight.</summary>
    static void Hit(TestWorld world, Hero attacker, Hero target, int skillId)
    {
        foreach (var hero in (Hero[])[attacker, target]) (hero.MapID, hero.X, hero.Y) = (MapIds.BambooPass, 196, 82);
        world.Ask(new C030A_tagCChangeAttackMode { Mode = (byte)E_AttackMode.All }, attacker);
        world.Do(() =>
        {
            var (modes, skill) = (world.Get<AttackModes>(), ServerTables<SkillConfig>.Get(skillId)!);
            modes.ApplyHits(attacker, modes.CalculateHits(attacker, skill, [target.ID], 0.1f, 1).ToArray(), skill);
        });
    }

    [Fact]
    public void The_attacker_of_a_simulated_player_sees_that_she_cant_be_hurt() => Fresh.Run(static () =>
    {
        const int basicAttack = 11000;
        using var world = new TestWorld();
        var rider = world.Get<SimulatedPlayers>().People[^1];
        rider.Position = rider.Goal = new(MapIds.BambooPass, 196, 82);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = (MapIds.BambooPass, 196, 82);
        world.Ask(new C030A_tagCChangeAttackMode { Mode = (byte)E_AttackMode.All });
        world.Ask(new CB405_tagCMSuperAtk { SkillID = basicAttack, HurtList = [new() { ObjID = rider.Id }] });
        var hit = Assert.Single(world.Last<H0614_tagUseSkillPos>()!.HurtList);
        Assert.Equal((rider.Id, HurtAttackType.Immune), (hit.ObjID, (HurtAttackType)hit.AttackType));
    });

    [Fact]
    public void A_hero_who_fights_back_or_takes_revenge_gets_no_red_name()
    {
        const int blow = 11000;
        using var world = new TestWorld();
        var (ann, ben, modes) = (world.Hero, world.Add("Ben"), world.Get<AttackModes>());
        bool HasRedName(Hero hero) => world.Get<Statuses>().Has(hero.ID, Statuses.KillerBuff);
        // Ben dies of a wound from a duel that Ann has already left.
        ben.InstanceId = 7;
        world.Do(() => modes.OnPlayerKilled(ann, ben));
        Assert.False(HasRedName(ann));
        ben.InstanceId = 0;

        Hit(world, ben, ann, blow);
        // Her client forgets the attackers when she changes the line, but she may still fight back.
        world.Ask(new C010B_tagCChangeLine { Line = 1 }, ann);
        Assert.Equal(ben.ID, world.Last<HB411_tagMCAddMaliciousAtkPlayer>()?.AtkPlayerID);
        world.Do(() => modes.OnPlayerKilled(ann, ben));
        Assert.False(HasRedName(ann));
        world.Do(() => modes.OnPlayerKilled(ben, ann));
        Assert.True(HasRedName(ben));
        world.Do(() => world.Get<Statuses>().OnDisconnected(ben));
        world.Wait(31);
        world.Do(() => modes.OnPlayerKilled(ann, ben));
        Assert.False(HasRedName(ann));
    }

    [Fact]
    public void Hits_on_another_player_heal_a_weak_hero()
    {
        const int secondWind = 14000, blow = 11000;
        using var world = new TestWorld();
        var (ann, ben, health) = (world.Hero, world.Add("Ben"), world.Get<HeroHealth>());
        world.Ask(new CB407_tagCMPassiveSet { SkillID = secondWind }, ann);
        uint before = 0;
        world.Do(() =>
        {
            health.Damage(ann, health.MaxHealth(ann) * 3 / 4);
            before = health.GetHealth(ann);
        });
        foreach (var hero in (Hero[])[ann, ben]) (hero.MapID, hero.X, hero.Y) = (MapIds.BambooPass, 196, 82);
        world.Ask(new C030A_tagCChangeAttackMode { Mode = (byte)E_AttackMode.All }, ann);
        world.Ask(new CB405_tagCMSuperAtk { SkillID = blow, HurtList = [new() { ObjID = ben.ID }] }, ann);
        Assert.True(health.GetHealth(ann) > before);
        // Both clients get the number. Ben's shows it if he has selected her.
        Assert.Equal(2, world.Sent.OfType<H0423_tagObjPropertyRefreshView>().Count());
    }

    // On the way into the area of a boss, the client changes to the contest mode, if the map allows it.
    [Fact]
    public void The_mode_that_a_player_has_chosen_stays_when_he_leaves_a_boss() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(map: MapIds.LanternMarsh);
        MapConfig.Get(MapIds.LanternMarsh)!.AtkType = ServerTables<MapConfig>.Get(MapIds.LanternMarsh)!.AtkType = byte.MaxValue;
        void ExpectMode(E_AttackMode mode) => Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.AttackMode == (byte)mode, 2), $"{mode}");
        var hero = PlayerDatas.Instance.hero!;
        hero.EnterArea((int)MapArea.E_Type.Boss);
        ExpectMode(E_AttackMode.Contest);
        hero.ExitArea((int)MapArea.E_Type.Boss);
        ExpectMode(E_AttackMode.Peace);

        hero.EnterArea((int)MapArea.E_Type.Boss);
        ExpectMode(E_AttackMode.Contest);
        WindowCenter.Instance.Open<CombatModeWin>();
        player.Play.Wait(1);
        var contest = WindowCenter.Instance.Get<CombatModeWin>()!.Owner.FindAllBelow<CombatModeCell>()
            .Single(static cell => cell.index == (int)E_AttackMode.Contest);
        contest.Owner.FindBelow<PressButton>()!.OnClick(new());
        hero.ExitArea((int)MapArea.E_Type.Boss);
        player.Play.Wait(1);
        ExpectMode(E_AttackMode.Contest);
    });

    [Fact]
    public void A_sting_hurts_another_player_every_second()
    {
        const int nettleEdge = 12700, stung = 10903;
        using var world = new TestWorld();
        var (ann, ben, health) = (world.Hero, world.Add("Ben"), world.Get<HeroHealth>());
        Hit(world, ben, ann, nettleEdge);
        uint afterHit = health.GetHealth(ann);
        Assert.True(world.Get<Statuses>().Has(ann.ID, stung));
        world.Wait(1.1);
        Assert.True(health.GetHealth(ann) < afterHit);
    }
}
