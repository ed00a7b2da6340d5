using Vexal.UI;

/// <summary>Somebody looks for companions: who presses this joins his team, and leaves his own for it.</summary>
[RichEvent(RichTextEventEnum.INVITE)]
sealed class InviteLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Id("invite") is not { } id) return false;
        var (teams, player) = (TeamModel.Instance, (int)id);
        if (teams.myTeam.GetIndexOfMember(player) != -1) SysNotifyMgr.Instance.ShowTip("AlreadyInTeam");
        else teams.ApplyLeavingOwnTeam(player);
        return false;
    }
}
