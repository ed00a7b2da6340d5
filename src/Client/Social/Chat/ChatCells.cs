namespace Vexal.UI;

/// <summary>A line in the chat list. The list measures lines with a template of this cell.</summary>
public abstract class ChatLineCell : CellView
{
    /// <returns>The height of the line.</returns>
    public abstract float Show(ChatData line);
}

/// <summary>A message of a player: portrait, time and speech bubble.</summary>
public abstract class ChatSaidCell : ChatLineCell
{
    const float HeaderHeight = 46, TopMargin = 20;

    protected Picture m_ChatIcon;
    protected Label m_ChatTime;
    protected ChatBubbleBehaviour m_ChatBubble;

    protected static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    static string When(DateTime time) => time.Date == TimeUtility.ServerNow.Date ? time.ToString("HH:mm") : MailCell.FormatDay(time, withTime: true);

    public override float Show(ChatData line)
    {
        if (line is not ChatUeseData said) return 0;
        m_ChatIcon.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(said.job, 0));
        m_ChatTime.Text = When(said.createTime);
        return MathF.Max(HeaderHeight, TopMargin + ShowMessage(said));
    }

    protected abstract float ShowMessage(ChatUeseData said);
}

/// <summary>A message of the hero, shown on the right.</summary>
public class ChatPlayerMineCell : ChatSaidCell
{
    protected override float ShowMessage(ChatUeseData said) => m_ChatBubble.Display(said, (int)Hero.bubbleId, false);
}

public class ChatPlayerOtherCell : ChatSaidCell
{
    PressButton m_Func;
    Label m_PlayerName, m_VipLv;

    protected override float ShowMessage(ChatUeseData said)
    {
        (m_PlayerName.Text, m_VipLv.Text) = (said.name, said.vipLv > 0 ? Language.Get("Chat_Vip", said.vipLv) : "");
        m_Func.SetListener(() => OpenPlayerMenu(said));
        return m_ChatBubble.Display(said, said.bubbleId, true);
    }

    static void OpenPlayerMenu(ChatUeseData said)
    {
        if (said.serverGroupId == 0 || said.serverGroupId == Hero.ServerGroupId) PlayerDetails.ShowPlayerDetails(said.player);
        else PlayerDetails.ShowCrossServerChatPlayer(said);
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
        chatText.Place = line.detailType == ChatInfoType.FairyQuestion ? TextAlignment.Left : TextAlignment.Middle;
        chatText.Text = ChatTip.GetChannelIcon(line) + line.content.Replace(ChatCtrl.KILL_IDENTIFY, "");
        return MathF.Max(MinHeight, chatText.PreferredHeight);
    }
}
