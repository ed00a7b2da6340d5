using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Equipment;

public class EquipSetTests
{
    static EquipModel Sets => EquipModel.Instance;
    static PackModel Bag => PackModel.Instance;

    static void Give(Player player, params int[] items)
    {
        foreach (int item in items)
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), item));
        Assert.True(player.Sees(() => items.All(static item => Bag.GetItemByID(PackType.Item, item, true) is not null)));
    }

    [Fact]
    public void The_best_equipment_is_put_on_at_once() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@20");
        Assert.Equal([1, 2, 3, 4], Sets.GetUnLockedEquipSets());
        Assert.True(Sets.GetFightPoint(3) > 0);
        // A better weapon, and another one for a set that the hero's realm has not unlocked.
        Give(player, 11321, 11501);
        var blade = Bag.GetItemByID(PackType.Item, 11321, true)!.guid;
        Assert.Equal((1, RedPointState.Simple), (Sets.CompareToCurrent(blade), Sets.GetEquipSet(3)!.redpoint.state));
        // It has the rare attributes that shops show.
        Assert.Equal(ItemTipUtility.GetLegendProperty(11321).properties, ItemTipUtility.GetLegendProperty(blade).properties);
        Sets.SelectSet(3);
        Assert.Equal(2, Sets.candidateEquips.Count);
        int before = Sets.fightPoint.value, criticalChance = PlayerDatas.Instance.extersion.SuperHitRate;
        Sets.OneKeyPutOn(3);
        Assert.True(player.Sees(() => Sets.GetEquip(new(3, 1)) == blade));
        Assert.True(Sets.fightPoint.value > before);
        Assert.True(player.Sees(() =>
            PlayerDatas.Instance.extersion.SuperHitRate == criticalChance + ItemTipUtility.GetLegendProperty(11321).properties![0].y));
        Assert.Equal(RedPointState.None, Sets.GetEquipSet(3)!.redpoint.state);

        Sets.SetAppearance(3);
        Assert.True(player.Sees(static () => Sets.GetAppearance().weapon == 11321 && Sets.isAppearanceLevel.value));
    });

    /// <summary>
    /// A notice says that the slot keeps what the old piece has reached. Its two names once belonged to different slots if the hero had put on
    /// several pieces at once.
    /// </summary>
    [Fact]
    public void The_notice_about_a_replaced_piece_names_two_of_the_same_slot() => Fresh.Run(static () =>
    {
        const int set = 5, firstPiece = 11521, pieces = 8;
        using var player = Player.AtHome(62);
        ItemModel[] worn = [.. Enumerable.Range(1, pieces).Select(static place => Bag.GetItemByGuid(Sets.GetEquip(new(set, place)))!)];
        foreach (var piece in worn)
            GameNetSystem.Instance.SendInfo(new CA301_tagEquipPlus { PackType = (byte)PackType.Equip, ItemIndex = (ushort)piece.gridIndex });
        string[] oldNames = [.. worn.Select(static piece => piece.config!.ItemName)];
        Give(player, [.. Enumerable.Range(firstPiece, pieces)]);
        Sets.OneKeyPutOn(set);
        Assert.True(player.Sees(static () => ScreenProbe.Find("has replaced") is not null));
        var notice = ScreenProbe.Find("has replaced")!.Value.Text;
        Assert.Contains(oldNames.Index(),
            old => notice.Contains(old.Item) && notice.Contains(ItemConfig.Get(firstPiece + old.Index)!.ItemName));
    });

    /// <summary>
    /// The set in which the last piece was put on stays selected. The window once showed its power from that moment, and the same set to the next
    /// hero who logged in.
    /// </summary>
    [Fact]
    public void The_equipment_window_shows_a_set_as_it_is_now() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(20);
        static void OpenWindow(Player player)
        {
            WindowCenter.Instance.Open<RealmEquipWin>();
            Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RealmEquipWin>()));
        }
        Give(player, 11321);
        ItemOperateUtility.Instance.PutOnItem(Bag.GetItemByID(PackType.Item, 11321, true)!.guid);
        Assert.True(player.Sees(static () => Sets.GetAppearance(3).weapon == 11321));
        int before = Sets.GetFightPoint(3);
        EquipStrengthModel.Instance.SendEquip(EquipSet.ClientPlaceToServerPlace(new(3, 1)), 1);
        Assert.True(player.Sees(() => Sets.GetFightPoint(3) > before));
        OpenWindow(player);
        Assert.Equal((3, Sets.GetFightPoint(3)), (Sets.selectedLevel.value, Sets.fightPoint.value));

        WindowCenter.Instance.CloseImmediately(nameof(RealmEquipWin));
        Sets.selectedLevel.value = 3;
        PlayerDatas.Instance.baseData.realmLevel = 1;
        OpenWindow(player);
        Assert.Equal(1, Sets.selectedLevel.value);
    });

    /// <summary>The player has asked for the best piece for a slot. While he looks at the others, the hero finds another one.</summary>
    [Fact]
    public void The_open_list_of_pieces_keeps_its_place_and_the_recommended_one() => Fresh.Run(static () =>
    {
        const int blade = 11321, set = 3;
        using var player = Player.AtHome(20);
        Give(player, [.. Enumerable.Repeat(blade, 15)]);
        WindowCenter.Instance.Open<RealmEquipWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RealmEquipWin>()));
        Sets.SelectSet(set);
        player.Play.Wait(0.5);
        Sets.RecommendCandidateEquip(new(set, 1));
        player.Play.Wait(0.5);
        var list = WindowCenter.Instance.Get<RealmEquipWin>()!.Owner.FindBelow<CandidateEquipWidget>()!.Owner.FindBelow<CyclicScroll>()!;
        var (recommended, pieces) = (Sets.candidateEquips[0].guid, Sets.candidateEquips.Count);
        list.MoveToCenter(pieces / 2);
        player.Play.Wait(1);
        int first = list.preIndex;
        Give(player, blade + 1);
        player.Play.Wait(0.5);
        Assert.Equal((pieces + 1, first), (list.dataCount, list.preIndex));
        Assert.Equal((recommended, true), (Sets.candidateEquips[0].guid, Sets.candidateEquips[0].selected.value));
    });

    /// <summary>The store has many pages, so the link to it must lead to the piece. It once opened the first page.</summary>
    [Fact]
    public void The_way_from_a_slot_to_the_store_shows_a_piece_for_it() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(150);
        WindowCenter.Instance.Open<RealmRecommandEquipWin>();
        player.Play.Wait(0.5).Click("m_GetWays").Wait(0.5).Click("Can be bought.");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>() && ScreenProbe.Find("Shipwright's Blade") is not null));
    });

    /// <summary>The client shows the hero's power as the server sent it last, so the server must report when a worn piece expires.</summary>
    [Fact]
    public void An_expired_piece_no_longer_counts() => Fresh.Run(static () =>
    {
        const int guard = 1801, slot = 14;
        using var world = new TestWorld();
        uint GetShownPower() => world.Sent.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static record => record.RefreshType)
            .Last(static one => one.RefreshType == (byte)PlayerDataType.FightPower).Value;
        // First the hero receives the titles of his level.
        world.Wait(5);
        world.Do(() =>
        {
            PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip)[slot] = new() { Item = guard, Ends = Clocks.Now.AddSeconds(30) };
            world.Get<PracticeWorld.Features.HeroHealth>().SendAttributes(world.Hero);
        });
        uint before = GetShownPower();
        // The player is away when it expires.
        world.Do(() => (world.Hero.IsInWorld, world.Hero.OnSent) = (false, null));
        world.Wait(31);
        world.Do(() => (world.Hero.IsInWorld, world.Hero.OnSent) = (true, world.Sent.Add));
        world.Wait(1);
        Assert.True(GetShownPower() < before);

        // It lies in the bag now, where the client offers to extend its time. Then it can be worn again.
        byte place = byte.Parse(world.Sent.OfType<H0212_tagNotifyCode>().Single(static notice => notice.Msg == "Guardian_Timeout").Pars[1].Msg);
        world.Do(() => world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.BoundDiamonds, 60));
        world.Ask(new CA307_tagCMItemRenew { ItemIndex = place, MoneyType = (byte)Money.BoundDiamonds });
        world.Ask(new C0703_tagCEquipItem { ItemIndex = place });
        Assert.Equal(before, GetShownPower());
    });

    /// <summary>The practice world must know all attributes that a player can get. Others would have no effect.</summary>
    [Fact]
    public void All_attributes_have_an_effect() => Assert.Empty(
        ServerTables<FamilyTechConfig>.All.Select(static row => row.attrType)
            .Concat(ServerTables<LegendPropertyValueConfig>.All.SelectMany(static row => row.previewValue).Select(static one => one.x))
            .Concat(ServerTables<EquipShenAttrConfig>.All.SelectMany(static row => row.LegendAttrID.Concat(row.ShenAttrID)))
            .Concat(ServerTables<SpiritWeaponConfig>.All.SelectMany(static row => row.AttrIDList))
            .Except(typeof(HeroAttributes).GetFields().Where(static field => field.IsLiteral)
                .Select(static field => (int)field.GetRawConstantValue()!)));

    /// <summary>The details of wings and guards list these beside the attributes of the item, which are all that the hero gets.</summary>
    [Fact]
    public void Wings_and_guards_promise_only_their_own_attributes() => Assert.Empty(ServerTables<SpiritWeaponConfig>.All
        .SelectMany(static row => row.AttrIDList.Zip(row.AttrValueList).Except(ServerTables<ItemConfig>.Get(row.ItemID)!.Effects)));

    [Fact]
    public void Suit_effects_are_activated_step_by_step() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@20");
        Give(player, 11321, 11322);
        Sets.OneKeyPutOn(3);
        Assert.True(player.Sees(static () => Sets.GetSuitLevel(3, EquipSuitType.TwoSuit) == 0));
        Assert.Equal((-1, 0, RedPointState.Simple),
            (Sets.GetSuitLevel(3, EquipSuitType.FiveSuit), Sets.GetSuitRepoindStar(3), Sets.GetEquipSet(3)!.redpoint.state));
        GameNetSystem.Instance.SendInfo(new CA5C6_tagCMEquipPartSuiteActivate { ClassLV = 3, SuiteID = 103, SuiteCount = 2 });
        Assert.True(player.Sees(static () => Sets.GetSuitRepoindStar(3) == -1));
        Assert.Equal(RedPointState.None, Sets.GetEquipSet(3)!.redpoint.state);
    });

    [Fact]
    public void A_single_hat_of_a_higher_set_doesn_t_replace_the_visible_one() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(20);
        world.Do(() =>
        {
            var worn = PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Equip);
            int highest = worn.Values.Max(static piece => piece.Row.LV);
            Assert.Equal(highest, PracticeWorld.Features.EquipSuits.GetShownSet(world.Hero));
            foreach (var (slot, piece) in worn.ToArray())
                if (piece.Row.LV == highest && piece.Row.EquipPlace != (int)RoleEquipType.Hat) worn.Remove(slot);
            Assert.Equal(highest - 1, PracticeWorld.Features.EquipSuits.GetShownSet(world.Hero));
        });
    });

    /// <summary>The last of its eight pieces makes the difference.</summary>
    [Fact]
    public void A_complete_suit_gleams() => Fresh.Run(static () =>
    {
        const int set = 3, firstPiece = 11321, pieces = 8, gleam = 75002;
        static bool Gleams() => TreeRoots.FindComponents<SFXController>().Any(static one => one.Owner.IsActiveInTree && one.config?.id == gleam);
        static void PutOn(Player player, int place)
        {
            Give(player, firstPiece + place - 1);
            ItemOperateUtility.Instance.PutOnItem(Bag.GetItemByID(PackType.Item, firstPiece + place - 1, true)!.guid);
            Assert.True(player.Sees(() => Bag.GetItemByGuid(Sets.GetEquip(new(set, place)))?.itemId == firstPiece + place - 1));
        }
        using var player = Player.AtHome(32);
        Sets.SetAppearance(set);
        for (int place = 1; place < pieces; place++) PutOn(player, place);
        Assert.False(Gleams());
        PutOn(player, pieces);
        Assert.True(player.Sees(Gleams));
    });
}

