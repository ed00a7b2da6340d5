using Vexal.UI;

/// <summary>Button that appears while there are unread mails or mails with attachments.</summary>
public partial class MailHudButton : MainScreenButton
{
    protected override bool IsVisible =>
        !CrossServerUtility.IsCrossServer() && !ClientCrossServerOneVsOne.isClientCrossServerOneVsOne && PreFightMission.Instance.IsFinished()
        && MailAllModel.Instance.GetTimeOrderMaillist().Exists(static mail => mail.IsRead == 0 || mail.HasAttachments);
}
