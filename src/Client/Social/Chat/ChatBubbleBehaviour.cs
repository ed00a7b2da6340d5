namespace Vexal.UI;

/// <summary>The speech bubble of a chat line. It has the size of the text and the style that the speaker has chosen.</summary>
public class ChatBubbleBehaviour : Component
{
    const float VoiceSpacing = 5, VoiceWidth = 200, VoiceHeight = 40;

    RichText m_Target;
    Picture m_BubbleIcon;
    PressButton m_Voice;
    Label m_VoiceTimes;
    /// <summary>Maximum width of the text. Longer lines wrap.</summary>
    float m_Room = 448;

    /// <param name="bubble">Id of the style. An unknown id gives the plain one.</param>
    /// <param name="left">True for other players, whose bubbles are on the left.</param>
    /// <returns>Height of the bubble, with the distance above it.</returns>
    public float Display(ChatData line, int bubble, bool left)
    {
        var row = ChatBubbleBoxConfig.Get(bubble) ?? ChatBubbleBoxConfig.GetValues()[0];
        var spriteName = left ? row.leftBubbleIcon : row.rightBubbleIcon;
        // If the style has a sprite for one side only, it is mirrored for the other.
        m_BubbleIcon.SetSprite(spriteName != "" ? spriteName : left ? row.rightBubbleIcon : row.leftBubbleIcon);
        m_BubbleIcon.At.Scale = new(spriteName != "" ? 1 : -1, 1, 1);
        var margins = left ? row.leftOffset : row.rightOffset;
        int GetMargin(int side) => margins.ElementAtOrDefault(side);
        var textSize = ShowText(line, row.color);
        var voiceLine = line is ChatUeseData { IsSound: true } sound ? sound : null;
        float contentWidth = MathF.Max(textSize.X, voiceLine is null ? 0 : VoiceWidth);
        // Text and voice are on the speaker's side of the bubble.
        float GetX(float width) => GetMargin(0) + (left ? 0 : contentWidth - width);
        float voiceHeight = voiceLine is null ? HideVoice() : ShowVoice(voiceLine, -GetMargin(2), GetX(VoiceWidth));
        if (voiceHeight > 0 && textSize.Y > 0) voiceHeight += VoiceSpacing;
        m_Target.Rect.Anchored = new(GetX(textSize.X), -GetMargin(2) - voiceHeight);
        var bubbleRect = Owner.GetOrAdd<UIRect>();
        bubbleRect.SizeDelta = new(contentWidth + GetMargin(0) + GetMargin(1), textSize.Y + voiceHeight + GetMargin(2) + GetMargin(3));
        bubbleRect.Anchored = bubbleRect.Anchored with { Y = -row.top };
        return bubbleRect.SizeDelta.Y + row.top;
    }

    Vector2 ShowText(ChatData line, int[] colour)
    {
        byte GetColourPart(int at, byte defaultValue) => at < colour.Length ? (byte)colour[at] : defaultValue;
        m_Target.Colour = Tint.FromBytes(GetColourPart(0, 0), GetColourPart(1, 0), GetColourPart(2, 0), GetColourPart(3, 255));
        m_Target.SetExtenalData(line.infoList);
        m_Target.Text = line.content.Replace(ChatCtrl.KILL_IDENTIFY, "");
        if (line.content == "") return m_Target.Rect.SizeDelta = default;
        var size = new Vector2(MathF.Min(m_Room, MathF.Ceiling(m_Target.PreferredWidth) + 1), 0);
        m_Target.Rect.SizeDelta = size;
        return m_Target.Rect.SizeDelta = size with { Y = MathF.Ceiling(m_Target.PreferredHeight) };
    }

    float ShowVoice(ChatUeseData line, float top, float left)
    {
        m_Voice.SetActive(true);
        m_Voice.Owner.GetOrAdd<UIRect>().Anchored = new(left, top);
        m_VoiceTimes.Text = Language.Get("Chat_Seconds", line.soundLength.ToString("0.0"));
        m_Voice.SetListener(() => ChatCenter.Instance.PlaySpeech(line.player, line.soundTick,
            MathF.Min(8, line.soundLength)));
        return VoiceHeight;
    }

    float HideVoice()
    {
        m_Voice.SetActive(false);
        return 0;
    }
}
