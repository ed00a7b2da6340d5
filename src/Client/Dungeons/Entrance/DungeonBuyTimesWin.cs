namespace Vexal.UI;

/// <summary>Buys one more entry for today with diamonds. The VIP level limits how many can be bought.</summary>
public class DungeonBuyTimesWin : Window
{
    const int MaxDemonJarEntries = 3;

    PressButton m_BuyTimes, m_GotoRecharge;
    Label m_DungeonName, m_TodayBuyTimes, m_CostRemind, m_VipUpRemind;
    TreeObject m_ContainerVipUp, m_ContainerBuylimit;

    DungeonRecord? dungeonRecord;

    static DungeonModel Model => DungeonModel.Instance;
    static int Map => Model.currentDungeon.mapId;
    int BoughtToday => dungeonRecord?.buyTimes ?? 0;

    protected override void AddListeners()
    {
        m_BuyTimes.AddListener(Buy);
        m_GotoRecharge.AddListener(static () =>
        {
            WindowCenter.Instance.Close("FindPreciousFrameWin");
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1);
        });
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChange;
        VipModel.OnVipTimeEvent += Display;
        Model.updateDungeonBuyCnt += Display;
        Display();
    }

    protected override void OnActived() { if (dungeonRecord is null) CloseImmediately(); }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChange;
        VipModel.OnVipTimeEvent -= Display;
        Model.updateDungeonBuyCnt -= Display;
    }

    void OnHeroChange(PlayerDataType type) { if (type == PlayerDataType.VIPLv) Display(); }

    void Display()
    {
        if (!Model.TryGetRecord(Map, out dungeonRecord) || DungeonOpenTimeConfig.Get(Map) is not { } rules) return;
        var vip = VipModel.Instance;
        int limitWithoutVip = VipPrivilegeConfig.GetVipPrivilegeData(rules.BuyTimesID, 0), limit = vip.GetVipPrivilegeCnt(rules.BuyTimesID);
        int left = limit - BoughtToday;
        int nextVipLevel = vip.GetPrivilegeVipLv(rules.BuyTimesID, limit), firstVipLevel = vip.GetPrivilegeVipLv(rules.BuyTimesID, limitWithoutVip);
        bool canBuy = left > 0 || BoughtToday < limitWithoutVip;
        int? price = Model.GetEntryPrice(Map);

        m_DungeonName.Text = rules.FBName;
        m_TodayBuyTimes.Text = Language.Get("TimesBuyLanguage1",
            UIHelper.AppendColor(left > 0 ? TextColType.Green : TextColType.Red, Math.Max(0, left).ToString(), true), limit);
        m_ContainerVipUp.Active = nextVipLevel != -1 && (PlayerDatas.Instance.baseData.VIPLv >= firstVipLevel || left == 0);
        if (nextVipLevel != -1) m_VipUpRemind.Text = Language.Get("TimesBuyLanguage2", nextVipLevel,
            VipPrivilegeConfig.GetVipPrivilegeData(rules.BuyTimesID, nextVipLevel) - limit);
        m_CostRemind.SetActive(price is not null);
        m_CostRemind.Text = Language.Get("TimesBuyLanguage3", price);
        m_BuyTimes.SetActive(canBuy && price is not null);
        m_GotoRecharge.SetActive(!canBuy && nextVipLevel != -1);
        m_ContainerBuylimit.Active = !m_BuyTimes.Owner.Active && !m_GotoRecharge.Owner.Active;
    }

    void Buy()
    {
        if (CanBuy() && Model.GetEntryPrice(Map) is { } price && Diamonds.CanPay(price)) Model.RequestBuyEnterCount(Map);
    }

    /// <summary>In some dungeons a player with enough entries left can't buy more. A tip says so.</summary>
    static bool CanBuy()
    {
        int left = Model.GetTotalTimes(Map) - Model.GetEnterTimes(Map);
        int maxEntries = Map switch
        {
            MapIds.DemonJar => MaxDemonJarEntries,
            MapIds.SablecrestBoss => SablecrestBossModel.Instance.challengeLimitCount,
            MapIds.PersonalBoss => PersonalBossModel.Instance.maxBossTimes,
            _ => int.MaxValue,
        };
        if (left >= maxEntries)
        {
            SysNotifyMgr.Instance.ShowTip("DemonJar18");
            return false;
        }
        if (Map != MapIds.SablecrestBoss || Model.GetDataMapIdByMapId((int)PlayerDatas.Instance.baseData.MapID) != MapIds.SablecrestBoss) return true;
        SysNotifyMgr.Instance.ShowTip("SablecrestBossBuyTimesError");
        return false;
    }
}
