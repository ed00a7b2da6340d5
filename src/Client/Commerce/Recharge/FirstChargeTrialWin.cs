namespace Vexal.UI;

/// <summary>Offers the hero a free trial of the weapon that comes with the first purchase.</summary>
public class FirstChargeTrialWin : Window
{
    ItemCell m_ItemCell;
    Label m_Name;
    TexturePicture m_RawWeapon;
    PressButton? m_TryOnButton;

    static FirstTimeRechargeModel Offer => FirstTimeRechargeModel.Instance;
    static int Weapon => Offer.TryOutDic.GetValueOrDefault(PlayerDatas.Instance.baseData.Job);

    protected override void AddListeners()
    {
        m_TryOnButton.AddListener(FirstTimeRechargeModel.TryOutSend);
        m_ItemCell.IfAlive()?.button.SetListener(static () => ItemTipUtility.Show(Weapon));
    }

    protected override void OnPreOpen()
    {
        if (ItemConfig.Get(Weapon) is not { } row) return;
        m_ItemCell.IfAlive()?.Init(new ItemCellModel(Weapon, true));
        m_Name.Write(row.ItemName);
        if (m_RawWeapon.IfAlive() is { } stage) UI3DModelExhibition.Instance.ShowEquipment(row.ChangeOrd, default, 1, stage);
    }

    public override void CloseClick()
    {
        AutomaticOffers.Decline(FirstTimeRechargeModel.TrialWindow);
        base.CloseClick();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();
}

/// <summary>Notice after the trial has ended: it says how to get the weapon permanently. It shows only once.</summary>
public class FirstChargeTrialBehaviour : PushPanel
{
    ItemCell m_ItemCell;
    PressButton m_Btn_Close, m_Btn_PutOn;

    static FirstTimeRechargeModel Offer => FirstTimeRechargeModel.Instance;

    public override void Init()
    {
        Offer.IsTipShowEvent += Refresh;
        m_Btn_Close.SetListener(CloseNotice);
        m_Btn_PutOn.SetListener(() =>
        {
            CloseNotice();
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.FirstRecharge);
        });
        Refresh();
    }

    public override void UnInit() => Offer.IsTipShowEvent -= Refresh;

    void Refresh()
    {
        Owner.Active = Offer.IsTipShow;
        if (Offer.IsTipShow && Offer.TryOutDic.TryGetValue(PlayerDatas.Instance.baseData.Job, out int weapon))
            m_ItemCell.IfAlive()?.Init(new ItemCellModel(weapon, true));
    }

    void CloseNotice()
    {
        Offer.IsTipShow = false;
        Owner.Active = false;
    }
}
