using System.Reflection;
using Client.Tests.Items;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>An auction house with one lot of the hero's guild, one for all players, and one item on the hero's watch list.</summary>
abstract class AuctionShow : WindowShow
{
    protected const int SwordId = 11521;

    protected PracticeServer World => Player.World;
    protected Hero Hero => World.Accounts.Heroes.First();

    public override void Open(string window)
    {
        World.RunAndWait(() =>
        {
            var auctions = World.Get<Auctions>();
            var guilds = World.Get<Guilds>();
            if (guilds.GetGuild(Hero) is null) guilds.AddHero(Hero, guilds.All[0], GuildData.DeputyDuty);
            World.Get<PracticeWorld.Features.Wallet>().Add(Hero, Money.BoundDiamonds, 500);
            auctions.OfferLoot(guilds.GetGuild(Hero)!.Id, Hero.ID, [Hero.ID, 9201, 9202], [new(3303), new(3232, 5)]);
            auctions.OfferLoot(0, Hero.ID, [], [new(3502)]);
            World.Handle(Hero, new CB518_tagCGAttentionAuctionItemChange { ItemID = 3303, IsAttention = 1 });
            auctions.OnUpdate(2);
            World.Handle(Hero, new CB510_tagCGQueryAuctionItem { FromItemGUID = "", QueryDir = 1, QueryCount = 10 });
        });
        base.Open(window);
    }
}


/// <summary>Equipment of one class only.</summary>
sealed class FullServiceAuctionWinShow : AuctionShow
{
    public override void Ready()
    {
        AuctionModel.Instance.selectClassifyId = 2;
        Player.Sees(() => AuctionModel.Instance is var model && model.GetServerAuctionItems() is { Count: > 0 } all
            && all.All(guid => model.TryGetAuctionItem(guid, out var one) && one.item!.EquipPlace > 0), 3);
        WindowCenter.Instance.Get<FullServiceAuctionWin>()!.DisplayChildClassify(0);
    }
}

sealed class FamilyAuctionWinShow : AuctionShow;
sealed class MyAuctionWinShow : AuctionShow;
sealed class MyFocusWinShow : AuctionShow;
sealed class AuctionHouseWinShow : AuctionShow;

class AuctionShelfWinShow : AuctionShow
{
    public override void Open(string window)
    {
        World.RunAndWait(() => World.Get<PracticeWorld.Features.Packs>().TryAdd(Hero, SwordId,
            template: new() { Item = SwordId, CanBeAuctioned = true }));
        Assert.True(Player.Sees(static () => Bag.Packs.GetItemByID(PackType.Item, SwordId, true) is not null, 5));
        AuctionHelpModel.Instance.ItemModel = Bag.Packs.GetItemByID(PackType.Item, SwordId, true);
        WindowCenter.Instance.Open(window);
    }
}

sealed class AuctionBetterConfirmWinShow : AuctionShelfWinShow
{
    public override void Open(string window)
    {
        AuctionBetterConfirmWin.remindType = 2;
        base.Open(window);
    }
}

sealed class TransactionRecordWinShow : WindowShow
{
    public override void Ready()
    {
        ReceiveRecords();
        typeof(TransactionRecordWin).GetMethod("Choose", BindingFlags.Instance | BindingFlags.NonPublic)!
            .Invoke(WindowCenter.Instance.Get<TransactionRecordWin>(), [(int)Sales]);
    }

    const byte Sales = 1;
    /// <summary>The results that a sale can have, as in <see cref="TransactionRecordCell"/>.</summary>
    static readonly byte[] results = [0, 1, 2, 5];

    static void ReceiveRecords() => AuctionModel.Instance.ReceivePackage(new HB503_tagGCPlayerAuctionRecordInfo
    {
        AuctionRecordList = [.. results.Select(static how => new HB503_tagGCPlayerAuctionRecordInfo.tagAuctionRecord
        {
            ItemGUID = $"{how}", RecordType = Sales, RecordResult = how, RecordTime = $"2026-12-24 18:2{how}:00",
            BidderPrice = 240, BidderName = "Mei Wonderwood",
            ItemID = 11521, ItemCount = 1,
            UserData = "",
        })],
    });
}

sealed class CancelAuctionConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.CancelAuctionPopConfirm(Language.Get("Mail101"), Language.Get("AuctionItemExpired", "Moon Orb"), static _ => { });
}
