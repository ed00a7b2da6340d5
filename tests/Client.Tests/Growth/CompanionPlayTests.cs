using Client.Tests.World;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>A player develops mounts, pets, fashion and treasures through the windows.</summary>
public class CompanionPlayTests
{
    const uint Ann = 7;
    const int MountItemId = 6001, MountId = 5, AppleId = 3531, CupTreasureId = 201;

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    /// <param name="isFree">All story quests are done, so that none leads the hero away.</param>
    static Player Begin(ushort level, bool isFree = false)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = Ann, Name = "Ann", Job = 1, Level = level, StartLevel = level, MapID = 10020, X = 196, Y = 70 };
            if (isFree) PracticeWorld.Features.Quests.GetQuests(player.World.Accounts.GetOrCreate("Ann").Hero!).Done.UnionWith(
                PracticeWorld.Story.QuestCatalog.Main);
            player.World.Accounts.GetOrCreate("Ben").Hero =
                new() { ID = 8, Name = "Ben", Job = 2, Level = 30, StartLevel = 30, MapID = 10020, X = 200, Y = 70 };
        });
        Enter(player);
        return player;
    }

    static void Enter(Player player)
    {
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && IsOpen("MainInterfaceWin"), 60));
        player.Sees(static () => false, 2);
    }

    static void Press(Player player, string button)
    {
        Assert.True(player.Sees(() => UITestDriver.Find(button) is not null, 8), $"no {button}");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
    }

    static void AddToBag(Player player, int item, int count)
    {
        player.World.RunAndWait(() => player.World.Get<Bags>().TryAdd(player.World.Accounts.GetOrCreate("Ann").Hero!, item, count));
        Assert.True(player.Sees(() => Of<PackModel>().GetItemCountByID(PackType.Item, item, true) >= count, 5));
    }

    /// <summary>Closes a congratulation window, which accepts a press only after a moment.</summary>
    static void CloseCongratulation(Player player, string window)
    {
        Assert.True(player.Sees(() => IsOpen(window), 120), $"no {window}");
        for (int i = 0; i < 10 && IsOpen(window); i++)
        {
            player.Sees(static () => false, 1.5);
            player.Play.Click(new Vector2(900, 500));
        }
        Assert.True(player.Sees(() => !IsOpen(window), 10));
    }

    // Automatic feeding stops when an answer doesn't come in time.
    [Fact]
    public void Each_feeding_has_the_full_time_for_its_answer() => Fresh.Run(static () =>
    {
        using var player = Begin(62, isFree: true);
        for (int meal = 0; meal < 5; meal++)
        {
            PetModel.Instance.Wait = true;
            PetModel.Instance.Wait = false;
            player.Play.Wait(1);
            Assert.False(PetModel.Instance.Wait);
        }
        Assert.True(player.Sees(static () => PetModel.Instance.Wait, 4));
    });

    [Fact]
    public void A_mount_is_unlocked_fed_and_ridden() => Fresh.Run(static () =>
    {
        using var player = Begin(62, isFree: true);
        using var guest = new SecondClient(player, "Ben");
        AddToBag(player, AppleId, 3);
        AddToBag(player, MountItemId, 1);
        var mounts = Of<MountModel>();
        Assert.False(mounts.isMountSkinActive(MountId));

        MainScreenButton.OpenWindow("PetWin");
        int eaten = mounts.HorseEatCount;
        Press(player, "m_TrainBtn_1");
        Assert.True(player.Sees(() => mounts.HorseEatCount != eaten, 5), "fed");

        Press(player, "ChangeLookLib");
        Assert.True(player.Sees(static () => IsOpen("MountSkinWin"), 5));
        // The first mount that can be unlocked is selected already.
        Assert.Equal(ItemConfig.Get(MountItemId)!.ItemName, UITestDriver.Find("MountItemName")!.Get<Label>()!.Text);
        Press(player, "m_DeblockingBtton");
        CloseCongratulation(player, "RidingAndPetActivationWin");
        Assert.True(mounts.isMountSkinActive(MountId));
        WindowCenter.Instance.CloseAll();
        WindowCenter.Instance.Open<MainInterfaceWin>();

        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        Assert.True(player.Sees(IsRiding, 8), "rides");
        string seen = "";
        for (int i = 0; i < 10 && !seen.Contains("Ride"); i++)
        {
            player.Sees(static () => false, 1);
            seen = guest.Run(player, $"see {Ann}");
        }
        Assert.True(seen.Contains("Ride"), $"{seen}, {PlayerDatas.Instance.baseData.MapID} {PlayerDatas.Instance.hero?.Pos}");
    });

    static bool IsRiding() => PlayerDatas.Instance.hero is { MovingState: var state } && $"{state}" == "Ride";

    [Fact] public void The_warning_about_a_strong_boss_shows_ways_to_better_equipment() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        WindowCenter.Instance.Open<DemonDungeonChallengeConfirmWin>();
        Press(player, "m_Stronger");
        Assert.True(player.Sees(static () => UITestDriver.Find("Strengthening") is not null, 5));
    });

    // The details are a window of their own. They would stay on the screen without the list of treasures beside them.
    [Fact]
    public void The_details_of_a_treasure_stay_closed_if_the_player_leaves_before_they_are_loaded() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        Of<TreasureModel>().selectedTreasure = CupTreasureId;
        WindowCenter.Instance.Open<TreasureBaseWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsWaitingToOpen(nameof(DemonTreasureWin)), 5));
        WindowCenter.Instance.Get<TreasureBaseWin>()!.CloseClick();
        Assert.False(player.Sees(static () => IsOpen(nameof(DemonTreasureWin)), 1));
    });

    // The cup treasure has a dungeon of several levels. Winning all of them unlocks the treasure.
    [Fact]
    public void A_treasure_is_unlocked_by_its_dungeon() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        var treasures = Of<TreasureModel>();
        Assert.True(treasures.TryGetTreasureDungeon(CupTreasureId, out var cup));
        Assert.Equal(0, cup.currentLevel);
        treasures.selectedTreasure = CupTreasureId;
        WindowCenter.Instance.Open<TreasureBaseWin>();
        Press(player, "m_Challenge");
        if (player.Sees(static () => IsOpen("DemonDungeonChallengeConfirmWin"), 2)) Press(player, "m_Go");
        for (int level = 1; level <= cup.maxLevel; level++)
        {
            Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.TreasureHall && !StageLoad.Instance.isLoading, 40),
                $"hall {level}");
            Assert.True(player.Sees(() =>
            {
                player.World.RunAndWait(() => player.World.Get<Monsters>().KillAround(player.World.Accounts.GetOrCreate("Ann").Hero!));
                return cup.currentLevel == level;
            }, 40), $"lodger {level}");
            if (level < cup.maxLevel) Press(player, "m_GoOn");
        }
        Assert.True(treasures.HasReached(CupTreasureId, 1));
        Press(player, "m_Exit");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10020 && !StageLoad.Instance.isLoading, 40), "home");
        CloseCongratulation(player, "TreasureNewGotWin");
        Assert.False(treasures.newGotShowing);
    });

    /// <summary>The client announces a higher level of the abacus than it knows, so it must know the level from the login on.</summary>
    [Fact]
    public void The_view_of_the_abacus_announces_no_old_level() => Fresh.Run(static () =>
    {
        const int abacus = 303, saltback = 13046;
        using var player = Player.AtHome(60, prepare: static player => player.World.RunAndWait(() =>
        {
            var (treasures, hero) = (player.World.Get<PracticeWorld.Features.Treasures>(), player.World.Accounts.GetOrCreate("Ann").Hero!);
            treasures.AddTreasure(hero, abacus);
            treasures.OnNpcKilled(hero, saltback);
        }));
        Player.Net.SendInfo(new CA805_tagCMVIPKillNPCLVInfoSwitch { IsOn = 1 });
        Assert.False(player.Sees(static () => IsOpen("TreasureRegulusPopWin"), 2));
        Assert.Equal(3, Of<TreasureModel>().vipKillNPCTreasure.level);
    });

    [Fact]
    public void Thirty_answered_letters_earn_a_fashion_gift() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        int Letters() => player.World.Accounts.GetOrCreate("Ann").Hero!.Saved<Mail.Mailbox>().Mails.Count(static letter =>
            letter.Text.StartsWith("Ding") && letter.Items.Count == 3);
        player.World.RunAndWait(() =>
            player.World.ReportActivity(player.World.Accounts.GetOrCreate("Ann").Hero!, PracticeWorld.HeroActivity.AnsweredLetter, 29));
        Assert.Equal(0, Letters());
        player.World.RunAndWait(() =>
            player.World.ReportActivity(player.World.Accounts.GetOrCreate("Ann").Hero!, PracticeWorld.HeroActivity.AnsweredLetter, 5));
        player.World.RunAndWait(() =>
            player.World.ReportActivity(player.World.Accounts.GetOrCreate("Ann").Hero!, PracticeWorld.HeroActivity.AnsweredLetter, 40));
        Assert.Equal(1, Letters());

        // One pattern unlocks the piece, which the hero then wears.
        const int coat = 104;
        var dresses = Of<FashionDressModel>();
        AddToBag(player, FashionDressConfig.Get(coat)!.UnlockItemID, 1);
        Player.Net.SendInfo(new CA50B_tagCMCoatUp { CoatIndex = coat });
        Assert.True(player.Sees(() => dresses.GetFashionDressLevel(coat) == 1, 5));
        Assert.True(dresses.TryGetFashionDress(coat, out var dress));
        dresses.SetVirtualEquipFashionDress(dress.fashionDressType, coat);
        dresses.TryEquip();
        Assert.True(player.Sees(() => dresses.GetFashionDressEquipId(dress.fashionDressType) == coat, 5), "worn");
    });

    [Fact]
    public void A_pet_that_can_be_unlocked_has_a_red_point_at_the_button() => Fresh.Run(static () =>
    {
        const int egg = 3504, pet = 84006;
        using var player = Begin(62, isFree: true);
        AddToBag(player, egg, 1);
        MainScreenButton.OpenWindow("PetWin", 1);
        Assert.True(player.Sees(static () => UITestDriver.Find("breakLockBtn") is not null, 8));
        Assert.Equal(pet, Of<PetModel>().curPetId);
        Assert.True(UITestDriver.Find("breakLockBtn")!.FindBelow<RedpointBehaviour>()!.simpleRedpoint!.IsActiveInTree);
    });

    /// <summary>The window for companions prefers the page with the more important red point, unless the player asks for the mounts.</summary>
    [Fact]
    public void The_hint_about_mounts_leads_to_them_and_not_to_the_pets() => Fresh.Run(static () =>
    {
        const int egg = 3504;
        using var player = Begin(62, isFree: true);
        AddToBag(player, AppleId, 1);
        AddToBag(player, egg, 1);
        MainScreenButton.OpenWindow("PromoteDetailsWin");
        Press(player, "Level up your mounts");
        Assert.True(player.Sees(static () => IsOpen("MountWin"), 5));
    });

    /// <summary>Players had to press twice: once to close the list, and once for what they wanted.</summary>
    [Fact]
    public void A_button_beside_the_list_of_hints_is_pressed_at_once() => Fresh.Run(static () =>
    {
        using var player = Begin(62, isFree: true);
        var rewards = UITestDriver.GetClickPoint("WelfareBtn");
        MainScreenButton.OpenWindow("PromoteDetailsWin");
        Assert.True(player.Sees(static () => IsOpen("PromoteDetailsWin"), 5));
        player.Play.Wait(0.5).Click(rewards);
        Assert.True(player.Sees(static () => IsOpen("WelfareWin"), 5));
        Assert.False(IsOpen("PromoteDetailsWin"));
    });

    /// <summary>The first press on a piece puts it on, the second takes it off again, whether the hero has it or only tries it on.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Fashion_is_put_on_until_the_second_press(bool isOwned) => Fresh.Run(() =>
    {
        using var player = Begin(62, isFree: true);
        if (isOwned)
        {
            AddToBag(player, FashionDressConfig.Get(102)!.UnlockItemID, 1);
            Player.Net.SendInfo(new CA50B_tagCMCoatUp { CoatIndex = 102 });
            Assert.True(player.Sees(static () => Of<FashionDressModel>().IsFashionDressUnlock(102), 5));
        }
        MainScreenButton.OpenWindow("RolePanel", 2);
        FashionDressCell? second = null;
        Assert.True(player.Sees(() => (second = TreeRoots.FindComponents<FashionDressCell>().Find(static one => one.index == 102)) is not null, 8));
        player.Play.Wait(1);
        foreach (string tried in (string[])["", "dress_sunday_coat", ""])
        {
            Assert.Equal(tried, string.Concat(TreeRoots.FindComponents<ModelRenderer>().Select(static one => one.Owner.Name)
                .Where(static one => one.StartsWith("dress_"))));
            player.Play.Click(UITestDriver.GetClickPoint(second!.Owner, "piece")).Wait(0.5);
        }
    });

    /// <summary>After a piece of fashion was taken off, its details stay, so that the same button puts it on again.</summary>
    [Fact]
    public void Fashion_is_taken_off_and_put_on_again() => Fresh.Run(static () =>
    {
        const int first = 101, second = 102, third = 103, clothes = 1;
        using var player = Begin(62, isFree: true);
        var wardrobe = Of<FashionDressModel>();
        void Unlock(int piece)
        {
            AddToBag(player, FashionDressConfig.Get(piece)!.UnlockItemID, 1);
            Player.Net.SendInfo(new CA50B_tagCMCoatUp { CoatIndex = (uint)piece });
            Assert.True(player.Sees(() => wardrobe.IsFashionDressUnlock(piece), 5));
        }
        Unlock(first);
        Unlock(second);
        wardrobe.SetVirtualEquipFashionDress(clothes, second);
        wardrobe.TryEquip();
        Assert.True(player.Sees(() => wardrobe.GetFashionDressEquipId(clothes) == second, 5));

        // If the player opens the wardrobe for a piece that he has, he sees it on his hero, who wears another one.
        wardrobe.jumpFashionDress = first;
        MainScreenButton.OpenWindow("RolePanel", 2);
        Assert.True(player.Sees(static () => TreeRoots.FindComponents<ModelRenderer>().Any(static one => one.Owner.Name == "dress_straw_coat"), 3));
        // A new piece stays selected, so that the next press doesn't raise the one that the hero wears.
        Unlock(third);
        Assert.Equal((third, second), (wardrobe.GetSelectFashionDress(clothes), wardrobe.GetVirtualEquipFashionDress(clothes)));
        WindowCenter.Instance.Close<RolePanel>();
        player.Play.Wait(0.5);

        MainScreenButton.OpenWindow("RolePanel", 2);
        Press(player, "Take off");
        Press(player, "m_Wear");
        Assert.Equal(second, wardrobe.GetVirtualEquipFashionDress(clothes));
        Press(player, "Take off");
        WindowCenter.Instance.Close<RolePanel>();
        Assert.True(player.Sees(() => wardrobe.GetFashionDressEquipId(clothes) == 0, 5));
    });

    [Fact]
    public void Quests_complete_the_clues_for_a_treasure() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        var treasures = Of<TreasureModel>();
        static void Over(uint quest) => TestClient.Receive(new H0827_tagMissionDesc { MissionID = quest, MissionState = 3 });
        Over(1041);
        CloseCongratulation(player, "TreasureChapterWin");
        Over(1042);
        Assert.Equal(0.5f, treasures.GetClueProgress(101));
        Over(1043);
        Assert.True(player.Sees(static () => IsOpen("EffectToFaBaoWin"), 5));
        Assert.True(player.Sees(static () => !IsOpen("EffectToFaBaoWin"), 8));
        Assert.Equal(101, treasures.IsRequireUnlockAnim((int)TreasureCategory.Human));
    });

    // While a large window is open, the message about a treasure's new level must wait. Another hero of the player must not get it.
    [Fact]
    public void A_treasures_message_does_not_wait_for_the_next_hero() => Fresh.Run(static () =>
    {
        const string message = "TreasureRegulusPopWin";
        using var player = Begin(60, isFree: true);
        void ReachLevelBehindBag(ushort level)
        {
            WindowCenter.Instance.Open<KnapSackWin>();
            Assert.True(player.Sees(static () => IsOpen("KnapSackWin")));
            TestClient.Receive(new HA606_tagMCVIPKillNPCLVInfo { KillLV = level });
        }
        ReachLevelBehindBag(2);
        WindowCenter.Instance.Close<KnapSackWin>();
        Assert.True(player.Sees(static () => IsOpen(message), 5));
        WindowCenter.Instance.CloseImmediately(message);
        ReachLevelBehindBag(3);
        Of<TreasureModel>().OnSwitchAccount();
        WindowCenter.Instance.Close<KnapSackWin>();
        Assert.False(player.Sees(static () => IsOpen(message), 3));
    });

    // Both are in the same place. The hero reaches the level with the last enemies, while he still picks up the drops.
    [Fact]
    public void A_treasures_message_gives_way_to_the_result_of_a_dungeon() => Fresh.Run(static () =>
    {
        const string message = "TreasureRegulusPopWin";
        using var player = Begin(60, isFree: true);
        new Dungeons.DungeonExpUpVictoryWinShow().Open(nameof(DungeonExpUpVictoryWin));
        DungeonOpenTimeConfig.Get(MapIds.FairyLand)!.DelayTime = 2000;
        TestClient.Receive(new HA606_tagMCVIPKillNPCLVInfo { KillLV = 2 });
        Assert.True(player.Sees(static () => IsOpen(message), 1));
        Assert.True(player.Sees(static () => UITestDriver.Find("Victory") is not null, 2));
        player.Play.Wait(0.2);
        Assert.False(player.Sees(static () => IsOpen(message), 3));
        WindowCenter.Instance.Close<DungeonExpUpVictoryWin>();
        Assert.True(player.Sees(static () => IsOpen(message), 3));
    });

    [Fact]
    public void A_hero_without_wings_sees_no_refinement() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        WindowCenter.Instance.Open<WingRefiningWin>();
        Assert.True(player.Sees(static () => UITestDriver.Find("EquipFirstTxt") is not null));
        Assert.Null(UITestDriver.Find("Refinement:"));
    });

    [Fact]
    public void Dragging_a_treasure_turns_the_ring_and_does_not_open_it() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        WindowCenter.Instance.Open<TreasureSelectWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Press")));
        player.Play.Wait(1);
        var ring = UITestDriver.Find("m_Ring")!.Get<TreasureRing>()!;
        int front = ring.FrontTreasure;
        player.Play.Drag("m_Press", new(-60, 0)).Wait(1);
        Assert.True(IsOpen("TreasureSelectWin"));
        player.Play.Drag("m_Press", new(-600, 0)).Wait(1);
        Assert.NotEqual(front, ring.FrontTreasure);
    });
}
