/// <summary>A link that shows a notice.</summary>
[RichEvent(RichTextEventEnum.TIP)]
sealed class NoticeLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Text("tip") is { } key) SysNotifyMgr.Instance.ShowTip(key);
        return false;
    }
}
