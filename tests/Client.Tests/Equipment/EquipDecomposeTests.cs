using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Equipment;

public class EquipDecomposeTests
{
    [Fact]
    public void Decomposing_equipment_gives_experience_and_a_bonus_every_50_pieces() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var hero = world.Hero;
        var piece = ServerTables<ItemConfig>.Get(11504)!;
        int exp = ServerTables<PetEatEquipConfig>.All.First(static row => row.EquipColor == 2 && row.EquipClass == 5).Exp;
        HA31C_tagMCEquipDecomposeInfo Decompose(int count)
        {
            world.Do(() => { Store.GetPack(hero, PackType.Item).Clear(); world.Get<Store>().TryAdd(hero, piece.ID, count); });
            int[] grids = [.. Store.GetPack(hero, PackType.Item).Keys];
            // A grid that is listed twice counts once, and an empty grid doesn't count.
            world.Ask(new CA32C_tagCMEquipDecompose { IndexList = [(ushort)grids[0], .. grids.Select(static grid => (ushort)grid), 200],
                ItemIDList = [.. Enumerable.Repeat((uint)piece.ID, grids.Length + 2)] });
            return world.Last<HA31C_tagMCEquipDecomposeInfo>()!;
        }
        var record = Decompose(3);
        Assert.Equal((3, true), (record.DecomposeCnt, record.LV > 0 || record.Exp == 3 * exp));
        uint before = Wallet.GetAmount(hero, Money.TreasureMarks);
        for (int left = 47; left > 0; left -= 12) record = Decompose(Math.Min(12, left));
        Assert.Equal((0, before + 10), (record.DecomposeCnt, Wallet.GetAmount(hero, Money.TreasureMarks)));
        Assert.True(record.LV > 0);
    });

    /// <summary>Other players would pay for it. A full bag would stop the quests, so then it is sent by mail.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Equipment_that_can_be_auctioned_is_not_dismantled_automatically(bool isBagFull) => Fresh.Run(() =>
    {
        const int coat = 11504, rareBoots = 11521;
        using var world = new TestWorld(60);
        var (hero, bag) = (world.Hero, Store.GetPack(world.Hero, PackType.Item));
        world.Do(bag.Clear);
        void Find() => world.Do(() =>
        {
            Store.PutItem(hero, PackType.Item, Auctions.CreateFoundItem(hero, rareBoots));
            while (isBagFull && world.Get<Store>().TryAdd(hero, 3006, 99)) { }
            if (!isBagFull) world.Get<Store>().TryAdd(hero, coat);
        });
        void Dismantle(bool isAuto) => world.Ask(new CA32C_tagCMEquipDecompose
        {
            IndexList = [.. bag.Keys.Select(static grid => (ushort)grid)], ItemIDList = [.. bag.Values.Select(static one => (uint)one.Item)],
            IsAuto = (byte)(isAuto ? 1 : 0),
        });
        for (int pieces = 1; pieces <= 2; pieces++)
        {
            Find();
            Dismantle(isAuto: true);
            // The second piece is added to the mail with the first one. Otherwise a night with a full bag would fill the mailbox.
            var mailed = hero.Saved<PracticeWorld.Features.Mail.Mailbox>().Mails.SingleOrDefault(static mail => mail.HasAttachments)?.Items ?? [];
            Assert.All(mailed, static one => Assert.True(one is { Item: rareBoots, CanBeAuctioned: true }));
            Assert.Equal((0, isBagFull ? 0 : pieces, isBagFull ? pieces : 0), (Store.Count(hero, coat), Store.Count(hero, rareBoots), mailed.Count));
        }
        Dismantle(isAuto: false);
        Assert.Equal(0, Store.Count(hero, rareBoots));
    });

    /// <summary>The settings are 0 until the player has selected a quality. 111 stands for none, 311 for blue and lower.</summary>
    [Theory, InlineData(0, 1), InlineData(111, 3), InlineData(311, 2)]
    public void Offline_equipment_is_dismantled_up_to_the_selected_quality(int settings, int kept) => Fresh.Run(() =>
    {
        // The robes are for another job. The hat is better than the one that the hero wears in its set, but he also has hats of higher sets.
        const int blueRobe = 12504, purpleRobe = 12524, purpleHat = 11523;
        using var world = new TestWorld(60);
        world.Ask(new CA32D_tagCMDecomposeSeting { Seting = (uint)settings });
        List<ItemStack> found = [.. ((int[])[blueRobe, purpleRobe, purpleHat]).Select(static item => new ItemStack { Item = item })], left = [];
        world.Do(() => left = world.Get<EquipDecompose>().DecomposeUseless(world.Hero, found));
        Assert.Equal(kept, left.Count);
    });

    [Fact]
    public void The_result_covers_a_full_bag_and_its_notice_closes() => Fresh.Run(static () =>
    {
        const int Boots = 11504, Count = 56;
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        var packs = PackModel.Instance;
        player.World.RunAndWait(() =>
        {
            Store.GetPack(player.World.Heroes.First(), PackType.Item).Clear();
            for (int i = 0; i < Count; i++) player.World.Get<Store>().TryAdd(player.World.Heroes.First(), Boots);
        });
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, Boots) == Count, 8));
        var piece = ItemConfig.Get(Boots)!;
        int exp = PetEatEquipConfig.GetEquipColorAndEquipClass(piece.ItemColor, piece.LV)!.Exp;
        foreach (var item in packs.GetDevourModellist()!) packs.AddSelectDevourModellist(item);
        Assert.True(packs.SendEquipdevourQuest(auto: false));
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, Boots) == 0, 5));
        player.Sees(static () => false, 0.5);
        Assert.Equal((Count * exp, 10), (packs.addDecomposeExp, packs.getItems?.Sum(static one => one.Count)));

        EquipDecomposeBehaviour? FindNoticeAfterReturn()
        {
            WindowCenter.Instance.Close<MainInterfaceWin>();
            player.Sees(static () => !WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 3);
            WindowCenter.Instance.Open<MainInterfaceWin>();
            player.Sees(static () => false, 1);
            return UITestDriver.Find(nameof(EquipDecomposeBehaviour))?.Get<EquipDecomposeBehaviour>();
        }
        packs.isAutoDecompose = true;
        FindNoticeAfterReturn()!.Dismiss();
        Assert.Null(FindNoticeAfterReturn());

        // The result window follows what is dismantled automatically while it is open.
        WindowCenter.Instance.Open<DecomposeGetItemWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DecomposeGetItemWin>(), 3));
        PackageRegedit.Distribute(new HA31C_tagMCEquipDecomposeInfo { LV = (byte)(packs.decomposeLv - 1), Exp = (uint)packs.decomposeExp + 7 });
        Assert.Equal(7, packs.addDecomposeExp);
        Assert.NotNull(UITestDriver.Find(Language.Get("Devour_Done", packs.recordAutoDecomNum, 7)));
        // After a reconnect the server reports the same level and experience again.
        var report = new HA31C_tagMCEquipDecomposeInfo { LV = (byte)(packs.decomposeLv - 1), Exp = (uint)packs.decomposeExp };
        packs.OnBeforePlayerDataInitialize();
        PackageRegedit.Distribute(report);
        Assert.Equal(0, packs.addDecomposeExp);
    });
}

abstract class EquipDecomposeShow : WindowShow
{
    protected void FillBag()
    {
        Player.World.RunAndWait(() =>
        {
            foreach (int item in (int[])[11504, 11504, 11503, 12504, 12504]) Player.World.Get<Store>().TryAdd(Player.World.Heroes.First(), item, 2);
        });
        Player.Sees(static () => false, 0.5);
    }
}

sealed class EquipDevourWinShow : EquipDecomposeShow
{
    public override void Open(string window)
    {
        FillBag();
        base.Open(window);
    }

    public override void Ready() => PackModel.Instance.SetColorSelect(PackModel.EquipColorType.Blue);
}

sealed class DecomposeGetItemWinShow : EquipDecomposeShow
{
    public override void Open(string window)
    {
        FillBag();
        var packs = PackModel.Instance;
        packs.SendEquipdevourQuest(true);
        Player.Sees(static () => false, 0.5);
        PackageRegedit.Distribute(new HA31C_tagMCEquipDecomposeInfo
            { LV = (byte)(packs.decomposeLv - 1), Exp = (uint)packs.decomposeExp + 90, GetItemData = "[{\"ItemID\":2125,\"Count\":10}]" });
        base.Open(window);
    }
}
