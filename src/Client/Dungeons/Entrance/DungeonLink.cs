using Vexal.UI;

/// <summary>
/// Link in quest texts that lets the hero enter a dungeon alone. If he has no ticket, the entrance window opens instead and shows the ticket.
/// </summary>
[RichEvent(RichTextEventEnum.ENTERFB)]
sealed class DungeonLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("enterfb") is not { } map) return false;
        var (dungeons, dungeon) = (DungeonModel.Instance, new Dungeon(map, 0));
        if (dungeons.TestChallange(dungeon, out int error) || error != DungeonEntryError.NoTickets) dungeons.SingleChallenge(dungeon);
        else
        {
            dungeons.currentDungeon = dungeon;
            WindowCenter.Instance.Open<NormalDungeonEntranceWin>();
        }
        return false;
    }
}
