namespace Vexal.UI;

/// <summary>Moves its element up and down with the top of the chat strip.</summary>
public partial class MovesWithChatStrip : Component
{
    float baseY;

    protected override void OnCreated() => baseY = Get<UIRect>()!.Anchored.Y;

    protected override void OnEnabled()
    {
        ChatTip.OnChatUpEvent += UpdateHeight;
        UpdateHeight();
    }

    protected override void OnDisabled() => ChatTip.OnChatUpEvent -= UpdateHeight;

    void UpdateHeight() => Get<UIRect>()!.Anchored = Get<UIRect>()!.Anchored with { Y = baseY + ChatTip.ExtraHeight };
}
