using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class BossAssistPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int StoolBossId = 14001, GatedBossId = 14302;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static bool IsDamageRankOpen => WindowCenter.Instance.IsOpen<DemonJarDamageRankWin>();

    /// <summary>
    /// Ann is in the world, and Ben can log in. Both are in one guild, whose simulated members are removed so that none of them answers the call.
    /// </summary>
    static Player Begin(ushort level, ushort his, ushort map, (ushort X, ushort Y) hers, (ushort X, ushort Y) at)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = Ann, Name = "Ann", Job = 2, Level = level, StartLevel = level, MapID = map, X = hers.X, Y = hers.Y };
            player.World.Accounts.GetOrCreate("Ben").Hero =
                new() { ID = Ben, Name = "Ben", Job = 1, Level = his, StartLevel = his, MapID = map, X = at.X, Y = at.Y };
            var guilds = player.World.Get<Guilds>();
            foreach (var name in (string[])["Ann", "Ben"]) guilds.AddHero(player.World.Accounts.GetOrCreate(name).Hero!, guilds.All[0]);
            guilds.All[0].Members.RemoveAll(static one => one.IsSimulated);
        });
        ModelCenter.Instance.Init();
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        return player;
    }

    // Ann fights a boss that is too strong for her and asks for help. Ben accepts from far away, travels there and attacks, and both see the
    // damage ranking.
    [Fact]
    public void A_guild_member_answers_a_call_for_help() => Fresh.Run(static () =>
    {
        using var player = Begin(30, 34, MapIds.LanternMarsh, (98, 140), (148, 160));
        // Otherwise Ann's hero kills the boss by himself before Ben comes.
        HeroControl.Instance.IsAutoOn = false;
        using var guest = new SecondClient(player, "Ben");
        void Does(string wish) { if (guest.Run(player, wish, 80) is var answer and not ("" or "True")) Assert.Fail($"{wish}: {answer}"); }

        var stool = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == StoolBossId);
        Assert.False(IsDamageRankOpen);
        void Strikes(int until) => player.World.RunAndWait(() =>
        {
            var beasts = player.World.Get<Monsters>();
            while (beasts.Find(stool.ServerInstID) is { } beast && beast.Health > until)
                beasts.AttackTarget(player.World.Accounts.GetOrCreate("Ann").Hero!, beast, 0, 1);
        });
        Strikes(stool.NpcConfig!.DHP - 1);
        // If Ann meets this boss for the first time, its introduction is shown before the ranking.
        Assert.True(player.Sees(static () => IsDamageRankOpen && !BossShowModel.BossShowing, 40));
        player.Play.Wait(0.5).Click("SendAssist");

        Does("press HelpCallsBtn");
        Does("press assistBtn");
        Does("press m_OKButton");
        // The two would need a minute and a half, so the server takes most of the boss's health. Ben deals the rest.
        Strikes(5000);
        Does($"strike {stool.ServerInstID}");
        Assert.True(player.Sees(static () => !IsDamageRankOpen, 20));
        var rankInfo = Dungeons.BossHurtRank;
        Assert.Equal(["Ann"], rankInfo.bossHurtInfo.Select(static one => one.HurtName));
        Assert.Equal(["Ben"], rankInfo.assistBossHurtInfo.Select(static one => one.playerName));
        player.World.RunAndWait(() =>
            Assert.Equal((0u, 10u),
                (Wallet.GetAmount(player.World.Accounts.GetOrCreate("Ann").Hero!, Money.Thanks),
                    Wallet.GetAmount(player.World.Accounts.GetOrCreate("Ben").Hero!, Money.Thanks))));
    });

    // Behind the door of a gated boss both are in the same room. Ann owns the kill, and after it both are back outside with their drops, although
    // Ann's bag is full.
    [Fact]
    public void A_helper_enters_the_same_boss_room() => Fresh.Run(static () =>
    {
        using var player = Begin(100, 110, MapIds.Village, (150, 134), (154, 134));
        using var guest = new SecondClient(player, "Ben");
        void Does(string wish, string expected = "True") { if (guest.Run(player, wish, 80) is var answer && answer != "" && answer != expected) Assert.Fail($"{wish}: {answer}"); }
        var ann = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => { while (player.World.Get<PracticeWorld.Features.Packs>().TryAdd(ann, 11101)) { } });

        WindowCenter.Instance.Open("FindPreciousFrameWin", false, FindPreciousFrameWin.SablecrestBossTab);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SablecrestBossWin>()));
        player.Play.Wait(1).Click("m_Goto");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SablecrestDamageRankWin>() && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !BossShowModel.BossShowing));
        player.Play.Wait(1).Click("SendAssist");

        Does("opens DungeonAssistWin");
        Does("press assistBtn");
        Does("press m_OKButton");
        Does($"stands {MapIds.SablecrestBoss}");
        uint id = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == GatedBossId).ServerInstID;
        player.World.RunAndWait(() =>
        {
            var (beasts, ben) = (player.World.Get<Monsters>(), player.World.Accounts.GetOrCreate("Ben").Hero!);
            Assert.Equal(ann.InstanceId, ben.InstanceId);
            var door = beasts.Find(id)!;
            while (door.Alive) { beasts.AttackTarget(ann, door, 0, 3); if (door.Alive) beasts.AttackTarget(ben, door, 0, 20); }
        });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SablecrestBossVictoryWin>()));
        Assert.Equal(1, Dungeons.dungeonResult.rank);
        Does($"won {MapIds.SablecrestBoss}");
        player.Play.Wait(4).Click("m_Exit");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.Village && !StageLoad.Instance.isLoading, 40));
        Does($"stands {MapIds.Village}");
    });
}
