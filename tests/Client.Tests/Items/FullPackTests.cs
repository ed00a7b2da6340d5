using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>All packs of the hero are full. Whatever he requests then must reach him, by mail if necessary, or cost him nothing.</summary>
public class FullPackTests
{
    const int BladeId = 11201, PotionId = 3003, BeastEquipId = 9212, SoulBox = 9394, BeastBox = 9265;

    static int AuctionItemId { get; } = ServerTables<AuctionItemConfig>.All.First(static row => row.ItemType == 1).ItemID;
    static int Soul { get; } = ServerTables<ItemConfig>.All.First(static row => row.Type == 62).ID;
    static int Rune { get; } = ServerTables<ItemConfig>.All.First(static row => row.Type == 30).ID;

    static int CountItems(Hero hero) =>
        new[] { PackType.Item, PackType.Warehouse, PackType.Treasure, PackType.Equip, PackType.DogzItem, PackType.DogzEquip }
            .Sum(pack => Server.GetPack(hero, pack).Values.Sum(static one => one.Count))
        + new[] { PackType.RunePack, PackType.GatherSoul }.Sum(pack => VirtualPacks.GetPack(hero, pack).Count);

    static int CountMailedItems(Hero hero) => hero.Saved<Mail.Mailbox>().Mails.Sum(static letter => letter.Items.Sum(static one => one.Count));
    static long SumMoney(Hero hero) => Enum.GetValues<Money>().Distinct().Sum(money => (long)Wallet.GetAmount(hero, money));
    static byte GridOf(Hero hero, int item, PackType pack = PackType.Item) =>
        (byte)Server.GetPack(hero, pack).First(one => one.Value.Item == item).Key;

    static void FillPacks(TestWorld world)
    {
        var packs = world.Get<Server>();
        foreach (int thing in (int[])[BladeId, BeastEquipId, Rune, Soul]) while (packs.TryAdd(world.Hero, thing)) { }
        foreach (var pack in (PackType[])[PackType.Warehouse, PackType.Treasure]) while (packs.TryAdd(world.Hero, BladeId, 1, pack)) { }
    }

    /// <summary>
    /// Makes a request with full packs. Describes the change of items in packs and in mails, whether money was paid, and the notice that the
    /// player gets.
    /// </summary>
    static string Try(Action<TestWorld>? has, Action<TestWorld> asks)
    {
        using var world = new TestWorld(120);
        world.Do(() =>
        {
            foreach (var money in Enum.GetValues<Money>().Distinct()) world.Get<Wallet>().Add(world.Hero, money, 100_000);
            has?.Invoke(world);
            FillPacks(world);
            world.Sent.Clear();
        });
        var (things, posted, money) = (CountItems(world.Hero), CountMailedItems(world.Hero), SumMoney(world.Hero));
        asks(world);
        string paid = SumMoney(world.Hero) < money ? ", paid" : "";
        return $"{CountItems(world.Hero) - things:+0;-0;0} here, {CountMailedItems(world.Hero) - posted:+0;-0;0} by letter{paid}: {world.Last<H0212_tagNotifyCode>()?.Msg}";
    }

    static Action<TestWorld> Has(int item, int count = 1, PackType pack = PackType.Item) =>
        world => world.Get<Server>().TryAdd(world.Hero, item, count, pack);
    static Action<TestWorld> Asks(Func<Hero, GameNetPackBasic> request) => world => world.Ask(request(world.Hero));
    static Action<TestWorld> Buys(Func<StoreConfig, bool> what) =>
        Asks(_ => new C0803_tagCBuyItemList { BuyItemIndex = (ushort)ServerTables<StoreConfig>.All.First(what).ID, BuyCount = 2 });
    static Action<TestWorld> Uses(int item) => Asks(hero => new CA323_tagCMUseItems { ItemIndex = GridOf(hero, item), UseCnt = 1 });

