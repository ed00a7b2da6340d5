namespace Vexal.UI;

/// <summary>A player's name as a link in a text. A click opens the menu of actions for that player.</summary>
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
