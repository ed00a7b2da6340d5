using Vexal.UI;

/// <summary>A link that opens a window.</summary>
[RichEvent(RichTextEventEnum.OPENUI)]
sealed class JumpLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("openui") is { } jumpId) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jumpId);
        return false;
    }
}
