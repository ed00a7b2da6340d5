namespace Vexal.UI;

/// <summary>
/// Gives the guild a red packet, either one that the hero pays for or one that he has earned. The player chooses the amount, the number of shares
/// and a wish.
/// </summary>
public class GiveRedBagTipsWin : Window, IGuildMemberWindow
{
    /// <summary>True if the hero pays for it.</summary>
    public static bool IsPaid { get; set; }
    /// <summary>Number of diamonds that the hero can put into paid red packets each day.</summary>
    internal static int _RedLines => Numbers.ReadOr<int>(FuncConfigConfig.Get("FamilyRedPacketGoldLimit")?.Numerical1);

    Label _MaxMoneyText, _DotText1, _DotText2;
    PressButton _AddsButton1, _MinusButton1, _AddsButton2, _MinusButton2, _GiveBtn, m_DotImg1, m_DotImg2;
    TextEntry _InputField;
    NumKeyBoard m_NumKeyboardMoney, NumKeyboardNumber;
    Picture m_MoneyIcon;
    int _BonusAmount, _NumberNumerical, minRedpackCount;

    static RedPacketModel Model => RedPacketModel.Instance;
    static RedEnvelope? RedPacket => !IsPaid && RedEnvelopeModel.Instance.TryGetEnvelope(Model.RedBagId, out var redPacket) ? redPacket : null;
    static int MemberCount => Math.Max(1, (int)(PlayerDatas.Instance.fairyData.fairy?.MemberCount ?? 1));

    /// <summary>Maximum number of shares: the number of members, but at least the minimum of this kind of red packet.</summary>
    int MaxShares => Math.Max(minRedpackCount, MemberCount);

    protected override void AddListeners()
    {
        _InputField.Limit = RedPackConfig.MaxWishLength;
        _GiveBtn.AddListener(GiveButton);
        _AddsButton1.AddListener(() => SetAmount(_BonusAmount + 1));
        _MinusButton1.AddListener(() => SetAmount(_BonusAmount - 1));
        _AddsButton2.AddListener(() => SetShares(_NumberNumerical + 1));
        _MinusButton2.AddListener(() => SetShares(_NumberNumerical - 1));
        OpenKeyBoard(m_DotImg1, m_NumKeyboardMoney, SetAmount);
        OpenKeyBoard(m_DotImg2, NumKeyboardNumber, SetShares);
    }

    static void OpenKeyBoard(PressButton field, NumKeyBoard pad, Action<int> set)
    {
        field.AddListener(() => pad.SetActive(true));
        pad.onConfirm.Add(yes =>
        {
            if (yes) set(Numbers.ReadOr<int>(pad.Value));
            pad.SetActive(false);
        });
    }

    protected override void OnPreOpen()
    {
        m_NumKeyboardMoney.SetActive(false);
        NumKeyboardNumber.SetActive(false);
        minRedpackCount = RedPacket is { } redPacket ? RedPackConfig.GetValues().FindLast(row => row.RedEnvelopeType == redPacket.type)?.PacketCnt
            ?? 1 : 1;
        (_BonusAmount, _NumberNumerical) = (RedPacket?.moneyNum ?? 1, minRedpackCount);
        foreach (var button in (PressButton[])[_AddsButton1, _MinusButton1, m_DotImg1]) button.Interactable = IsPaid;
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, RedPacket?.moneyType ?? (int)Money.Diamonds);
        _MaxMoneyText.SetActive(IsPaid);
        _MaxMoneyText.Text = Language.Get("RedPacket_limit", Model.UseLimit, _RedLines);
        _InputField.Text = Language.Get("RedBag_3");
        Show();
    }

    protected override void OnAfterClose() => (Model.RedEnvelopeID, IsPaid) = (IsPaid ? 0 : Model.RedBagId, false);

    void Show() => (_DotText1.Text, _DotText2.Text) = ($"{_BonusAmount}", $"{_NumberNumerical}");

    void SetAmount(int amount)
    {
        int maxAmount = Math.Min(RedPackConfig.MaxAmount, _RedLines);
        if (amount > maxAmount) ScrollTip.ShowTip(Language.Get("RedEnvelopeReleaseLimit_Z"));
        _BonusAmount = Math.Clamp(amount, 1, maxAmount);
        // Each share must contain at least 1.
        _NumberNumerical = Math.Min(_NumberNumerical, _BonusAmount);
        Show();
    }

    void SetShares(int shares)
    {
        if (shares > MaxShares) ScrollTip.ShowTip(Language.Get("Z1034"));
        _NumberNumerical = Math.Clamp(shares, minRedpackCount, MaxShares);
        if (IsPaid) _BonusAmount = Math.Max(_BonusAmount, _NumberNumerical); else _NumberNumerical = Math.Min(_NumberNumerical, _BonusAmount);
        Show();
    }

    void GiveButton()
    {
        var wish = _InputField.Text;
        if (DirtyWordConfig.IsDirtWord(wish)) { ScrollTip.ShowTip(Language.Get("ImproperWords_Z")); return; }
        if (wish == "") wish = Language.Get("Z1057");
        if (!IsPaid) Send(new() { RedPacketID = (uint)Model.RedBagId, PacketCnt = (ushort)_NumberNumerical, Wish = wish });
        else if (UIHelper.GetMoneyCnt(Money.Diamonds) < (ulong)_BonusAmount) ScrollTip.ShowTip(Language.Get("EquipWash105"));
        else if (_RedLines - Model.UseLimit < _BonusAmount) ScrollTip.ShowTip(Language.Get("ExceedingRedEnvelope_Z"));
        else Send(new() { MoneyNum = (ushort)_BonusAmount, PacketCnt = (ushort)_NumberNumerical, Wish = wish });
        CloseImmediately();
    }

    static void Send(CA608_tagCMSendFamilyRedPacket redPacket) => GameNetSystem.Instance.SendInfo(redPacket);
}
