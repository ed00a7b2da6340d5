namespace Vexal.UI;

/// <summary>Button for inspiring the hero, which raises his damage in this dungeon. It shakes as long as he can still do it with coins.</summary>
public class DungeonInspireBehaviour : WagglingButton
{
    const int CoinInspireType = 3;

    PressButton m_InspireBtn;
    Label m_InspireProgress, m_Gain, m_Price;
    Picture m_Icon, m_Money;

    static DungeonModel Model => DungeonModel.Instance;
    static int MapId => PlayerDatas.Instance.baseData.MapID;
    static int DataMap => Model.GetDataMapIdByMapId(MapId);

    protected override void OnCreated() => m_InspireBtn.AddListener(OnInspireBtn);

    protected override void OnEnabled()
    {
        ResetTween();
        Model.dungeonInspireLvEvent += UpdateDugeonInspireLv;
        UpdateDugeonInspireLv();
        if (Model.GetDungeonInspire(MapId) is not null)
            m_Icon.SetSprite(MapId is MapIds.SablecrestBoss or MapIds.AllianceBoss ? "W_XYGuwu_a2" : "W_Guwu_a");
    }

    protected override void OnDisabled() => Model.dungeonInspireLvEvent -= UpdateDugeonInspireLv;

    void UpdateDugeonInspireLv()
    {
        int map = DataMap, level = Model.GetDungeonInspireLevel(0);
        var coins = Model.GetDungeonInspire(MapId)?.Find(static offer => offer.InspireType == CoinInspireType);
        IsWaggling = coins is not null && Model.GetDungeonInspireLevel(CoinInspireType) < coins.InspireCount && level < Model.GetInspireMaxCount(map);
        ShowPrice(IsWaggling ? coins : Model.GetDungeonInspire(MapId)?.Find(static offer => offer.InspireType != CoinInspireType) ?? coins);
        if (m_InspireProgress.IfAlive() is not { } progress) return;
        progress.SetActive(IsRequireDisplayProgress());
        progress.Text = Language.Get("Inspire_Now", level * Model.GetDungeonInspireUpper(map));
    }

    /// <summary>The window behind the button offers the same price first.</summary>
    void ShowPrice(DungeonInspireConfig? offer)
    {
        m_Gain.Write(Language.Get("FairyLand_Func3", Model.GetDungeonInspireUpper(DataMap)));
        if (offer is null) return;
        UIHelper.SetIconWithMoneyType(m_Money, offer.InspireType);
        m_Price.Write(UIHelper.ReplaceLargeNum(DungeonInspireWin.GetCost(offer)));
    }

    static bool IsRequireDisplayProgress() => MapId is MapIds.DemonJar or MapIds.SablecrestBoss or MapIds.AllianceBoss;

    static void OnInspireBtn()
    {
        bool alliance = DataMap == MapIds.AllianceBoss;
        bool full = Model.GetDungeonInspireLevel(0) >= Model.GetInspireMaxCount(MapId)
            || alliance && Model.mission.IsEncourage >= AllianceBossModel.Instance.personalInspireCount;
        if (full) SysNotifyMgr.Instance.ShowTip("Xjmj_InspireMaxLevel");
        else WindowCenter.Instance.Open(alliance ? "AllianceBossInspireWin" : "DungeonInspireWin");
    }
}
