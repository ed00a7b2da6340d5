namespace Vexal.UI;

/// <summary>Edits the guild's notice.</summary>
public class FairyChangeTipWin : Window, IGuildMemberWindow
{
    const int NoticeChangeType = 1, DeputyDuty = 2;

    PressButton CancelBtn, CountBtn;
    TextEntry InputField;
    Label BtnText;
    /// <summary>The notice when the player began to edit. It shows whether the text has changed.</summary>
    string originalNotice = "";

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static string Notice => Guild.fairy?.Broadcast ?? "";
    static int FreeChangesLeft => Math.Max(0, Model.freeNotifyCount - (int)(Guild.fairy?.Extra3 ?? 0));

    protected override void AddListeners()
    {
        CancelBtn.AddListener(() => CloseImmediately());
        CountBtn.AddListener(ChangeNotice);
        InputField.Changed.Add(text => CountBtn.Interactable = text != Notice);
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += Show;
        InputField.Text = originalNotice;
        Show();
    }

    protected override void OnPreClose() => Guild.OnRefreshFairyInfo -= Show;

    void Show()
    {
        if (Guild.fairy is null) return;
        if (InputField.Text == originalNotice) InputField.Text = Notice;
        originalNotice = Notice;
        CountBtn.Interactable = InputField.Text != Notice;
        BtnText.Text = UIHelper.ReplaceNewLine(FreeChangesLeft > 0 ? Language.Get("L1098", FreeChangesLeft)
            : Language.Get("Guild_PaidNotice", Model.changeNotifyCost));
        if (Guild.mine is { FamilyLV: < DeputyDuty }) CloseImmediately();
    }

    void ChangeNotice()
    {
        var text = InputField.Text;
        if (text.Length > 0 && DirtyWordConfig.IsDirtWord(text)) ServerTipDetails.DisplayNormalTip(Language.Get("L1007"));
        else if (FreeChangesLeft > 0) Send(text);
        else if (Diamonds.CanPay(Model.changeNotifyCost))
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("ChangeTipConfirm", Model.changeNotifyCost),
                Language.Get("Guild_SaveNotice"), null, yes => { if (yes) Send(text); });
    }

    void Send(string text)
    {
        if (Guild is not { fairy: { } guild, mine: { } mine }) return;
        LanguageVerify.Instance.VerifyFairy(text, NoticeChangeType, guild.FamilyName, mine.FamilyLV, (_, checkedText) =>
        {
            GameNetSystem.Instance.SendInfo(new C0F04_tagCFamilyChangeBroadcast { Msg = checkedText });
            CloseImmediately();
            OperationLogCollect.Instance.ChatReport(checkedText, Language.Get("GameNotice1"), "", ChatInfoType.Fairy);
        });
    }
}
