using System.Collections;

namespace Vexal.UI;

/// <summary>Shows the shares of a red packet. If the hero has just opened it, an animation is played first, which a click skips.</summary>
public abstract class RedPacketSharesWin : Window
{
    const float AnimationSeconds = 1.5f;
    const int NormalEffectId = 5165, LargeEffectId = 5216;

    ScrollerController m_ScrollerController;
    Label _StateText, _DetailText;
    PressButton m_SpaceClose, m_CloseSfxBtn;
    TreeObject m_ContainerDisplay;
    UIEffect m_RedpackSfx;
    Routine? animationRoutine;

    protected static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;

    protected abstract void ShowGiver(RedEnvelope redPacket);

    protected override void AddListeners()
    {
        m_SpaceClose.AddListener(CloseClick);
        m_CloseSfxBtn.AddListener(DetailsRedEnvelope);
        m_ScrollerController.OnRefreshCell += static (_, cell) => ((RedBagD)cell).Display(RedEnvelopes.Shares[cell.index]);
        // A reconnect clears the shares.
        ListenWhileOpen(RedEnvelopes, nameof(RedEnvelopeModel.EnvelopeUpdateEvent),
            () => { if (RedEnvelopes.redpackDetailId == 0) CloseImmediately(); });
    }

    protected override void OnPreOpen() => m_RedpackSfx.StopImediatly();

    protected override void OnActived()
    {
        base.OnActived();
        bool playsAnimation = RedEnvelopes.envelopeSfx == RedEnvelopes.redpackDetailId;
        RedEnvelopes.envelopeSfx = 0;
        m_CloseSfxBtn.SetActive(playsAnimation);
        m_ContainerDisplay.Active = !playsAnimation;
        if (!playsAnimation) { DetailsRedEnvelope(); return; }
        bool isGreat = RedEnvelopes.TryGetEnvelope(RedEnvelopes.redpackDetailId, out var redPacket)
            && redPacket.type == RedPackConfig.FESTIVALSYSTEMREDPACK1;
        m_RedpackSfx.effect = isGreat ? LargeEffectId : NormalEffectId;
        m_RedpackSfx.Play();
        animationRoutine = StartRoutine(Co_Display());
    }

    IEnumerator Co_Display()
    {
        yield return Waits.Seconds(AnimationSeconds);
        DetailsRedEnvelope();
    }

    protected override void OnPreClose()
    {
        StopRoutine(animationRoutine);
        m_RedpackSfx.StopImediatly();
    }

    void DetailsRedEnvelope()
    {
        StopRoutine(animationRoutine);
        m_CloseSfxBtn.SetActive(false);
        m_ContainerDisplay.Active = true;
        if (!RedEnvelopes.TryGetEnvelope(RedEnvelopes.redpackDetailId, out var redPacket)) { CloseImmediately(); return; }
        ShowGiver(redPacket);
        bool isBound = redPacket.moneyType != (int)Money.Diamonds, hasShare = RedEnvelopes.Shares.Any(static one => one.IsMine),
            isEmpty = redPacket.packCount == RedEnvelopes.Shares.Count;
        _StateText.Text = hasShare ? Language.Get(isBound ? "GainTiedB_Z" : "GainTiedX_Z",
            RedEnvelopes.Shares.First(static one => one.IsMine).MoneyNum)
            : isEmpty ? Language.Get("Z1045") : "";
        _DetailText.Text = isEmpty ? Language.Get(isBound ? "RedEnvelope_bZ" : "RedEnvelope_xZ", redPacket.packCount, redPacket.moneyNum)
            : Language.Get("RedLetter_Left", redPacket.packCount - RedEnvelopes.Shares.Count, redPacket.packCount);
        // The latest share first.
        m_ScrollerController.Refresh();
        for (int i = RedEnvelopes.Shares.Count - 1; i >= 0; i--) m_ScrollerController.AddCell(ScrollerDataType.Normal, i);
        m_ScrollerController.Restart();
    }
}

/// <summary>Shares of a red packet that a player has given.</summary>
public class RedDetailsTipsWin : RedPacketSharesWin
{
    Picture _HeadshotImage;
    Label _NameText;

    protected override void ShowGiver(RedEnvelope redPacket)
    {
        _HeadshotImage.SetSprite(RedEnvelope.GetPortrait(redPacket.job));
        _NameText.Text = redPacket.playerName + Language.Get("Z1056") + Language.Get("RedEnvelope_Z");
    }
}

/// <summary>Shares of a red packet of the system.</summary>
public class RedpackSystemDetailsWin : RedPacketSharesWin
{
    Label m_RedpackName;

    protected override void ShowGiver(RedEnvelope redPacket) => m_RedpackName.Text = Language.Get("RedpackName_" + redPacket.type);
}

/// <summary>A player with his share.</summary>
public class RedBagD : CellView
{
    Picture MoneyBG, HeadshotImage;
    Label CountText, NameText;
    TreeObject BestLuck, m_Mine;

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;

    internal void Display(FamilyRedPacktGrabinfo share)
    {
        (CountText.Text, NameText.Text, m_Mine.Active) = ($"{share.MoneyNum}", share.Name, share.IsMine);
        if (!RedEnvelopes.TryGetEnvelope(RedEnvelopes.redpackDetailId, out var redPacket)) return;
        UIHelper.SetIconWithMoneyType(MoneyBG, redPacket.moneyType);
        HeadshotImage.SetSprite(RedEnvelope.GetPortrait(share.PlayerJob));
        BestLuck.Active = redPacket.packCount == RedEnvelopes.Shares.Count && share == RedEnvelopes.Luckiest;
    }
}
