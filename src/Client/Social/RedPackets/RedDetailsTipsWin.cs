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

    protected static RedEnvelopeModel Store => RedEnvelopeModel.Instance;

    protected abstract void ShowGiver(RedEnvelope letter);

    protected override void AddListeners()
    {
        m_SpaceClose.AddListener(CloseClick);
        m_CloseSfxBtn.AddListener(DetailsRedEnvelope);
        m_ScrollerController.OnRefreshCell += static (_, cell) => ((RedBagD)cell).Display(Store.Shares[cell.index]);
        // A reconnect clears the shares.
        ListenWhileOpen(Store, nameof(RedEnvelopeModel.EnvelopeUpdateEvent), () => { if (Store.redpackDetailId == 0) CloseImmediately(); });
    }

    protected override void OnPreOpen() => m_RedpackSfx.StopImediatly();

    protected override void OnActived()
    {
        base.OnActived();
        bool opens = Store.envelopeSfx == Store.redpackDetailId;
        Store.envelopeSfx = 0;
        m_CloseSfxBtn.SetActive(opens);
        m_ContainerDisplay.Active = !opens;
        if (!opens) { DetailsRedEnvelope(); return; }
        bool isGreat = Store.TryGetEnvelope(Store.redpackDetailId, out var letter) && letter.type == RedPackConfig.FESTIVALSYSTEMREDPACK1;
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
        if (!Store.TryGetEnvelope(Store.redpackDetailId, out var letter)) { CloseImmediately(); return; }
        ShowGiver(letter);
        bool bound = letter.moneyType != (int)Money.Diamonds, isIn = Store.Shares.Any(static one => one.IsMine),
            gone = letter.packCount == Store.Shares.Count;
        _StateText.Text = isIn ? Language.Get(bound ? "GainTiedB_Z" : "GainTiedX_Z", Store.Shares.First(static one => one.IsMine).MoneyNum)
            : gone ? Language.Get("Z1045") : "";
        _DetailText.Text = gone ? Language.Get(bound ? "RedEnvelope_bZ" : "RedEnvelope_xZ", letter.packCount, letter.moneyNum)
            : Language.Get("RedLetter_Left", letter.packCount - Store.Shares.Count, letter.packCount);
        // The latest share first.
        m_ScrollerController.Refresh();
        for (int i = Store.Shares.Count - 1; i >= 0; i--) m_ScrollerController.AddCell(ScrollerDataType.Normal, i);
        m_ScrollerController.Restart();
    }
}

/// <summary>Shares of a red packet that a player has given.</summary>
public class RedDetailsTipsWin : RedPacketSharesWin
{
    Picture _HeadshotImage;
    Label _NameText;

    protected override void ShowGiver(RedEnvelope letter)
    {
        _HeadshotImage.SetSprite(RedEnvelope.GetPortrait(letter.job));
        _NameText.Text = letter.playerName + Language.Get("Z1056") + Language.Get("RedEnvelope_Z");
    }
}

/// <summary>Shares of a red packet of the system.</summary>
public class RedpackSystemDetailsWin : RedPacketSharesWin
{
    Label m_RedpackName;

    protected override void ShowGiver(RedEnvelope letter) => m_RedpackName.Text = Language.Get("RedpackName_" + letter.type);
}

/// <summary>A player with his share.</summary>
public class RedBagD : CellView
{
    Picture MoneyBG, HeadshotImage;
    Label CountText, NameText;
    TreeObject BestLuck, m_Mine;

    static RedEnvelopeModel Store => RedEnvelopeModel.Instance;

    internal void Display(FamilyRedPacktGrabinfo share)
    {
        (CountText.Text, NameText.Text, m_Mine.Active) = ($"{share.MoneyNum}", share.Name, share.IsMine);
        if (!Store.TryGetEnvelope(Store.redpackDetailId, out var letter)) return;
        UIHelper.SetIconWithMoneyType(MoneyBG, letter.moneyType);
        HeadshotImage.SetSprite(RedEnvelope.GetPortrait(share.PlayerJob));
        BestLuck.Active = letter.packCount == Store.Shares.Count && share == Store.Luckiest;
    }
}
