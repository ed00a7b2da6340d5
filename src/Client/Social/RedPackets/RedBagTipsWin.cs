namespace Vexal.UI;

/// <summary>The red packets of the guild, and a log of who has given one.</summary>
public class RedBagTipsWin : Window, IGuildMemberWindow
{
    const int RedpacksPerRow = 4;

    ScrollerController m_ScrollerController, m_ScrollerController1;
    PressButton _V6Btn;
    Label m_Waiting, m_Given, m_Money;
    TreeObject m_Nothing, m_Nobody;
    RedEnvelope[] redPackets = [];

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;
    static RedPacketModel Model => RedPacketModel.Instance;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += (_, cell) => ((OSRedEnvelopeCell)cell).Display(redPackets);
        m_ScrollerController1.OnRefreshCell += (_, cell) => ((RedPacketLogRow)cell).Display(redPackets[cell.index]);
        _V6Btn.AddListener(V6Button);
        ListenWhileOpen(RedEnvelopes, nameof(RedEnvelopeModel.EnvelopeUpdateEvent), RedEnvelopeToRefresh);
        ListenWhileOpen(Model, nameof(RedPacketModel.useLimitChangeEvent), RedEnvelopeToRefresh);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (Action<PlayerDataType>)(_ => ShowMoney()));
    }

    protected override void OnPreOpen()
    {
        RedEnvelopeToRefresh();
        ShowMoney();
    }

    void ShowMoney() => m_Money.Text = $"{UIHelper.GetMoneyCnt(Money.Diamonds)}";

    void RedEnvelopeToRefresh()
    {
        redPackets = [.. RedPacketModel.GuildRedpacks];
        m_Nothing.Active = redPackets.Length == 0;
        m_Nobody.Active = redPackets.All(static one => one.state == RedEnvelope.NotGiven);
        m_Waiting.Text = Language.Get("RedLetter_Waiting", redPackets.Count(static one => one.state == RedEnvelope.Open));
        m_Given.Text = Language.Get("RedPacket_limit", Model.UseLimit, GiveRedBagTipsWin._RedLines);
        m_ScrollerController.Fill(OSRedEnvelopeCell.GetRowCount(redPackets.Length, RedpacksPerRow));
        // The newest entry is at the bottom.
        m_ScrollerController1.Refresh();
        foreach (int i in Enumerable.Range(0, redPackets.Length).Where(i => redPackets[i].state != RedEnvelope.NotGiven)
            .OrderBy(i => redPackets[i].time))
            m_ScrollerController1.AddCell(ScrollerDataType.Normal, i);
        m_ScrollerController1.Restart();
    }

    /// <summary>Only players with a high VIP level can pay for a red packet.</summary>
    static void V6Button()
    {
        if (PlayerDatas.Instance.baseData.VIPLv < RedPackConfig.MinVipLevel)
        {
            ScrollTip.ShowTip(Language.Get("RedLetter_GuestRank", RedPackConfig.MinVipLevel));
            return;
        }
        GiveRedBagTipsWin.IsPaid = true;
        WindowCenter.Instance.Open<GiveRedBagTipsWin>();
    }
}

/// <summary>A line of the log: time, giver and amount.</summary>
public class RedPacketLogRow : CellView
{
    Label m_Text;

    internal void Display(RedEnvelope redPacket)
    {
        var time = OperationDate.ToDisplayMinute(TimeUtility.GetTime(redPacket.time));
        m_Text.Text = redPacket.moneyType == (int)Money.Diamonds ? Language.Get("RedBag_V6", time, redPacket.playerName, redPacket.moneyNum)
            : Language.Get("Z1055", time, redPacket.playerName, RedPackConfig.GetName(redPacket.type), redPacket.moneyNum);
    }
}
