using Vexal.UI;

/// <summary>A link in a team invitation. A click joins the team. If the hero is in a team, he leaves it first.</summary>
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
