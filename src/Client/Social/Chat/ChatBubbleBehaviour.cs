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
        var text = left ? row.leftBubbleIcon : row.rightBubbleIcon;
        // If the style has a sprite for one side only, it is mirrored for the other.
        m_BubbleIcon.SetSprite(text != "" ? text : left ? row.rightBubbleIcon : row.leftBubbleIcon);
        m_BubbleIcon.At.Scale = new(text != "" ? 1 : -1, 1, 1);
        var around = left ? row.leftOffset : row.rightOffset;
        int Free(int side) => around.ElementAtOrDefault(side);
        var words = ShowText(line, row.color);
        float voice = line is ChatUeseData { IsSound: true } spoken ? ShowVoice(spoken, -Free(2), Free(0)) : HideVoice();
        if (voice > 0 && words.Y > 0) voice += VoiceSpacing;
        m_Target.Box.Anchored = new(Free(0), -Free(2) - voice);
        var ground = Owner.GetOrAdd<UIRect>();
        ground.SizeDelta = new(MathF.Max(words.X, voice > 0 ? VoiceWidth : 0) + Free(0) + Free(1), words.Y + voice + Free(2) + Free(3));
        ground.Anchored = ground.Anchored with { Y = -row.top };
        return ground.SizeDelta.Y + row.top;
    }

    Vector2 ShowText(ChatData line, int[] colour)
    {
        byte Part(int at, byte otherwise) => at < colour.Length ? (byte)colour[at] : otherwise;
        m_Target.Colour = Tint.FromBytes(Part(0, 0), Part(1, 0), Part(2, 0), Part(3, 255));
        m_Target.SetExtenalData(line.infoList);
        m_Target.Text = line.content.Replace(ChatCtrl.KILL_IDENTIFY, "");
        if (line.content == "") return m_Target.Box.SizeDelta = default;
        var size = new Vector2(MathF.Min(m_Room, MathF.Ceiling(m_Target.PreferredWidth) + 1), 0);
        m_Target.Box.SizeDelta = size;
        return m_Target.Box.SizeDelta = size with { Y = MathF.Ceiling(m_Target.PreferredHeight) };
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