    [Fact]
    public void With_full_packs_nothing_is_lost_or_paid_in_vain() => Fresh.Run(static () =>
    {
        int most = ServerTables<ItemConfig>.Get(PotionId)!.PackCount;
        int wordBox = ServerTables<ChestsConfig>.All.First(static row => Runes.Rules.GetBoxContent(row.BoxID).Length > 0).BoxID;
        var recipe = ServerTables<ItemCompoundConfig>.All.First(static row =>
            row is { unfixedItemCount: 0, successRate: >= 10000, levelNeed: <= 120, itemID.Length: 1 });
        (string What, string Happens, Action<TestWorld>? Has, Action<TestWorld> Asks)[] cases =
        [
            ("buys draughts", "0 here, +2 by letter, paid: Post_Follows", null,
                Buys(static good => good is { ShopType: (int)StoreFunc.Potions, ItemCnt: <= 1 })),
            ("has room on a stack", "+1 here, 0 by letter: ", Has(PotionId, most - 1),
                static world => world.Do(() => world.Get<Mail>().GiveOrMail(world.Hero, PotionId))),
            ("has not quite enough", "0 here, +2 by letter: Post_Follows", Has(PotionId, most - 1),
                static world => world.Do(() => world.Get<Mail>().GiveOrMail(world.Hero, PotionId, 2))),
            ("opens a chest", "0 here, 0 by letter: BagFull", Has(3302), Uses(3302)),
            ("opens a box of words", "0 here, 0 by letter: RuneBagFull", Has(wordBox), Uses(wordBox)),
            ("opens a box of souls", "0 here, 0 by letter: SoulBagFull", Has(SoulBox), Uses(SoulBox)),
            ("opens a box for beasts", "0 here, 0 by letter: DogzBagFull", Has(BeastBox), Uses(BeastBox)),
            ("composes", $"-{recipe.itemCount[0]} here, +1 by letter: Post_Follows", Has(recipe.itemID[0], recipe.itemCount[0] + 1),
                Asks(_ => new CA303_tagCMItemCompound { ID = (uint)recipe.id, CompoundCnt = 1 })),
            ("takes off his weapon", "0 here, 0 by letter: BagFull", null,
                Asks(static hero => new C0704_tagCUnEquipItem { EquipIndex = (byte)Server.GetPack(hero, PackType.Equip)
                    .First(static one => one.Value.Row.EquipPlace == 1).Key })),
            ("puts into the depot", "0 here, 0 by letter: DepotFull", Has(PotionId, 5),
                Asks(static hero => new C0C01_tagCPutItemInWarehouse { ItemIndex = GridOf(hero, PotionId), Count = 5 })),
            ("takes out of the depot", "0 here, 0 by letter: BagFull", Has(PotionId, 5, PackType.Warehouse),
                Asks(static hero => new C0C02_tagCGetItemInWarehouse { WarehouseIndex = GridOf(hero, PotionId, PackType.Warehouse), Count = 5 })),
            ("draws", "0 here, 0 by letter: ", null,
                Asks(static _ => new CA568_tagCMRequestTreasure { TreasureType = 1, CostType = XBFuncSet.ByMoney })),
            ("empties the chest of draws", "0 here, 0 by letter: ", null,
                Asks(static _ => new CA309_tagCMDropItemToOtherPack { SrcBackpack = (byte)PackType.Treasure, DesBackPack = (byte)PackType.Item,
                    IsAll = 1 })),
            ("signs in", "0 here, +2 by letter: Post_Follows", null, Asks(static _ => new CA509_tagCMDaySign())),
            ("wins a dungeon", "0 here, +4 by letter: Post_Follows", null,
                static world => world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.WonDungeon))),
            ("takes off a soul", "0 here, 0 by letter: ", null, Asks(static _ => Moves(PackType.InterimPack, PackType.GatherSoul))),
            ("undresses a beast", "0 here, 0 by letter: ", null,
                Asks(static hero => new CA5C1_tagCMDogzUnEquipItem { DogzID =
                    (byte)DogzConfig.GetBeastByGrid(Server.GetPack(hero, PackType.DogzEquip).Keys.First()) })),
            ("takes back what he offered", "0 here, +1 by letter: ",
                static world => world.Get<Server>().TryAdd(world.Hero, AuctionItemId, template: Auctions.CreateFoundItem(world.Hero, AuctionItemId)),
                CancelAuction),
            ("picks a herb", "0 here, +1 by letter: Post_Follows", null, PickUpDrops),
        ];
        Assert.Equal(cases.Select(static one => $"{one.What}: {one.Happens}"), cases.Select(static one => $"{one.What}: {Try(one.Has, one.Asks)}"));
    });

    static C073D_tagCPackItemExchange Moves(PackType from, PackType to) => new() { SrcBackpack = (byte)from, DesBackPack = (byte)to };

    static void CancelAuction(TestWorld world)
    {
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = GridOf(world.Hero, AuctionItemId), SellCount = 1 });
        world.Do(() => FillPacks(world));
        world.Ask(new CB515_tagCMUnsellAuctionItem { ItemGUID = world.Get<Auctions>().AllListings.Single(lot => lot.Seller == world.Hero.ID).Guid });
    }

    static void PickUpDrops(TestWorld world)
    {
        const int moonHerb = 83001;
        world.Do(() => world.Get<Gatherings>().OnMapEntered(world.Hero));
        var herb = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == moonHerb);
        world.Do(() => (world.Hero.X, world.Hero.Y) = (herb.PosX, herb.PosY));
        world.Ask(new C0801_tagCNPCTalk { NPCID = herb.ObjID });
        world.Wait(3);
    }

    [Fact]
    public void Money_and_experience_stop_at_their_maximum() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(200);
        var hero = world.Hero;
        world.Do(() =>
        {
            for (int i = 0; i < 2; i++)
            {
                world.Get<Experience>().AddExp(hero, uint.MaxValue - 5);
                world.Get<Wallet>().Add(hero, Money.Copper, uint.MaxValue - 5);
            }
        });
        var record = new H0102_tagCDBPlayer();
        world.Do(() => { world.Get<Experience>().FillRecord(hero, record); world.Get<Wallet>().FillRecord(hero, record); });
        Assert.Equal((200, uint.MaxValue, uint.MaxValue), (hero.Level, record.TotalExp, record.Silver));
    });
}
