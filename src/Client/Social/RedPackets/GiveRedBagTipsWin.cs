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
    /// <summary>The chosen number of shares, but not more than the amount, because each share must contain at least 1.</summary>
    int Shares => Math.Min(_NumberNumerical, _BonusAmount);

    protected override void AddListeners()
    {
        _InputField.Limit = RedPackConfig.MaxWishLength;
        _GiveBtn.AddListener(GiveButton);
        _AddsButton1.AddListener(() => Change(SetAmount, _BonusAmount + 1));
        _MinusButton1.AddListener(() => Change(SetAmount, _BonusAmount - 1));
        _AddsButton2.AddListener(() => Change(SetShares, Shares + 1));
        _MinusButton2.AddListener(() => Change(SetShares, Shares - 1));
        BindKeyBoard(m_DotImg1, m_NumKeyboardMoney, () => _BonusAmount, SetAmount);
        BindKeyBoard(m_DotImg2, NumKeyboardNumber, () => Shares, SetShares);
    }

    /// <summary>Called for plus and minus. The number keys close, because their next digit would undo the change.</summary>
    void Change(Action<int> set, int value)
    {
        HideKeyBoards();
        set(value);
    }

    /// <summary>A number counts as soon as it is typed, because the player can press the button below without confirming it.</summary>
    void BindKeyBoard(PressButton field, NumKeyBoard pad, Func<int> get, Action<int> set)
    {
        var before = (_BonusAmount, _NumberNumerical);
        field.AddListener(() =>
        {
            HideKeyBoards();
            pad.Open(get());
            before = (_BonusAmount, _NumberNumerical);
        });
        pad.onValueChange.Add(() =>
        {
            // Many shares raise the amount. If the player corrects or cancels them, it must fall again.
            (_BonusAmount, _NumberNumerical) = before;
            if (!int.TryParse(pad.Value, out int typed)) typed = int.MaxValue;
            set(typed);
            // The pad has its own display. It mustn't show another number than the field.
            if (typed > get()) pad.Value = $"{get()}";
        });
        pad.onConfirm.Add(isOk =>
        {
            pad.SetActive(false);
            if (isOk) return;
            (_BonusAmount, _NumberNumerical) = before;
            Show();
        });
    }

    void HideKeyBoards()
    {
        m_NumKeyboardMoney.SetActive(false);
        NumKeyboardNumber.SetActive(false);
    }

    protected override void OnPreOpen()
    {
        HideKeyBoards();
        minRedpackCount = RedPacket is { } redPacket ? RedPackConfig.GetValues().FindLast(row => row.RedEnvelopeType == redPacket.type)?.PacketCnt
            ?? 1 : 1;
        (_BonusAmount, _NumberNumerical) = (RedPacket?.moneyNum ?? 1, minRedpackCount);
        foreach (var button in (PressButton[])[_AddsButton1, _MinusButton1, m_DotImg1]) button.Interactable = IsPaid;
        UIHelper.SetIconWithMoneyType(m_MoneyIcon, RedPacket?.moneyType ?? (int)Money.Diamonds);
        _MaxMoneyText.Text = IsPaid ? Language.Get("RedLetter_Paid", Model.UseLimit, _RedLines) : Language.Get("RedLetter_Free");
        _InputField.Suggest(Language.Get("RedBag_3"));
        Show();
    }

    protected override void OnAfterClose() => (Model.RedEnvelopeID, IsPaid) = (IsPaid ? 0 : Model.RedBagId, false);

    void Show() => (_DotText1.Text, _DotText2.Text) = ($"{_BonusAmount}", $"{Shares}");

    void SetAmount(int amount)
    {
        int maxAmount = Math.Min(RedPackConfig.MaxAmount, _RedLines);
        if (amount > maxAmount) ScrollTip.ShowTip(Language.Get("RedEnvelopeReleaseLimit_Z"));
        _BonusAmount = Math.Clamp(amount, 1, maxAmount);
        Show();
    }

    void SetShares(int shares)
    {
        if (shares > MaxShares) ScrollTip.ShowTip(Language.Get("Z1034"));
        _NumberNumerical = Math.Clamp(shares, minRedpackCount, MaxShares);
        if (IsPaid) _BonusAmount = Math.Max(_BonusAmount, _NumberNumerical);
        Show();
    }

    void GiveButton()
    {
        var wish = _InputField.Text;
        if (DirtyWordConfig.IsDirtWord(wish)) { ScrollTip.ShowTip(Language.Get("ImproperWords_Z")); return; }
        if (wish == "") wish = Language.Get("Z1057");
        if (!IsPaid) Send(new() { RedPacketID = (uint)Model.RedBagId, PacketCnt = (ushort)Shares, Wish = wish });
        else if (UIHelper.GetMoneyCnt(Money.Diamonds) < (ulong)_BonusAmount) ScrollTip.ShowTip(Language.Get("EquipWash105"));
        else if (_RedLines - Model.UseLimit < _BonusAmount) ScrollTip.ShowTip(Language.Get("ExceedingRedEnvelope_Z"));
        else Send(new() { MoneyNum = (ushort)_BonusAmount, PacketCnt = (ushort)Shares, Wish = wish });
        CloseImmediately();
    }

    static void Send(CA608_tagCMSendFamilyRedPacket redPacket) => GameNetSystem.Instance.SendInfo(redPacket);
}
