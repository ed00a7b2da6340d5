using Vexal.UI;

/// <summary>Opens a channel with a ready-made phrase, because some guild quests require a message.</summary>
[RichEvent(RichTextEventEnum.RandomChat)]
sealed class RandomChatLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("randomchat") is not { } channel) return false;
        (ChatCtrl.Inst.presentChatType, ChatCtrl.Inst.openFromFairyTask) = ((ChatInfoType)channel, true);
        WindowCenter.Instance.Open("ChatWin");
        return false;
    }
}

/// <summary>Invites a player to the hero's team.</summary>
[RichEvent(RichTextEventEnum.JOINTEAM)]
sealed class JoinTeamLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Id("jointeam") is not { } id) return false;
        var teams = TeamModel.Instance;
        if (teams.myTeam.GetIndexOfMember((int)id) != -1) SysNotifyMgr.Instance.ShowTip("AlreadyInTeam2");
        else teams.RequestInviteJoinTeam((int)id);
        return false;
    }
}
