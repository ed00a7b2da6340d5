using Vexal.UI;

/// <summary>Prices in diamonds that the player has agreed to.</summary>
public static class Diamonds
{
    /// <summary>Whether the hero can pay it; who cannot is told where diamonds come from.</summary>
    public static bool Cover(long price)
    {
        if (PlayerDatas.Instance.baseData.diamond >= price) return true;
        if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("GoldErr");
        else HudDoor.Lead("RechargeTipWin");
        return false;
    }
}
