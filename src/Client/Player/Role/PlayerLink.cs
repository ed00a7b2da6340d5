namespace Vexal.UI;

/// <summary>A player's name in a text: a press shows what can be done with him.</summary>
[RichEvent(RichTextEventEnum.SHOWPLAYER)]
sealed class PlayerLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("showplayer") is not { } player || (uint)player == PlayerDatas.Instance.PlayerId) return false;
        int group = href.Number("servergroupid") ?? 0;
        if (group == 0 || group == PlayerDatas.Instance.baseData.ServerGroupId) PlayerDetails.ShowPlayerDetails(player);
        else PlayerDetails.ShowCrossServerPlayer(player, href.Number("level") ?? 0, href.Text("name") ?? "", group);
        return true;
    }
}
