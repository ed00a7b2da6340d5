using Vexal.UI;

/// <summary>A link in a guild's advertisement. A click applies for membership.</summary>
[RichEvent(RichTextEventEnum.APPLYFAIRY)]
sealed class ApplyFairyLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Id("applyfairy") is not { } guild) return false;
        FairyModel.Instance.SendApplyFairy((uint)guild);
        return true;
    }
}
