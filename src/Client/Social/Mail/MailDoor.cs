using Vexal.UI;

/// <summary>A letter is there that was not read, or still holds something.</summary>
public partial class MailDoor : HudDoor
{
    protected override bool IsThere =>
        !CrossServerUtility.IsCrossServer() && !ClientCrossServerOneVsOne.isClientCrossServerOneVsOne && PreFightMission.Instance.IsFinished()
        && MailAllModel.Instance.GetTimeOrderMaillist().Exists(static mail => mail.IsRead == 0 || mail.HasThings);
}
