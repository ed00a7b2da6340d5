/// <summary>A link that leads to a window.</summary>
[RichEvent(RichTextEventEnum.OPENUI)]
sealed class OpenWindowLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("openui") is { } jump) Vexal.UI.WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jump);
        return false;
    }
}
