using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>Shows a gift package that is sold for practice money.</summary>
sealed class RechargeBoxWinShow : WindowShow
{
    public override void Open(string window) => VipModel.Instance.ShowRechargeBox(7);
}

/// <summary>Shows the payment of that package.</summary>
sealed class PracticePaymentWinShow : WindowShow
{
    public override void Open(string window)
    {
        WindowCenter.Instance.Open<OpenServerActivityWin>();
        Player.Sees(static () => WindowCenter.Instance.IsOpen<OpenServerActivityWin>(), 5);
        PracticePaymentWin.ShowPayment("Daily supply pack", 1, "practice_7", static _ => { });
    }
}

/// <summary>The campaign is running, and the hero has made a purchase and spent some diamonds.</summary>
abstract class CampaignShow(Operation kind, params string[] hours) : WindowShow
{
    public override void Open(string window)
    {
        var (world, hero) = (Player.World, Player.World.Heroes.First());
        world.RunAndWait(() =>
        {
            world.Get<PracticeWorld.Features.Campaigns>().Set(kind, 2, hours);
            world.ForEachFeature(feature => feature.OnPurchase(hero, new(), 3000));
            world.ForEachFeature(feature => feature.OnDiamondsSpent(hero, 70));
            world.Get<PracticeWorld.Features.MultiRecharge>().OnNewDay(hero);
        });
        Player.Sees(() => OperationTimeHepler.Instance.SatisfyOpenCondition(kind), 3);
        // If the purchase has raised the VIP level, the page of the new level opens after a second.
        if (Player.Sees(static () => WindowCenter.Instance.IsOpen<VipRechargeWin>(), 2))
            WindowCenter.Instance.CloseImmediately(nameof(VipRechargeWin));
        base.Open(window);
    }
}

/// <summary>The notice is only for heroes who haven't bought anything yet.</summary>
sealed class FirstTimeRechargeWinShow : WindowShow
{
    public override void Open(string window)
    {
        PlayerDatas.Instance.baseData.coinPointTotal = 0;
        base.Open(window);
    }
}

sealed class AccumulateRechargeWinShow() : CampaignShow(Operation.AccumulateRecharge);
sealed class DaysRechargeSumWinShow() : CampaignShow(Operation.DaysAccumulateRecharge);
sealed class ConsumeRebateWinShow() : CampaignShow(Operation.ConsumeRebate);
sealed class MultiRechargeWinShow() : CampaignShow(Operation.MultiRecharge);

/// <summary>The gift package campaign is running.</summary>
sealed class LimitedTimePackageWinShow : WindowShow
{
    public override void Open(string window)
    {
        Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Campaigns>().Set(Operation.GiftPackage, 1));
        Player.Sees(static () => OperationTimeHepler.Instance.SatisfyOpenCondition(Operation.GiftPackage), 3);
        base.Open(window);
    }
}

/// <summary>A package that depends on pets has its own tab.</summary>
sealed class OpenServerGiftWinShow : WindowShow
{
    public override void Open(string window)
    {
        OSGiftModel.Instance.SetAreadyOpens();
        base.Open(window);
    }
}

/// <summary>One refund was taken, one is ready, and one is not due yet.</summary>
sealed class NeedForWhiteWinShow : WindowShow
{
    public override void Open(string window)
    {
        NeedForWhiteModel.Instance.FreeGoodsInfo(new()
        {
            OpenTime = 90000, FreeGoodsList = [new() { ID = 1, BuyState = 1 }, new() { ID = 2, BuyState = 604800 }, new() { ID = 3, BuyState = 2 }],
        });
        base.Open(window);
    }
}
