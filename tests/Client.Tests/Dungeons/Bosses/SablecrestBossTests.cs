using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class SablecrestBossVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) =>
        End("""{"dataMapID":31380,"lineID":2,"isPass":1,"rank":1,"itemInfo":[{"ItemID":2303,"Count":1},{"ItemID":3235,"Count":2},{"ItemID":11922,"Count":1}]}""");
}

public class SablecrestBossTests
{
    const int FirstBossId = 14301, Reason = 14302;

    static SablecrestBossModel Bosses => SablecrestBossModel.Instance;

    /// <summary>A locked boss reports its first missing requirement: the level before the realm.</summary>
    [Theory]
    [InlineData(FirstBossId, 10, 1, 2)]
    [InlineData(FirstBossId, 10, 9, 1)]
    [InlineData(FirstBossId, 78, 7, 0)]
    [InlineData(Reason, 10, 1, 1)]
    [InlineData(Reason, 98, 1, 2)]
    [InlineData(14001, 200, 20, 0)]
    public void A_locked_boss_names_the_missing_requirement(int door, int level, int realm, int lacks) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        ModelCenter.Instance.Init();
        (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = ((ushort)level, (byte)realm);
        Assert.Equal((lacks == 0 && door == FirstBossId, lacks), (Bosses.IsBossUnLocked(door, out int told), told));
    });

    // Its realm is one above the lowest of the same stage, which the hero already has.
    [Fact]
    public void A_locked_boss_shows_the_realm_that_it_needs() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        ModelCenter.Instance.Init();
        (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = (98, 7);
        var row = UIUtility.CreateWidget(nameof(SablecrestBossBehaviour))!.Get<SablecrestBossBehaviour>()!;
        row.Display(Reason);
        Assert.Contains("Hero rank 8", row.Owner.FindAllBelow<Label>().Select(static label => label.Text));
    });

    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void An_unlocked_boss_has_the_icon_of_its_realm(byte realm, bool hasIcon) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        ModelCenter.Instance.Init();
        (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = (98, realm);
        var row = UIUtility.CreateWidget(nameof(SablecrestBossBehaviour))!.Get<SablecrestBossBehaviour>()!;
        row.Display(Reason);
        Assert.Equal(hasIcon, row.Owner.FindDeep("m_Realm")!.Active);
    });

    /// <summary>
    /// The boss unlocked last is followed automatically in place of the one before it. Bosses that the player has chosen or removed himself stay
    /// as they are.
    /// </summary>
    [Fact]
    public void The_newest_boss_is_followed_automatically() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        ModelCenter.Instance.Init();
        var beasts = FindPreciousModel.Instance;
        int[] GetFollowedBosses() => [.. Bosses.GetSablecrestBosses().Where(beasts.IsBossSubscribed)];
        void SetLevelAndRealm(int level, int realm)
        {
            (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = ((ushort)level, (byte)realm);
            Bosses.AutoSubscribeLastUnLockBoss(Bosses.GetLatestUnLockBoss());
        }
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = SablecrestBossModel.FUNCTIONID, State = 1 }] });
        SetLevelAndRealm(50, 5);
        Assert.Empty(GetFollowedBosses());
        SetLevelAndRealm(80, 7);
        Assert.Equal([FirstBossId], GetFollowedBosses());
        SetLevelAndRealm(120, 9);
        Assert.Equal([Reason + 1], GetFollowedBosses());
        beasts.RequestDeSubscribeBoss(Reason + 1);
        beasts.RequestSubscribeBoss(Reason, false);
        SetLevelAndRealm(121, 9);
        Assert.Equal([Reason], GetFollowedBosses());
    });

    /// <summary>
    /// A player who leaves or disconnects can return to the same boss without a new entry, and keeps the damage that he has bought. There are two
    /// entries a day, and none to a boss that is dead.
    /// </summary>
    [Fact]
    public void One_entry_allows_returning_until_the_boss_is_dead() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 130);
        var hero = world.Hero;
        // There is no client that would load the map, so the test places the hero inside.
        string? Enter(int line)
        {
            string? refused = null;
            world.Do(() =>
            {
                world.Sent.Clear();
                hero.InstanceId = 0;
                world.World.Handle(hero, new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = (ushort)line });
                refused = world.Last<H0212_tagNotifyCode>()?.Msg;
                if (refused is not null) return;
                (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (MapIds.SablecrestBoss, 120, 80, SablecrestBosses.FirstInstanceId + line);
                world.Get<SablecrestBosses>().OnMapEntered(hero);
            });
            return refused;
        }

        const uint copper = 3;
        for (int i = 0; i < 3; i++)
        {
            Assert.Null(Enter(1));
            world.Ask(new CA508_tagCMDoFBAction { ActionInfo = copper });
        }
        Assert.Equal(1, EntriesToday(world));
        Assert.Equal(1.3f, world.Get<SablecrestBosses>().GetInspireFactor(hero));
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(hero); });
        Assert.Equal(0, world.Last<HA902_tagGCGameWorldBossInfo>()!.BossInfoList[0].IsAlive);
        Assert.Equal("TryEnterSablecrestBossError_5", Enter(1));
        Assert.Null(Enter(2));
        Assert.Equal("TryEnterSablecrestBossError_4", Enter(3));
        Assert.Null(Enter(2));
        world.Clock.Move(601);
        Assert.True(SpinWait.SpinUntil(() => { bool back = false; world.Do(() => back = world.Last<HA902_tagGCGameWorldBossInfo>()?.BossInfoList[0].IsAlive == 1); return back; }, 5000));
    });

    [Fact]
    public void An_entry_stays_paid_if_another_hero_defeats_the_boss_before_the_first_attack()
    {
        using var world = new TestWorld(level: 130);
        var ben = world.Add("Ben", 130);
        foreach (var hero in new[] { ben, world.Hero })
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 }, hero);
            (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (MapIds.SablecrestBoss, 120, 80, hero == ben ? 0 : SablecrestBosses.FirstInstanceId + 1);
        }
        world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
        world.Clock.Move(601);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 }, ben);
        Assert.Null(world.Last<H0212_tagNotifyCode>());
        Assert.Equal(1, PracticeWorld.Features.Dungeons.GetEnteredToday(ben, MapIds.SablecrestBoss));
    }

    static int EntriesToday(TestWorld world)
    {
        int entered = 0;
        world.Do(() => entered = PracticeWorld.Features.Dungeons.GetEnteredToday(world.Hero, MapIds.SablecrestBoss));
        return entered;
    }
}
