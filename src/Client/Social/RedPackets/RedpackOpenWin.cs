namespace Vexal.UI;

/// <summary>Shows a closed red packet with its giver and wish. A click on the seal opens it.</summary>
public abstract class ClosedRedPacketWin : Window
{
    protected Picture _HeadshotImage;
    protected Label _NameText, _TopText;
    PressButton _CloseBtn, _OpenBtn;

    protected static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;

    protected abstract int RedPacketId { get; }
    protected virtual bool CanOpen(RedEnvelope redPacket) => true;

    protected override void AddListeners()
    {
        _CloseBtn.AddListener(CloseClick);
        _OpenBtn.AddListener(OpenButton);
    }

    void OpenButton()
    {
        if (!RedEnvelopes.TryGetEnvelope(RedPacketId, out var redPacket))
        {
            // It was removed at midnight, or because the hero has left his guild.
            SysNotifyMgr.Instance.ShowTip("FestivalSystemOpenOverude");
            CloseImmediately();
            return;
        }
        if (!CanOpen(redPacket)) { SysNotifyMgr.Instance.ShowTip("OpenRedBag4"); return; }
        RedEnvelopes.Grab(redPacket);
        CloseImmediately();
    }
}

/// <summary>A red packet that a player has given.</summary>
public class RedpackOpenWin : ClosedRedPacketWin
{
    protected override int RedPacketId => RedPacketModel.Instance.RedBagId;

    protected override void OnPreOpen()
    {
        if (!RedEnvelopes.TryGetEnvelope(RedPacketId, out var redPacket)) return;
        _HeadshotImage.SetSprite(RedEnvelope.GetPortrait(redPacket.job));
        _NameText.Text = Language.Get("RedLetter_From", redPacket.playerName);
        _TopText.Text = Language.Get("RedLetter_Quote", redPacket.Wish != "" ? redPacket.Wish : Language.Get("Z1057"));
    }

    protected override bool CanOpen(RedEnvelope redPacket) => redPacket.IsWithinDailyLimit;
}

/// <summary>A red packet of the system.</summary>
public class RedpackSystemOpenWin : ClosedRedPacketWin
{
    static int redpackId, redpackServerId;

    TreeObject m_BigBottom;

    protected override int RedPacketId => redpackServerId;

    internal static void Show(RedPackConfig kind, RedEnvelope redPacket)
    {
        (redpackId, redpackServerId) = (kind.id, redPacket.id);
        WindowCenter.Instance.Open<RedpackSystemOpenWin>();
    }

    protected override void OnPreOpen()
    {
        if (RedPackConfig.Get(redpackId) is not { } kind) return;
        m_BigBottom.Active = kind.RedEnvelopeType == RedPackConfig.FESTIVALSYSTEMREDPACK1;
        _NameText.Text = kind.content;
        _TopText.Text = UIHelper.ReplaceNewLine(Language.Get("Z1057"));
    }
}
