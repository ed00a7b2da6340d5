namespace Vexal.UI;

// Buttons in the two rows at the top right, and when each is shown.

/// <summary>Opens the map of the current area.</summary>
public partial class MapHudButton : MainScreenButton
{
    protected override void Enter()
    {
        if (MapModel.Instance.CanOpenLocalMapWin((int)PlayerDatas.Instance.baseData.MapID)) OpenWindow("LocalMapWin");
        else SysNotifyMgr.Instance.ShowTip("MapInfo1");
    }
}

/// <summary>Opens the daily activities. The main interface closes, because that window fills the screen.</summary>
public partial class DailyHudButton : MainScreenButton
{
    protected override void Enter() => OpenDailyQuestWin();

    public static void OpenDailyQuestWin()
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        OpenWindow("DailyQuestWin");
    }
}

/// <summary>Opens the treasure hunt on the first tab that has a free draw.</summary>
public partial class TreasureHuntButton : MainScreenButton
{
    const int FirstHuntRedpoint = 20301, HuntCount = 4;

    protected override int Order =>
        Math.Max(0, Enumerable.Range(0, HuntCount).ToList()
            .FindIndex(static one => RedpointCenter.Instance.GetRedpointState(FirstHuntRedpoint + one) == RedPointState.Simple));
}

/// <summary>Opens the personal bosses. While they are locked, and once when the world bosses are new, it opens the world bosses.</summary>
public partial class BossHudButton : MainScreenButton
{
    const int World = 1, PersonalBossTab = 3;

    protected override int Order
    {
        get
        {
            var bosses = WorldBossModel.Instance;
            bool first = bosses.funcOpenClickSymbol;
            bosses.funcOpenClickSymbol = false;
            return first || !FuncOpen.Instance.IsFuncOpen(FuncIds.PersonalBoss) ? World : PersonalBossTab;
        }
    }
}

public partial class WelfareHudButton : MainScreenButton
{
    protected override void Enter() => WelfareCenter.Instance.OpenWelfare();
}

/// <summary>Shown while one of the festivals is open or announced. The first week of a server is one of them.</summary>
public partial class FestivalHudButton : MainScreenButton
{
    public override void Refresh()
    {
        base.Refresh();
        Owner.Find("Name")?.Get<Label>().Write(Language.Get(IsOn(Operation.OpenServiceAchievement) ? "Sign_FirstWeek" : "Sign_Feast"));
    }

    protected override bool IsVisible => IsOn(Operation.SpringFestival) || IsOn(Operation.OpenServiceAchievement);

    static bool IsOn(Operation week) =>
        OperationTimeHepler.Instance.SatisfyOpenCondition(week) || OperationTimeHepler.Instance.SatisfyAdvanceCondition(week);
}

/// <summary>Opens the events of a new server's first days. The window chooses the page: the first one with a reward, if there is any.</summary>
public partial class NewServerHudButton : MainScreenButton
{
    protected override bool IsVisible => OpenServerActivityCenter.Instance.IsAnyActivityOpen(out _);
}

/// <summary>Opens the ranking events of a new server.</summary>
public partial class RankRaceHudButton : HighlightedButton
{
    static ImpactRankModel RankModel => ImpactRankModel.Instance;
    protected override bool IsVisible => OpenServerActivityRankWin.Orders.Any(OpenServerActivityCenter.Instance.IsActivityOpen);
    protected override bool IsShining => RankModel.OSCEffectOpen;

    protected override void OnMainInterfaceOpened() => RankModel.inImpactRankUpdate += ShowLight;
    protected override void OnMainInterfaceClosed() => RankModel.inImpactRankUpdate -= ShowLight;
}

/// <summary>Shown on the days of its ceremony event.</summary>
public partial class CeremonyHudButton : MainScreenButton
{
    [Kept] int operation;

    protected override bool IsVisible => OperationTimeHepler.Instance.SatisfyOpenCondition((Operation)operation);
}

/// <summary>Opens the gifts for the first purchase while there are any left, and the shop afterwards. Its tooltip says which.</summary>
public partial class RechargeHudButton : MainScreenButton
{
    public override void Refresh()
    {
        base.Refresh();
        if (Owner.Get<ButtonTooltip>() is { } tooltip)
            tooltip.TextKey = VipModel.Instance.HasFirstRewards ? "FirstRecharge_Title" : "Sign_Purchases";
    }

    protected override void Enter()
    {
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("FuncNoOpen_Nowaday");
        else if (!VipModel.Instance.HasFirstRewards) VipModel.OpenVipPayUI(VipModel.VipWinType.Pay);
        else if (!NewBieCenter.Instance.inGuiding) OpenWindow("FirstRechargeWin");
    }
}

/// <summary>Opens the gifts for the total amount of purchases. Shown after those for the first purchase, while there are any left.</summary>
public partial class RechargeRewardHudButton : MainScreenButton
{
    protected override bool IsVisible => VipModel.Instance is var vip && (vip.IsFirstChargeRewardGetByDay(1) || !vip.HasFirstRewards)
        && !AddUpRechargeModel.Instance.IsCompleteAll();
}

/// <summary>Shown while there is a new gift for the level that the hero has reached.</summary>
public partial class LevelGiftsButton : MainScreenButton
{
    protected override bool IsVisible => SuperUPGiftModel.Instance is { IsOpen: true, hasNewGift: true };
}

/// <summary>Shown while gifts for the next levels are left.</summary>
public partial class OrderedGiftsButton : MainScreenButton
{
    protected override bool IsVisible => CZBMModel.Rows.Count > 0;
}
