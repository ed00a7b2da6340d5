using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>The hero wins dungeons by auto-play, without any input of the player.</summary>
public class DungeonAutoPlayTests
{
    const int KylinHalls = 31190, SoulsDungeon = 31340, PotHunt = 31060, GuildBossHall = 31210;
    const int OldGulp = 10304, StoolFrog = 10301;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static DungeonModel Dungeons => DungeonModel.Instance;

    static void Send(Player player, int map, ushort level)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann")
            .Hero = new() { ID = 7, Name = "Lin", Job = 1, Level = level, StartLevel = level, MapID = 10040, X = 214, Y = 73 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        Dungeons.SingleChallenge(new(map, 0));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(() => Dungeons.dungeonFightStage == DungeonFightStage.Normal, 20));
        Hero.Behaviour.StartHandupAI();
    }

    static void AssertWon(Player player, int map) =>
        Assert.True(player.Sees(() => Dungeons.dungeonResult.dataMapID == map, 430) && Dungeons.dungeonResult.isPass == 1,
            $"wave {Dungeons.mission.wheel}, felled {Dungeons.mission.npcTotal}, {Hero.Pos}, {Hero.State}, {Hero.SelectTarget}");

    // The boss of the last court appears while the hero fights in the second one, which interrupts him. Auto-play must go on from there.
    [Fact]
    public void Auto_play_passes_through_all_three_courts() => Fresh.Run(static () =>
    {
        const float secondCourt = 52;
        using var player = new Player();
        Send(player, KylinHalls, 42);
        Assert.True(player.Sees(() => Dungeons.mission.wheel == 3, 120));
        player.World.RunAndWait(() =>
        {
            var (monsters, hero) = (player.World.Get<Monsters>(), player.World.Heroes.Single());
            monsters.SummonHelpers(monsters.FindBoss(OldGulp, hero.InstanceId)!, hero, StoolFrog, 2, Clocks.ExactReal);
        });
        Assert.True(player.Sees(() => Hero.Pos.Z > 85 || Hero.Pos.Z < secondCourt, 60) && Hero.Pos.Z > secondCourt, $"{Hero.Pos}");
        AssertWon(player, KylinHalls);
        // The frogs that the boss has called don't count.
        Assert.Equal(Dungeons.mission.npcTotalNeed, Dungeons.dungeonResult.npcTotal);
    });

    // A hit may interrupt the skill that the hero is charging. Auto-play must choose another action then.
    [Fact]
    public void Auto_play_wins_the_souls_dungeon() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Send(player, SoulsDungeon, 80);
        Assert.True(player.Sees(static () => ClientDropItemUtility.HasDrops, 200), "no loot falls");
        AssertWon(player, SoulsDungeon);
    });

    // Unlike most dungeons, this one doesn't start auto-play by itself.
    [Fact]
    public void Auto_play_goes_on_after_a_revival() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Send(player, SoulsDungeon, 80);
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.HeroHealth>().Damage(player.World.Heroes.Single(), int.MaxValue));
        Assert.True(player.Sees(static () => Hero.ActorInfo.serverDie, 5) && player.Sees(static () => !Hero.ActorInfo.serverDie, 15));
        Assert.True(player.Sees(static () => Hero.aiHandler.IsAuto(), 3));
    });

    // The monsters stand along one path through the whole map.
    [Fact]
    public void Auto_play_follows_the_path_through_the_hunt() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Send(player, PotHunt, 75);
        AssertWon(player, PotHunt);
    });

    // The boss's drops lie on the ground. Auto-play must pick up all of them before the dungeon closes.
    [Fact]
    public void Auto_play_collects_all_drops_of_the_guild_boss() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Send(player, GuildBossHall, 60);
        const int oldCoin = 150;
        static int Coins() => PackModel.Instance.GetItemCountByID(PackType.Item, oldCoin);
        int before = Coins();
        Assert.True(player.Sees(() => Dungeons.mission is { npcTotal: 1 }, 90));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 10040 && !StageLoad.Instance.isLoading, 60));
        Assert.True(Coins() >= before + 9);
    });
}