/// <summary>The hero has two equipment sets, and more items in the bag.</summary>
sealed class KnapSackWinShow : WindowShow
{
    public override void Open(string window)
    {
        foreach (int item in (int[])[3003, 3004, 3021, 3201, 3211, 3301, 3306, 12321, 12322, 12103, 12501, 11321])
            Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(Player.World.Heroes.First(), item, 3));
        Player.Sees(static () => false, 0.5);
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>A weapon of the third set.</summary>
sealed class EquipStarEffectTipWinShow : WindowShow
{
    public override void Open(string window)
    {
        new KnapSackWinShow { Player = Player }.Open("KnapSackWin");
        EquipModel.Instance.OneKeyPutOn(3);
        Player.Sees(static () => false, 1);
        WindowCenter.Instance.CloseImmediately("KnapSackWin");
        EquipStarEffectTipModel.Instance.Preview(new(3, 1));
    }
}

/// <summary>The hero's suit is half complete, and the bag has more items for it.</summary>
sealed class RealmEquipWinShow : WindowShow
{
    public override void Open(string window)
    {
        new KnapSackWinShow { Player = Player }.Open("KnapSackWin");
        var sets = EquipModel.Instance;
        sets.SelectSet(1);
        sets.OneKeyPutOn(1);
        Player.Sees(static () => false, 1);
        sets.isOpenSuiteAttrRect = true;
        WindowCenter.Instance.CloseImmediately("RealmEquipWin");
        sets.SelectSet(3);
        WindowCenter.Instance.Open(window);
    }

    public override void Ready()
    {
        Player.Sees(static () => false, 0.5);
        EquipModel.Instance.RecommendCandidateEquip(new(3, 1));
        Player.Sees(static () => false, 0.2);
    }
}
