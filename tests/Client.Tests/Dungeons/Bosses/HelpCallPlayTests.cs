using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class HelpCallPlayTests
{
    const uint Ann = 7, Ben = 8;
    const int Stool = 14001;

    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();
    static bool Ranks => WindowCenter.Instance.IsOpen<DemonJarDamageRankWin>();

    // Ann has begun something too large for her. She calls; Ben reads it far away, comes, strikes, and both see who did how much.
    [Fact]
    public void OneCallsAndTheOtherComes() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.Do(() =>
        {
            player.World.Accounts.Of("Ann").Hero = new() { ID = Ann, Name = "Ann", Job = 2, Level = 30, Began = 30, MapID = MapIds.LanternMarsh, X = 148, Y = 160 };
            player.World.Accounts.Of("Ben").Hero = new() { ID = Ben, Name = "Ben", Job = 1, Level = 34, Began = 34, MapID = MapIds.LanternMarsh, X = 148, Y = 100 };
            var guilds = player.World.Get<Guilds>();
            foreach (var name in (string[])["Ann", "Ben"]) guilds.Join(player.World.Accounts.Of(name).Hero!, guilds.Houses[0]);
            guilds.Houses[0].Members.RemoveAll(static one => one.IsNeighbour);
        });
        ModelCenter.Instance.Init();
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
        using var guest = new Guest(player, "Ben");
        void Does(string wish) { if (guest.Ask(player, wish, 80) is var answer and not ("" or "True")) Assert.Fail($"{wish}: {answer}"); }

        var stool = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == Stool);
        Assert.False(Ranks);
        stool.OnClick();
        var hero = PlayerDatas.Instance.hero!;
        hero.Behaviour.StartKillUntilDieAI(hero.JobSetup!.ComAtkIdList[0]);
        // She may meet it for the first time: then its entrance comes before all else.
        Assert.True(player.Sees(static () => Ranks && !BossShowModel.BossShowing, 40));
        player.Play.Wait(0.5).Click("SendAssist");

        Does("opens DungeonAssistWin");
        Does("press assistBtn");
        Does("press m_OKButton");
        Does($"strike {stool.ServerInstID}");
        Assert.True(player.Sees(static () => !Ranks, 20));
        var told = Dungeons.BossHurtRank;
        Assert.Equal(["Ann"], told.bossHurtInfo.Select(static one => one.HurtName));
        Assert.Equal(["Ben"], told.assistBossHurtInfo.Select(static one => one.playerName));
        player.World.Do(() => Assert.Equal((0u, 10u), (Purse.Of(player.World.Accounts.Of("Ann").Hero!, Money.Thanks), Purse.Of(player.World.Accounts.Of("Ben").Hero!, Money.Thanks))));
    });
}
