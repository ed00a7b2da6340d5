using Vexal.UI;

namespace Client.Tests.Dungeons;

public class EveningDungeonPlayTests
{
    const int Wall = 31170, OldBattlefield = 31160;

    static DungeonModel Dungeons => DungeonModel.Instance;

    static void Begin(Player player)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann")
            .Hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 110, StartLevel = 110, MapID = 10040, X = 214, Y = 73 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
    }

    // In the souls dungeon the player builds a guard at a marked place and calls the boss.
    [Fact]
    public void A_player_builds_guards_and_keeps_the_collected_souls() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        Dungeons.SingleChallenge(new(GatherSoulDungeonModel.DUNGEON_MAPID, 0));
        Assert.True(player.Sees(() => UITestDriver.Find("m_GenerateMonster") is not null, 60));
        var souls = GatherSoulDungeonModel.Instance;
        HeroControl.Instance.ResumeQuests();
        player.Play.Click(new Vector2(560, 420));
        PlayerDatas.Instance.hero!.MoveToPosition(new(67, 0, 76), 0, false);
        Assert.True(player.Sees(() => UITestDriver.Find("m_BuildAttackDefend") is not null, 20));
        player.Play.Wait(0.5).Click("m_BuildAttackDefend");
        Assert.True(player.Sees(() => souls.GetAttackDefendSurplusCount() == 2, 8));
        player.Play.Click("m_GenerateMonster").Wait(0.5).Click("popConfirmBtn");
        Assert.True(player.Sees(() => souls.mission is { step: 2, wheel: 1 }, 5));

        // Souls that were collected are kept when the player leaves before the end.
        uint Dust() => PracticeWorld.Features.Wallet.GetAmount(player.World.Accounts.GetOrCreate("Ann").Hero!, Money.SoulDust);
        Assert.True(player.Sees(() => souls.TryGetDungeonItems(1, out var items) && items.Count > 1, 90));
        uint before = Dust();
        Dungeons.ExitCurrentDungeon();
        Assert.True(player.Sees(() => Dust() > before, 20));
        // The player's click on the ground concerned only the dungeon.
        Assert.True(player.Sees(static () => !HeroControl.Instance.AreQuestsPaused, 20));
    });

    // The player defends the wall until the end, pays for the attack buff, and sees the damage ranking and the result.
    [Fact]
    public void A_player_defends_the_wall_to_the_end() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        Dungeons.SingleChallenge(new(Wall, 0));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == Wall && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(() => Dungeons.mission is { step: 1, grade: 5, npc.Length: 3 }, 30));
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DungeonGradeWin>() && WindowCenter.Instance.IsOpen<DungeonMultipleTaskWin>(), 5));

        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Wallet>()
            .Add(player.World.Heroes.First(), Money.Copper, 5000));
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) >= 5000, 5));
        WindowCenter.Instance.Open<DungeonInspireWin>();
        player.Play.Wait(0.5).Click("m_Confirm");
        Assert.True(player.Sees(() => Dungeons.GetDungeonInspireLevel(3) == 1, 5));
        WindowCenter.Instance.Close<DungeonInspireWin>();

        Assert.True(player.Sees(() => Dungeons.dungeonResult.dataMapID == Wall, 400),
            $"wave {Dungeons.mission.wheel}, felled {Dungeons.mission.npcTotal}");
        var result = Dungeons.dungeonResult;
        Assert.True(result is { isPass: 1, grade: > 0, rank: > 0, scoreExp: > 0 }, $"{result.isPass} {result.grade} {result.rank} {result.scoreExp}");
        // The result has the same experience as the mission window, and that for the victory.
        Assert.True(Dungeons.mission.totalExp > 0 && result.totalExp > Dungeons.mission.totalExp, $"{result.totalExp} {Dungeons.mission.totalExp}");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DungeonGuardSkySettleWin>(), 5));
        player.Play.Wait(3).Click("m_Exit");
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 10040 && !StageLoad.Instance.isLoading, 40));
    });

    // On the old battlefield the player with the most kills becomes king. The rewards are shown after the return.
    [Fact]
    public void The_best_fighter_becomes_king_of_the_old_battlefield() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        DailyQuestModel.Instance.GotoDailyQuest(10);
        Assert.Equal(new(OldBattlefield, 0), Dungeons.currentDungeon);
        Dungeons.SingleChallenge(Dungeons.currentDungeon);
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == OldBattlefield && !StageLoad.Instance.isLoading, 40));
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<DungeonAncientTargetWin>(), 10));
        Assert.True(player.Sees(() => Dungeons.mission is { score: > 0, topName: "Lin", topScore: > 0, topPlayerID: 7 }, 60));
        // His rival comes to him.
        Assert.True(player.Sees(static () => ScreenProbe.Find(Language.Get("BattleHintWin_Enemy")) is not null, 10));
        Assert.IsType<GA_Player>(GAMgr.Instance.GetBySID((uint)Dungeons.mission.enemyID));
        Assert.True(player.Sees(static () => ScreenProbe.Find(Language.Get("BattleHintWin_Kills")) is not null, 60));

        Assert.True(player.Sees(() => Dungeons.dungeonResult.dataMapID == OldBattlefield, 400),
            $"wave {Dungeons.mission.wheel}, felled {Dungeons.mission.npcTotal}");
        Assert.True(Dungeons.dungeonResult is { isPass: 1, succItemInfo.Length: 2 });
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == 10040 && WindowCenter.Instance.IsOpen<ActivitySettleWin>(), 40));
    });
}
