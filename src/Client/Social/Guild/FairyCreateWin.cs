namespace Vexal.UI;

/// <summary>Founds a guild.</summary>
public class FairyCreateWin : Window
{
    Label m_Remind1, m_Remind2;
    PressButton m_ConfirmBtn;
    TextEntry m_NameInput;

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool IsFree => Model.fairyCreateTimes < Model.createFairyFreeCount;

    protected override void AddListeners() => m_ConfirmBtn.AddListener(Confirm);

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        Model.fairyCreateTimesUpdate += ShowPrice;
        m_NameInput.Text = "";
        ShowPrice();
    }

    protected override void OnPreClose()
    {
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Model.fairyCreateTimesUpdate -= ShowPrice;
    }

    void OnRefreshFairyInfo() { if (Guild.HasFairy) CloseImmediately(); }

    void ShowPrice()
    {
        m_Remind1.Text = Language.Get("L1132", Model.createFairyLv);
        m_Remind2.Text = IsFree ? Language.Get("CreateFamilyFreeCount", Model.createFairyFreeCount) : Language.Get("L1133", Model.createFairyCost);
    }

    void Confirm()
    {
        if (Hero.LV < Model.createFairyLv) ServerTipDetails.DisplayNormalTip(Language.Get("L1005"));
        else if (m_NameInput.Text.Length == 0) ServerTipDetails.DisplayNormalTip(Language.Get("L1015"));
        else if (FairyModel.IsTooLong(m_NameInput.Text)) ServerTipDetails.DisplayNormalTip(Language.Get("CreateRole_NameLimit"));
        else if (!Model.CheckFairyNameLimit(m_NameInput.Text, out _)) SysNotifyMgr.Instance.ShowTip("FamilyNameChangeUnlegal");
        else if (!IsFree && Hero.bindDiamond < Model.createFairyCost)
        {
            SysNotifyMgr.Instance.ShowTip("GoldPaperErr");
            if (!VersionConfig.Get().isBanShu) CloseImmediately();
        }
        else GameNetSystem.Instance.SendInfo(new CA404_tagCGPyCreatFamily { Name = m_NameInput.Text });
    }
}
