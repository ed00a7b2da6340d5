using Vexal.UI;

/// <summary>A link in a team invitation. A click joins the team. If the hero is in a team, he leaves it first.</summary>
[RichEvent(RichTextEventEnum.INVITE)]
sealed class InviteLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Id("invite") is not { } id) return false;
        TeamModel.Instance.ApplyLeavingOwnTeam((int)id);
        return false;
    }
}
