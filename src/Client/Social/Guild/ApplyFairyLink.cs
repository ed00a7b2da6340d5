using Vexal.UI;

/// <summary>A guild looks for members: who presses this asks for a place in it.</summary>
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
