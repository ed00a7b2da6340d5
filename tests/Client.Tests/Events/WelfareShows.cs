using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>The hero has signed in on some days and missed a few, and can sign in today.</summary>
sealed class SignInWinShow : WindowShow
{
    public override void Open(string window)
    {
        SignInModel.Instance.OnRefreshData(new() { DaySignCount = 8, ReplenishSignCount = 3, IsFrist = 1, TotalSignCount = 8 });
        base.Open(window);
    }
}

/// <summary>The free prayer was used, and the hero has incense for more.</summary>
sealed class PrayerWinShow : WindowShow
{
    public override void Open(string window)
    {
        var wishes = PrayerModel.Instance;
        PutIntoBag(wishes.prayerExpRune, 3);
        if (wishes.CanFreeCoinPrayer()) wishes.SendCoinPrayer();
        Player.Sees(() => !wishes.CanFreeCoinPrayer() && PrayerModel.CountIncense(wishes.prayerExpRune) > 0, 5);
        base.Open(window);
    }
}

/// <summary>The hero has fought offline for a night.</summary>
sealed class OffLineOnHookWinShow : WindowShow
{
    public override void Open(string window)
    {
        OffLineOnHookModel.Instance.MCTJGInfo(new()
        {
            Times = 28300, BeforeLV = 1, Exp1 = 123456, PurpleEquip = 1, EatPurpleEquip = 9,
            Items = [new() { ItemID = 3231, Count = 12 }, new() { ItemID = 3012, Count = 3 }, new() { ItemID = 4151, Count = 6 }],
        });
        base.Open(window);
    }
}

/// <summary>The hero missed yesterday's activities.</summary>
sealed class ResourcesBackWinShow : WindowShow
{
    internal static void Miss()
    {
        var model = ResourcesBackModel.Instance;
        model.ResourcesBackHangUpExperience(new() { Times = 10800, DeadTime = 300_000_000, Exp = 230_000 });
        model.ResourcesBackAcceptance(new()
        {
            NumInfo = [.. new (byte Id, byte Left, byte ForVip, byte Had)[]
                    { (2, 4, 0, 0), (9, 1, 0, 0), (12, 2, 0, 0), (16, 0, 0, 1), (17, 2, 1, 0), (19, 1, 0, 0), (32, 1, 0, 0) }
                .Select(static one => new HA349_tagMCRecoverNum.tagNumInfo
                    { Index = one.Id, RecoverCnt = one.Left, ExtraCnt = one.ForVip, HaveRecover = one.Had })],
        });
    }

    public override void Open(string window)
    {
        Miss();
        base.Open(window);
    }
}

sealed class FindNumberWinShow : WindowShow
{
    public override void Open(string window)
    {
        ResourcesBackWinShow.Miss();
        ResourcesBackModel.Instance.ResourcesBackId = 2;
        base.Open(window);
    }
}

/// <summary>The bag has three items that add offline time.</summary>
sealed class OfflineHangUpUseWinShow : WindowShow
{
    const int HourglassId = 952;

    static PackModel Packs => PackModel.Instance;

    public override void Open(string window)
    {
        PutIntoBag(HourglassId, 3);
        Player.Sees(static () => Packs.GetItemCountByID(PackType.Item, HourglassId) > 0, 5);
        BatchUseModel.Instance.SetOfflineUseModel(Packs.GetItemGUIDByID(HourglassId, true));
        base.Open(window);
    }
}
