namespace Vexal.UI;

/// <summary>Writes the guild's notice anew.</summary>
public class FairyChangeTipWin : Window
{
    const int NoticeChange = 1, Deputy = 2;

    PressButton CancelBtn, CountBtn;
    TextEntry InputField;
    Label BtnText;

    static FairyModel Model => ModelCenter.Instance.GetModel<FairyModel>();
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static string Notice => Guild.fairy?.Broadcast ?? "";
    static int Free => Math.Max(0, Model.freeNotifyCount - (int)(Guild.fairy?.Extra3 ?? 0));

    protected override void AddListeners()
    {
        CancelBtn.AddListener(() => CloseImmediately());
        CountBtn.AddListener(Change);
        InputField.Changed.Add(text => CountBtn.Interactable = text != Notice);
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += Show;
        Show();
    }

    protected override void OnPreClose() => Guild.OnRefreshFairyInfo -= Show;

    void Show()
    {
        if (Guild.fairy is null) return;
        InputField.Text = Notice;
        CountBtn.Interactable = false;
        BtnText.Text = UIHelper.ReplaceNewLine(Language.Get("L1098", Free, Model.freeNotifyCount));
        if (Guild.mine is { FamilyLV: < Deputy }) CloseImmediately();
    }

    void Change()
    {
        var text = InputField.Text;
        if (text.Length > 0 && DirtyWordConfig.IsDirtWord(text)) ServerTipDetails.DisplayNormalTip(Language.Get("L1007"));
        else if (Free > 0) Send(text);
        else if (Diamonds.Cover(Model.changeNotifyCost))
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("ChangeTipConfirm", Model.changeNotifyCost),
                yes => { if (yes) Send(text); });
    }

    void Send(string text)
    {
        if (Guild is not { fairy: { } guild, mine: { } mine }) return;
        LanguageVerify.Instance.VerifyFairy(text, NoticeChange, guild.FamilyName, mine.FamilyLV, (_, allowed) =>
        {
            GameNetSystem.Instance.SendInfo(new C0F04_tagCFamilyChangeBroadcast { Msg = allowed });
            CloseImmediately();
            OperationLogCollect.Instance.ChatReport(allowed, Language.Get("GameNotice1"), "", ChatInfoType.Fairy);
        });
    }
}

/// <summary>Gives the guild another name, for a card.</summary>
public class FamilyChangeNameWin : Window
{
    const int Leader = 3, Failed = 0, Done = 1, Forbidden = 2, AlsoForbidden = 3, Taken = 4;

    PressButton m_CloseBtn, m_ConfirmBtn;
    Label m_FairyNameTxt;
    TextEntry m_FairyNameInput;

    static FairyModel Model => ModelCenter.Instance.GetModel<FairyModel>();
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void Notice(string key) => SysNotifyMgr.Instance.ShowTip(key);

    protected override void AddListeners()
    {
        m_CloseBtn.AddListener(CloseClick);
        m_ConfirmBtn.AddListener(Confirm);
    }

    protected override void OnPreOpen() => Model.UpdateFairyChangeNameEvent += OnAnswer;
    protected override void OnPreClose() => Model.UpdateFairyChangeNameEvent -= OnAnswer;

    protected override void OnAfterOpen()
    {
        if (Guild is not { HasFairy: true, fairy: { } guild }) { CloseImmediately(); return; }
        m_FairyNameTxt.Text = Language.Get("FamliyNameChangeCheck", guild.FamilyName);
    }

    void Confirm()
    {
        if (Guild.fairy is not { } guild) return;
        var name = m_FairyNameInput.Text;
        if (Guild.mine is not { FamilyLV: Leader }) Notice("FamilyNameChangeOnluZhu");
        else if (name == guild.FamilyName) Notice("FamilyNameChangeNo");
        else if (!Model.CheckFairyNameLimit(name, out int error)) Model.ShowFairyNameErrorTip(error);
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("FamilyNameChangeTipInfo", guild.FamilyName, name),
            yes => { if (yes) Rename(name); });
    }

    static void Rename(string name)
    {
        if (ItemOperateUtility.Instance.useItemModel is { } card && card.itemId == Model.changeFairyNameItem)
            Model.SendChangeFairyName(name, card.gridIndex);
    }

    void OnAnswer(int result)
    {
        if (result == Done) CloseImmediately();
        else if (result == Failed) Notice("FamilyNameChangeError");
        else if (result is Forbidden or AlsoForbidden) Notice("FamilyNameChangeUnlegal");
        else if (result == Taken) Notice("FamilyNameChangeUsed");
    }
}
