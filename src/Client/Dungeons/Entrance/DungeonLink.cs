using Vexal.UI;

/// <summary>Quests lead into dungeons: the hero goes in alone.</summary>
[RichEvent(RichTextEventEnum.ENTERFB)]
sealed class DungeonLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("enterfb") is { } map) ModelCenter.Instance.GetModel<DungeonModel>().SingleChallenge(map, 0);
        return false;
    }
}
