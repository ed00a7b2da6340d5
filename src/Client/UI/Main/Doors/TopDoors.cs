namespace Vexal.UI;

// Doors of the two rows at the top right, and when each of them is there.

/// <summary>The map of the place where the hero is.</summary>
public partial class MapDoor : HudDoor
{
    protected override void Enter()
    {
        if (MapModel.Instance.CanOpenLocalMapWin((int)PlayerDatas.Instance.baseData.MapID)) Lead("LocalMapWin");
        else SysNotifyMgr.Instance.ShowTip("MapInfo1");
    }
}

/// <summary>The day's activities take the whole screen.</summary>
public partial class DailyDoor : HudDoor
{
    protected override void Enter() => OpenDailyQuestWin();

    public static void OpenDailyQuestWin()
    {
        if (UILoader.HasWindow("DailyQuestWin")) WindowCenter.Instance.Close<MainInterfaceWin>();
        Lead("DailyQuestWin");
    }
}

/// <summary>Opens on the hunt that has something for free.</summary>
public partial class HuntDoor : HudDoor
{
    const int FirstHunt = 20301, Hunts = 4;

    protected override int Order => Math.Max(0, Enumerable.Range(0, Hunts).ToList().FindIndex(static one => RedpointCenter.Instance.GetRedpointState(FirstHunt + one) == RedPointState.Simple));
}

/// <summary>The great beasts of the world.</summary>
public partial class BossDoor : HudDoor
{
    const int World = 1, Home = 3;

    protected override int Order
    {
        get
        {
            var bosses = WorldBossModel.Instance;
            bool first = bosses.funcOpenClickSymbol;
            bosses.funcOpenClickSymbol = false;
            return first ? World : Home;
        }
    }
}

public partial class WelfareDoor : HudDoor
{
    protected override void Enter() => WelfareCenter.Instance.OpenWelfare();
}

/// <summary>Weeks with something to do: there while one is open or announced.</summary>
public partial class FestivalDoor : HudDoor
{
    protected override bool IsThere => LeadsSomewhere && (IsOn(Operation.SpringFestival) || IsOn(Operation.OpenServiceAchievement));

    static bool IsOn(Operation week) => OperationTimeHepler.Instance.SatisfyOpenCondition(week) || OperationTimeHepler.Instance.SatisfyAdvanceCondition(week);
}

/// <summary>What goes on during the first days of a server.</summary>
public partial class ActivityDoor : HudDoor
{
    int found;

    protected override bool IsThere => OpenServerActivityCenter.Instance.IsAnyActivityOpen(out found);
    protected override int Order => found;
}

/// <summary>Who was the first, and the races for the highest places.</summary>
public partial class RankRaceDoor : HudDoor, IMainInterfacePart
{
    [Kept] TreeObject? shine;

    static ImpactRankModel Races => ImpactRankModel.Instance;
    protected override bool IsThere => OpenServerActivityRankWin.Orders.Any(OpenServerActivityCenter.Instance.IsActivityOpen);

    void IMainInterfacePart.Init()
    {
        Races.inImpactRankUpdate += ShowShine;
        ShowShine();
    }

    /// <summary>Effects end with their window, so the light is switched on again when the main screen comes back.</summary>
    void IMainInterfacePart.UnInit()
    {
        Races.inImpactRankUpdate -= ShowShine;
        Shine(false);
    }

    void ShowShine() => Shine(Races.OSCEffectOpen);
    void Shine(bool on) { if (shine.Live() is { } light) light.Active = on; }
}

/// <summary>Ceremonies: there on their days.</summary>
public partial class CeremonyDoor : HudDoor
{
    [Kept] int operation;

    protected override bool IsThere => LeadsSomewhere && OperationTimeHepler.Instance.SatisfyOpenCondition((Operation)operation);
}

/// <summary>Leads to the gifts for a first purchase as long as there are any, then to what is sold.</summary>
public partial class RechargeDoor : HudDoor
{
    protected override void Enter()
    {
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("FuncNoOpen_Nowaday");
        else if (!VipModel.Instance.HasFirstRewards) VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        else if (!NewBieCenter.Instance.inGuiding) Lead("FirstRechargeWin");
    }
}

/// <summary>Gifts for all that was ever bought, as long as there are some. They follow those for the first purchase.</summary>
public partial class RechargeRewardDoor : HudDoor
{
    protected override bool IsThere => VipModel.Instance is var vip && (vip.IsFirstChargeRewardGetByDay(1) || !vip.HasFirstRewards)
        && !AddUpRechargeModel.Instance.IsCompleteAll();
}

public partial class FirstRechargeDoor : HudDoor
{
    protected override bool IsThere => VipModel.Instance.HasFirstRewards;
}

/// <summary>Parcels for whoever has come so far: there while one is new to him.</summary>
public partial class ParcelDoor : HudDoor
{
    protected override bool IsThere => SuperUPGiftModel.Instance is { IsOpen: true, hasNewGift: true };
}

/// <summary>Parcels one after the other, until the hero stands at the top.</summary>
public partial class StairDoor : HudDoor
{
    protected override bool IsThere => CZBMModel.Rows.Count > 0;
}
