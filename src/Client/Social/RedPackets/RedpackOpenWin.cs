namespace Vexal.UI;

/// <summary>Shows a closed red packet with its giver and wish. A click on the seal opens it.</summary>
public abstract class ClosedRedPacketWin : Window
{
    protected Picture _HeadshotImage;
    protected Label _NameText, _TopText;
    PressButton _CloseBtn, _OpenBtn;

    protected static RedEnvelopeModel Store => RedEnvelopeModel.Instance;

    protected abstract int RedPacketId { get; }
    protected virtual bool CanOpen(RedEnvelope letter) => true;

    protected override void AddListeners()
    {
        _CloseBtn.AddListener(CloseClick);
        _OpenBtn.AddListener(OpenButton);
    }

    void OpenButton()
    {
        if (!Store.TryGetEnvelope(RedPacketId, out var letter)) { CloseImmediately(); return; }
        if (!CanOpen(letter)) { SysNotifyMgr.Instance.ShowTip("OpenRedBag4"); return; }
        Store.Grab(letter);
        CloseImmediately();
    }
}

/// <summary>A red packet that a player has given.</summary>
public class RedpackOpenWin : ClosedRedPacketWin
{
    protected override int RedPacketId => RedPacketModel.Instance.RedBagId;

    protected override void OnPreOpen()
    {
        if (!Store.TryGetEnvelope(RedPacketId, out var letter)) return;
        _HeadshotImage.SetSprite(RedEnvelope.GetPortrait(letter.job));
        _NameText.Text = letter.playerName + Language.Get("Z1056");
        _TopText.Text = letter.Wish != "" ? letter.Wish : Language.Get("Z1057");
    }

    /// <summary>The number of other players' achievement red packets that the hero can open per day is limited.</summary>
    protected override bool CanOpen(RedEnvelope letter) => letter.IsMine || letter.type switch
    {
        RedPackConfig.FESTIVALTASKREDPACKTYPE => FestivalRedpackModel.Instance.grabRedpackTimes > 0,
        RedPackConfig.OSRedEnvelopeType => OSRedEnvelopeModel.Instance.getEnvelopeTimes > 0,
        _ => true,
    };
}

/// <summary>A red packet of the system.</summary>
public class RedpackSystemOpenWin : ClosedRedPacketWin
{
    static int redpackId, redpackServerId;

    TreeObject m_BigBottom;

    protected override int RedPacketId => redpackServerId;

    internal static void Show(RedPackConfig kind, RedEnvelope letter)
    {
        (redpackId, redpackServerId) = (kind.id, letter.id);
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
