namespace Vexal.UI;

/// <summary>Takes a gift code. The gift comes by letter.</summary>
public class AwardExchangeWin : Window
{
    const double Pause = 3;
    /// <summary>Codes of that kind are for one use on this page.</summary>
    const string ClosesPage = "wx";

    TextEntry? input;
    PressButton? receiveBtn, m_Close;
    double readyAt;

    protected override void AddListeners()
    {
        receiveBtn.AddListener(ClickRecevieBtn);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        readyAt = 0;
        if (input.Live() is { } field) field.Text = "";
    }

    protected override void OnAfterOpen() => At.MoveLast();

    void ClickRecevieBtn()
    {
        if (Clocks.ExactReal < readyAt) return;
        var code = input.Live()?.Text ?? "";
        if (code == "") { SysNotifyMgr.Instance.ShowTip("InputExchangeCode"); return; }
        readyAt = Clocks.ExactReal + Pause;
        var (version, server, hero) = (VersionConfig.Get(), ServerListCenter.Instance.currentServer, PlayerDatas.Instance.baseData);
        HttpRequest.Instance.Ask(OutsideServices.Get().coupons, "/Coupon/CouponCode.php", null,
            ("channel", version.appId), ("code", code), ("accid", SDKUtility.Instance.HalvoInfo?.account ?? ""), ("sid", $"{server.region_flag}"),
            ("pushurl", server.region_domain), ("spid", version.SpID), ("roleid", UIHelper.ServerStringTrim(hero.PlayerName)),
            ("level", $"{hero.LV}"), ("viplevel", $"{hero.VIPLv}"));
        if (code.StartsWith(ClosesPage, StringComparison.Ordinal)) WindowCenter.Instance.Close("WelfareWin");
    }
}

/// <summary>What the last gift code has brought.</summary>
public class AwardExchangeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>Letters of before the login are no news.</summary>
    bool isLogin = true;

    public IReadOnlyList<MailItemModel> getItems { get; private set; } = [];

    public void OnBeforePlayerDataInitialize() => isLogin = true;
    public void OnPlayerLoginOk() => isLogin = false;
    public void ClearAwardExchangeModel() => getItems = [];

    public void SetAwardExchangeModel(IReadOnlyList<MailItemModel>? items)
    {
        getItems = [];
        if (items is not { Count: > 0 } || isLogin) return;
        getItems = items;
        if (!WindowCenter.Instance.IsOpen<ExchangeGetItemWin>()) WindowCenter.Instance.Open<ExchangeGetItemWin>();
    }
}

/// <summary>Shows it.</summary>
public class ExchangeGetItemWin : Window
{
    PressButton? sureBtn;
    CommonItemBaisc?[] itemBaiscs = [];

    static AwardExchangeModel Model => ModelCenter.Instance.GetModel<AwardExchangeModel>();

    protected override void AddListeners() => sureBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        for (int i = 0; i < itemBaiscs.Length; i++)
        {
            itemBaiscs[i].SetActive(i < Model.getItems.Count);
            if (i >= Model.getItems.Count || itemBaiscs[i].Live() is not { } cell) continue;
            var item = Model.getItems[i];
            int id = (int)item.ItemID;
            cell.Init(new ItemCellModel(id, false, (ulong)item.Count, "", PackType.Deleted, false, ConfigParse.Analysis(item.UserData)));
            cell.button.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    protected override void OnAfterOpen() => At.MoveLast();
    protected override void OnPreClose() => Model.ClearAwardExchangeModel();
}
