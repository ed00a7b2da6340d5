using Vexal.UI;

/// <summary>Quests lead into dungeons: the hero goes in alone. Who lacks a ticket stands before the door, where he sees what one costs.</summary>
[RichEvent(RichTextEventEnum.ENTERFB)]
sealed class DungeonLink : TRichTextEvent
{
    const int LacksTickets = 5;

    public override bool Execute(HrefInfo href)
    {
        if (href.Number("enterfb") is not { } map) return false;
        var (dungeons, way) = (DungeonModel.Instance, new Dungeon(map, 0));
        if (dungeons.TestChallange(way, out int error) || error != LacksTickets) dungeons.SingleChallenge(way);
        else
        {
            dungeons.currentDungeon = way;
            WindowCenter.Instance.Open<NormalDungeonEntranceWin>();
        }
        return false;
    }
}
