namespace Vexal.UI;

/// <summary>A line in the chat list. The list measures lines with a template of this cell.</summary>
public abstract class ChatLineCell : CellView
{
    /// <returns>The height of the line.</returns>
    public abstract float Show(ChatData line);
}

/// <summary>A message of a player: portrait, time and speech bubble.</summary>
public abstract class ChatMessageCell : ChatLineCell
{
    const float HeaderHeight = 46, TopMargin = 20;

    protected Picture m_ChatIcon;
    protected Label m_ChatTime;
    protected ChatBubbleBehaviour m_ChatBubble;

    protected static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    static string FormatTime(DateTime time) =>
        time.Date == TimeUtility.ServerNow.Date ? time.ToString("HH:mm") : MailCell.FormatDay(time, withTime: true);

    public override float Show(ChatData line)
    {
        if (line is not ChatUeseData message) return 0;
        m_ChatIcon.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(message.job, 0));
        m_ChatTime.Text = FormatTime(message.createTime);
        return MathF.Max(HeaderHeight, TopMargin + ShowMessage(message));
    }

    protected abstract float ShowMessage(ChatUeseData message);
}

/// <summary>A message of the hero, shown on the right.</summary>
public class ChatPlayerMineCell : ChatMessageCell
{
    protected override float ShowMessage(ChatUeseData message) => m_ChatBubble.Display(message, (int)Hero.bubbleId, false);
}

public class ChatPlayerOtherCell : ChatMessageCell
{
    PressButton m_Func;
    Label m_PlayerName, m_VipLv;

    protected override float ShowMessage(ChatUeseData message)
    {
        (m_PlayerName.Text, m_VipLv.Text) = (message.name, message.vipLv > 0 ? Language.Get("Chat_Vip", message.vipLv) : "");
        m_Func.SetListener(() => OpenPlayerMenu(message));
        return m_ChatBubble.Display(message, message.bubbleId, true);
    }

    static void OpenPlayerMenu(ChatUeseData message)
    {
        if (message.serverGroupId == 0 || message.serverGroupId == Hero.ServerGroupId) PlayerDetails.ShowPlayerDetails(message.player);
        else PlayerDetails.ShowCrossServerChatPlayer(message);
    }
}

/// <summary>A system line without a speaker, such as the news that somebody has joined.</summary>
public class ChatTrailCell : ChatLineCell
{
    const float MinHeight = 24;

    RichText chatText;

    public override float Show(ChatData line)
    {
        chatText.SetExtenalData(line.infoList);
        chatText.Alignment = line.detailType == ChatInfoType.FairyQuestion ? TextAlignment.Left : TextAlignment.Middle;
        chatText.Text = ChatTip.GetChannelIcon(line) + line.content.Replace(ChatCtrl.KILL_IDENTIFY, "");
        return MathF.Max(MinHeight, chatText.PreferredHeight);
    }
}
