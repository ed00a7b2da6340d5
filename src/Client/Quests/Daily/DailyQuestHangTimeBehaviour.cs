namespace Vexal.UI;

/// <summary>Shows how long the hero can still fight offline, with a button that leads to more time.</summary>
public class DailyQuestHangTimeBehaviour : Component
{
    const int Hour = 3600, Minute = 60, HourglassItemId = 952;

    Label m_HangTime;
    PressButton m_Source;

    public void Display()
    {
        UpdateHangingTime();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        m_Source.SetListener(ShowHangTimeSource);
    }

    public void Dispose()
    {
        m_Source.RemoveAllListeners();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.HappyPoint) UpdateHangingTime(); }

    void UpdateHangingTime()
    {
        int left = (int)PlayerDatas.Instance.baseData.hangTime, minutes = left % Hour / Minute;
        m_HangTime.Write(TimeUtility.Hours(left / Hour) + (minutes > 0 ? " " + TimeUtility.Minutes(minutes) : ""));
    }

    /// <summary>Shows the hero's own time item, or the shop if he has none.</summary>
    internal static void ShowHangTimeSource()
    {
        var packs = PackModel.Instance;
        if (packs.GetItemsById(PackType.Item, HourglassItemId, true)?.FirstOrDefault() is { } model) ItemTipUtility.Show(model.guid, true);
        else if (StoreConfig.GetStoreCfgByItemID(HourglassItemId) is { } row) StoreModel.Instance.OnClickShopCell(row);
    }
}
