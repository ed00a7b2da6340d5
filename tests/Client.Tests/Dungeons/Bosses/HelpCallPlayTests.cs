using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class HelpCallPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int Stool = 14001, Door = 14302;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static bool Ranks => WindowCenter.Instance.IsOpen<DemonJarDamageRankWin>();

    /// <summary>She stands in the world; he may come. They are of one guild, and nobody else of it has time.</summary>
    static Player Begin(ushort level, ushort his, ushort map, (ushort X, ushort Y) hers, (ushort X, ushort Y) at)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero = new() { ID = Ann, Name = "Ann", Job = 2, Level = level, Began = level, MapID = map, X = hers.X, Y = hers.Y };
            player.World.Accounts.GetOrCreate("Ben").Hero = new() { ID = Ben, Name = "Ben", Job = 1, Level = his, Began = his, MapID = map, X = at.X, Y = at.Y };
            var guilds = player.World.Get<Guilds>();
            foreach (var name in (string[])["Ann", "Ben"]) guilds.Join(player.World.Accounts.GetOrCreate(name).Hero!, guilds.Houses[0]);
            guilds.Houses[0].Members.RemoveAll(static one => one.IsNeighbour);
        });
        ModelCenter.Instance.Init();
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        return player;
    }

    // Ann has begun something too large for her. She calls; Ben reads it far away, comes, strikes, and both see who did how much.
    [Fact]
    public void OneCallsAndTheOtherComes() => Fresh.Run(static () =>
    {
        using var player = Begin(30, 34, MapIds.LanternMarsh, (98, 140), (148, 160));
        using var guest = new Guest(player, "Ben");
        void Does(string wish) { if (guest.Ask(player, wish, 80) is var answer and not ("" or "True")) Assert.Fail($"{wish}: {answer}"); }

        var stool = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == Stool);
        Assert.False(Ranks);
        void Strikes(int until) => player.World.RunAndWait(() =>
        {
            var beasts = player.World.Get<Monsters>();
            while (beasts.Find(stool.ServerInstID) is { } beast && beast.Health > until) beasts.AttackTarget(player.World.Accounts.GetOrCreate("Ann").Hero!, beast, 0, 1);
        });
        Strikes(stool.NpcConfig!.DHP - 1);
        // She may meet it for the first time: then its entrance comes before all else.
        Assert.True(player.Sees(static () => Ranks && !BossShowModel.BossShowing, 40));
        player.Play.Wait(0.5).Click("SendAssist");

        Does("opens DungeonAssistWin");
        Does("press assistBtn");
        Does("press m_OKButton");
        // The two of them would take a minute and a half; he does the rest.
        Strikes(5000);
        Does($"strike {stool.ServerInstID}");
        Assert.True(player.Sees(static () => !Ranks, 20));
        var told = Dungeons.BossHurtRank;
        Assert.Equal(["Ann"], told.bossHurtInfo.Select(static one => one.HurtName));
        Assert.Equal(["Ben"], told.assistBossHurtInfo.Select(static one => one.playerName));
        player.World.RunAndWait(() => Assert.Equal((0u, 10u), (Wallet.Of(player.World.Accounts.GetOrCreate("Ann").Hero!, Money.Thanks), Wallet.Of(player.World.Accounts.GetOrCreate("Ben").Hero!, Money.Thanks))));
    });

    // Behind a door both stand in the same room. It is hers, he has held it, and both are home again with what lay there, however full her bag is.
    [Fact]
    public void TwoGoThroughOneDoor() => Fresh.Run(static () =>
    {
        using var player = Begin(100, 110, MapIds.Village, (150, 134), (154, 134));
        using var guest = new Guest(player, "Ben");
        void Does(string wish, string expected = "True") { if (guest.Ask(player, wish, 80) is var answer && answer != "" && answer != expected) Assert.Fail($"{wish}: {answer}"); }
        var ann = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => { while (player.World.Get<PracticeWorld.Features.Packs>().Give(ann, 11101)) { } });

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
        uint id = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == Door).ServerInstID;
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
