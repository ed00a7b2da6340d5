using Client.Tests.Growth;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>Base of the classes that prepare windows about draws. It can give the hero diamonds, and make a draw.</summary>
abstract class DrawShow : CompanionShow
{
    protected void AddDrawItems() => Player.World.RunAndWait(() =>
    {
        foreach (var money in (Money[])[Money.Diamonds, Money.BoundDiamonds]) Player.World.Get<Wallet>().Add(Player.World.Heroes.First(), money, 500);
    });

    protected void Draw()
    {
        AddDrawItems();
        Player.Sees(static () => UIHelper.GetMoneyCnt(Money.BoundDiamonds) >= 90, 3);
        var hunts = Of<HappyXBModel>();
        hunts.SendXBQuest((int)HappXBTitle.Best, XBFuncSet.MultipleDraw, spendsTools: false);
        Player.Sees(() => hunts.rangelist.Count > 0, 3);
    }
}

sealed class HappyXBGetItemWinShow : DrawShow
{
    public override void Open(string window)
    {
        Draw();
        base.Open(window);
    }

    public override void Ready() => Player.Sees(static () => false, 3);
}

/// <summary>The window lists items from earlier draws, so the hero draws some first. He has enough tickets to pay for the next ones.</summary>
sealed class BestXBWinShow : DrawShow
{
    const int Ticket = 9503;

    public override void Open(string window)
    {
        Draw();
        Player.World.RunAndWait(() => Player.World.Get<Packs>().TryAdd(Player.World.Heroes.First(), Ticket, 12));
        Player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Item, Ticket, true) >= 12, 3);
        base.Open(window);
    }
}

sealed class XBWarehouseWinShow : DrawShow
{
    public override void Open(string window)
    {
        Draw();
        base.Open(window);
    }
}

sealed class WheelOfFortuneWinShow : DrawShow
{
    public override void Open(string window)
    {
        AddDrawItems();
        base.Open(window);
    }

    public override void Ready()
    {
        Of<WheelOfFortuneModel>().StartTheDraw();
        Player.Sees(static () => false, 6);
    }
}

/// <summary>Base for windows of a draw campaign. Starts the campaign (lucky treasure or wishing pool) before the window opens.</summary>
abstract class DrawCampaignShow(Operation kind, int days = 2) : DrawShow
{
    protected void SendRecord(GameNetPackBasic record) => Player.World.RunAndWait(() => Player.World.Heroes.First().Send(record));

    public override void Open(string window)
    {
        AddDrawItems();
        Player.World.RunAndWait(() => Player.World.Get<Campaigns>().Set(kind, days));
        Player.Sees(() => OperationTimeHepler.Instance.SatisfyOpenCondition(kind), 3);
        Player.World.RunAndWait(() => Player.World.GetAll<Campaign>().First(draw => draw.Operation == kind).OnLogin(Player.World.Heroes.First()));
        Player.Sees(static () => false, 0.5);
        base.Open(window);
    }
}

abstract class LuckyTreasureCampaignShow() : DrawCampaignShow(Operation.LuckyTreasure);

sealed class LuckyTreasureWinShow : LuckyTreasureCampaignShow
{
    public override void Ready() => SendRecord(new HA003_tagUniversalGameRecInfo
    {
        Type = 12,
        UniversalGameRec = [new() { StrValue1 = "Su Qing Meadow", StrValue2 = "", StrValue3 = "" },
            new() { StrValue1 = "Mo Fan Mammoth", StrValue2 = "", StrValue3 = "" }],
    });
}

sealed class BestLuckyTreasureItemWinShow : LuckyTreasureCampaignShow
{
    public override void Open(string window)
    {
        base.Open(nameof(LuckyTreasureWin));
        SendRecord(new HAA1E_tagMCLuckyTreasureResultInfo { ItemID = 3204, ItemCnt = 1 });
        Player.Sees(static () => WindowCenter.Instance.IsOpen<BestLuckyTreasureItemWin>(), 3);
    }
}

sealed class AutomaticTreasureWinShow : LuckyTreasureCampaignShow { public override void Ready() => Player.Sees(static () => false, 5); }

abstract class WishingPoolCampaignShow() : DrawCampaignShow(Operation.WishingWellInfo, days: 3);

sealed class WishingPoolWinShow : WishingPoolCampaignShow
{
    public override void Ready()
    {
        for (int i = 0; i < 3; i++) WishingPoolModel.Instance.SendRefreshWishInfo(i * 2, i);
        Player.Sees(static () => false, 0.5);
    }
}

sealed class WishingWarehouseWinShow : WishingPoolCampaignShow;

sealed class WishingGetItemWinShow : WishingPoolCampaignShow
{
    public override void Open(string window)
    {
        SendRecord(new HAA1A_tagMCActWishingWellPlayerInfo
        {
            WishCnt = 1,
            LastAwardItemInfo = [new() { ItemID = 3204, ItemCnt = 1, IsSpecial = 1 }, new() { ItemID = 3238, ItemCnt = 5, IsSpecial = 2 }],
        });
        WindowCenter.Instance.Open(window);
    }
}
