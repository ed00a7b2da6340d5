using Vexal.UI;

/// <summary>Checks prices in diamonds.</summary>
public static class Diamonds
{
    /// <summary>True if the hero can pay the price. Otherwise a window shows how to get diamonds.</summary>
    public static bool CanPay(long price)
    {
        if (PlayerDatas.Instance.baseData.diamond >= price) return true;
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("GoldErr");
        else MainScreenButton.OpenWindow("RechargeTipWin");
        return false;
    }
}
