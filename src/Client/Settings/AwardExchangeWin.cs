namespace Vexal.UI;

/// <summary>Page for entering a gift code. The items are sent by mail.</summary>
public class AwardExchangeWin : Window
{
    const double SecondsBetweenCodes = 3;
    /// <summary>The welfare window is closed after a code with this prefix.</summary>
    const string ClosingPrefix = "wx";

    TextEntry input;
    PressButton receiveBtn;
    double nextCodeTime;

    protected override void AddListeners() => receiveBtn.AddListener(ClickRecevieBtn);

    protected override void OnPreOpen()
    {
        nextCodeTime = 0;
        input.Text = "";
    }

    void ClickRecevieBtn()
    {
        if (Clocks.ExactReal < nextCodeTime) return;
        var code = input.Text;
        if (code == "") { SysNotifyMgr.Instance.ShowTip("InputExchangeCode"); return; }
        nextCodeTime = Clocks.ExactReal + SecondsBetweenCodes;
        var (version, server, hero) = (VersionConfig.Get(), ServerListCenter.Instance.currentServer, PlayerDatas.Instance.baseData);
        HttpRequest.Instance.RequestService(OutsideServices.Get().coupons, "/Coupon/CouponCode.php", null,
            ("channel", version.appId), ("code", code), ("accid", SDKUtility.Instance.HalvoInfo?.account ?? ""), ("sid", $"{server.region_flag}"),
            ("pushurl", server.region_domain), ("spid", version.SpID), ("roleid", UIHelper.ServerStringTrim(hero.PlayerName)),
            ("level", $"{hero.LV}"), ("viplevel", $"{hero.VIPLv}"));
        if (code.StartsWith(ClosingPrefix, StringComparison.Ordinal)) WindowCenter.Instance.Close("WelfareWin");
    }
}
