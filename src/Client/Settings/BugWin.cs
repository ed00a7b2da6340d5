/*
 * Collects a title and a text from the player, refuses to go on while either is empty, and asks
 * for confirmation. Only after the confirmation does Submit test the cooldown and hand the report
 * over. The outcome arrives later through a callback that shows a tip.
 */
namespace Vexal.UI;

/// <summary>Lets the player send a bug report.</summary>
public class BugWin : Window
{
    const double SecondsBetweenReports = 60;

    TextEntry? inputTitle, inputContent;
    PressButton? putBtn;
    /// <summary>Time from which the next report can be sent. It is kept while the window is closed.</summary>
    double nextReportTime;

    protected override void AddListeners() => putBtn.AddListener(ClickPutBtn);

    protected override void OnPreOpen()
    {
        foreach (var field in (TextEntry?[])[inputTitle, inputContent]) if (field.IfAlive() is { } live) live.Text = "";
    }

    void ClickPutBtn()
    {
        // Both texts are read before the dialog opens, so the report holds what the fields held at
        // the press.
        string title = inputTitle.IfAlive()?.Text ?? "", content = inputContent.IfAlive()?.Text ?? "";
        if (title == "") ServerTipDetails.DisplayNormalTip(Language.Get("BugSubmit101"));
        else if (content == "") ServerTipDetails.DisplayNormalTip(Language.Get("BugSubmit102"));
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("BugSubmit103"), isYes => { if (isYes) Submit(title, content); });
    }

    void Submit(string title, string content)
    {
        if (Clocks.ExactReal < nextReportTime) { SysNotifyMgr.Instance.ShowTip("BUGSubmitCoolTime"); return; }
        // The wait counts from the sending, whatever the callback reports later: a report sent at
        // 100 blocks others until 160.
        nextReportTime = Clocks.ExactReal + SecondsBetweenReports;
        OperationLogCollect.Instance.BugReport(title, content, arrived => SysNotifyMgr.Instance.ShowTip(arrived ? "BUGSubmit" : "BUGSubmitFailed"));
    }
}
