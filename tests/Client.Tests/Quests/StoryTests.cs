using Vexal.UI;

namespace Client.Tests.Quests;

public class StoryTests
{
    const int Done = 3;

    static TaskModel Tasks => TaskModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;
    static bool IsFree => Windows.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading && !NewBieCenter.Instance.inGuiding;

    internal static string DescribeHero => PlayerDatas.Instance.hero is { } hero && MapTransferUtility.Instance is var trip
        ? $"he is on {PlayerDatas.Instance.baseData.MapID} at {hero.Pos}, {hero.State}, {hero.aiHandler.currentType}, {(hero.ActorInfo.serverDie ? "dead" : "alive")}, on his way to {trip.MapTransferDoType} {trip.NpcID}, before {string.Join(", ", Windows.GetAll().Where(Windows.IsOpen))}" : "he is gone";

    /// <param name="later">How long ago the world was opened.</param>
    internal static Player Begin(ushort level, TimeSpan later = default, bool isAutoOn = true) => Player.AtHome(level, job: 2, prepare: player =>
    {
        player.Play.Host.Clock.Start += later;
        LocalSave.SetBool(HeroControl.GetAutoKey(Player.HeroId), isAutoOn);
        player.World.RunAndWait(() =>
        {
            // The hero counts as having started at level 1, so that his story begins with the first quest.
            var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
            hero.StartLevel = 1;
            // The hero has had the mail with his VIP trial card, and his bag is empty.
            player.World.Get<PracticeWorld.Features.Vip>().OnLevelUp(hero);
            PracticeWorld.Features.Packs.GetPack(hero, PackType.Item).Clear();
        });
        // The program does the same at its start.
        ModelCenter.Instance.Init();
        NewBieCenter.Instance.Init();
    });

    /// <summary>Plays a quest to its end: presses it in the list whenever the hero stands still, and gives every answer.</summary>
    static void Follow(Player player, int quest)
    {
        Assert.True(player.Sees(() => Tasks.currentMission == quest, 30), $"quest {quest} does not come");
        for (int tries = 0; Tasks.GetQuestState(quest) != Done; tries++)
        {
            int step = Tasks.allMissionDict[quest].descIndex;
            Assert.True(tries < 60, $"quest {quest}, step {step}: no way on, {DescribeHero}");
            if (NewBieCenter.Instance.inGuiding) FollowGuide(player);
            // The first pet is shown on the whole screen.
            else if (Windows.IsOpen<RidingAndPetActivationWin>()) player.Play.Wait(0.6).Click("m_Close").Wait(0.5);
            else if (Windows.IsOpen<TaskBoxBGMWin>()) Answer("_BtnRewards");
            else if (Windows.IsOpen<DialogueDuidanceWin>()) Answer("m_Skip");
            else if (MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) Win(player, () => Tasks.allMissionDict[quest].descIndex != step);
            else if (Windows.IsOpen<EquipFrameWin>())
            {
                // If the player is faster than the guide to the forge, the quest has opened it.
                if (UITestDriver.CanClick("m_StrengBtn")) player.Play.Click("m_StrengBtn").Wait(0.5);
                player.Play.Key(Key.Escape).Wait(0.5);
            }
            else if (player.Sees(() => IsFree && UITestDriver.Find("m_FlyingShoesTaskButton") is not null, 20))
            {
                player.Play.Wait(0.5);
                // A notice for a good item covers the list until the player closes it.
                if (!player.Sees(static () => !IsFree || UITestDriver.CanClick("m_FlyingShoesTaskButton"), 5)) player.Play.Key(Key.Escape).Wait(0.5);
                if (!IsFree || !UITestDriver.CanClick("m_FlyingShoesTaskButton")) continue;
                if (Tasks.IsChoice(quest)) Tasks.TaskMove(quest); else player.Play.Click("m_FlyingShoesTaskButton");
                player.Sees(() => !IsFree || Tasks.allMissionDict[quest].descIndex != step, 60);
            }

            void Answer(string button)
            {
                // A press right after the last dialogue would count as one for that, and hit nothing.
                player.Play.Wait(3.6).Click(button);
                Assert.True(player.Sees(() => Tasks.allMissionDict[quest].descIndex != step || Tasks.GetQuestState(quest) == Done, 20));
                player.Sees(() => IsFree, 20);
            }
        }
    }

    /// <summary>Presses the element that a guide leaves uncovered.</summary>
    static void FollowGuide(Player player)
    {
        if (!player.Sees(static () => !NewBieCenter.Instance.inGuiding || UITestDriver.Find("m_ClickHintRoot") is not null, 12)) return;
        player.Play.Wait(0.3);
        if (UITestDriver.Find("m_ClickHintRoot") is { } free)
            player.Play.Click(ScreenSpace.FromPlane(new(free.At.Position.X, free.At.Position.Y))).Wait(0.5);
    }

    static void Win(Player player, Func<bool> won)
    {
        for (int tries = 0; !won(); tries++)
        {
            Assert.True(tries < 60, $"the dungeon does not end, {DescribeHero}");
            if (PlayerDatas.Instance.hero is { } hero && !hero.aiHandler.IsAuto()) hero.Behaviour.StartHandupAI();
            player.Sees(won, 5);
        }
        DungeonModel.Instance.ExitCurrentDungeon();
        Assert.True(player.Sees(() => IsFree && !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID), 60), "nobody leads out");
    }

    // The first quests of the story, from the first dialogue on. The hero really walks every way and fights every monster.
    [Fact]
    public void The_first_quests_can_be_completed() => Fresh.Run(static () =>
    {
        using var player = Begin(20);
        var packs = PackModel.Instance;
        // The fisher takes heroes of a higher level to another map, and back.
        foreach (int map in (int[])[10020, 10010])
        {
            MapTransferUtility.Instance.MoveToNPC(10004, 0, false);
            Assert.True(player.Sees(() => Windows.IsOpen<TaskBoxBGMWin>(), 60));
            player.Play.Wait(0.6).Click("_BtnRewards");
            Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.MapID == map && IsFree, 40));
        }

        ulong copper = UIHelper.GetMoneyCnt(3);
        for (int quest = 1001; quest <= 1004; quest++) Follow(player, quest);
        Assert.True(player.Sees(() => ChatCtrl.Inst.GetChatUpInfo().Any(static line => line.content == SysInfoConfig.Get("BellRings")!.richText)));
        // The rewards of the quests, and the copper that monsters dropped.
        Assert.InRange(UIHelper.GetMoneyCnt(3), copper + 381, copper + 500);
        // The hero may have put on the staff automatically.
        Assert.Equal(1, packs.GetItemCountByID(PackType.Item, 12202) + packs.GetItemCountByID(PackType.Equip, 12202));
        // One is a reward. The boss may have dropped more, which the hero may have picked up.
        Assert.InRange(packs.GetItemCountByID(PackType.Item, 3004), 1, 9);
        Assert.True(player.Sees(() => Tasks.currentMission == 1005));
    });

    // A new player follows the guides, from the first step until his equipment is strengthened for the first time.
    [Fact]
    public void A_new_player_completes_the_first_quests_with_guides() => Fresh.Run(static () =>
    {
        using var player = Begin(1);
        for (int quest = 1001; quest <= 1011; quest++) Follow(player, quest);
        // This hero fights by himself, so nothing explains how to fight.
        int[] shown = [1, 11, 21];
        Assert.Empty(shown.Except(NewBieCenter.Instance.completeGuidesBuf));
    });
}
