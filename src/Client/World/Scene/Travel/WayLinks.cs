using Vexal.UI;

/// <summary>Base of the links that send the hero to a place. He ends his current skill first.</summary>
abstract class TravelLink : TRichTextEvent
{
    /// <summary>Positions in links are in the server's grid.</summary>
    const float CellSize = 0.5f;

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected static void WalkTo(float x, float y) => MapTransferUtility.Instance.WalkAfterSkill(new(x * CellSize, 0, y * CellSize));

    protected static float? ReadCoordinate(HrefInfo href, string key) => Numbers.TryRead(href.Text(key), out float place) ? place : null;
}

[RichEvent(RichTextEventEnum.MOVENPC)]
sealed class NpcLink : TravelLink
{
    public override bool Execute(HrefInfo href)
    {
        int? type = href.Text("movetype") is null ? 1 : href.Number("movetype");
        if (Hero is null || href.Number("movenpc") is not { } npc || type is null) return false;
        MapTransferUtility.Instance.MoveToNPC(npc, 0, type == 1);
        return false;
    }
}

/// <summary>Takes the hero to an NPC at once. The boot button of quests uses this link.</summary>
[RichEvent(RichTextEventEnum.FLYNPC)]
sealed class FlightLink : TravelLink
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("flynpc") is { } npc)
            MapTransferUtility.Instance.MissionFlyTo(PlayerDatas.Instance.baseData.MapID, npc, MapTransferType.MissionTransport);
        return false;
    }
}

[RichEvent(RichTextEventEnum.MOVEPOS)]
sealed class PlaceLink : TravelLink
{
    public override bool Execute(HrefInfo href)
    {
        if (Hero is null || ReadCoordinate(href, "x") is not { } x || ReadCoordinate(href, "y") is not { } y) return false;
        HeroControl.Instance.PauseQuests();
        WalkTo(x, y);
        return false;
    }
}

/// <summary>Sends the hero to another player, who may be on another line or map.</summary>
[RichEvent(RichTextEventEnum.FindPlayer)]
sealed class PlayerLink : TravelLink
{
    const byte AnyLine = 255;

    public override bool Execute(HrefInfo href)
    {
        byte line = href.Text("line") is not { } text ? AnyLine : Numbers.ReadOr<byte>(text);
        if (Hero is not null && href.Number("mapid") is { } map)
            MapTransferUtility.Instance.MoveToMapPos(map, ReadCoordinate(href, "x") ?? 0, ReadCoordinate(href, "y") ?? 0, line);
        return false;
    }
}
