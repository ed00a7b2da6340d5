namespace Vexal.UI;

/// <summary>Window of an investment plan: price and description on the left, the list of rewards on the right.</summary>
public abstract class InvestmentPage : Window
{
    protected Label m_Title, m_About, m_Facts, m_Price, m_Balance;
    protected ImageEx m_Sign;
    protected PressButton m_Invest, m_Other;
    protected TreeObject m_CompleteSymbol;
    ScrollerController m_ScrollControl;

    List<InvestConfig> rows = [];

    protected abstract List<InvestConfig> Rows { get; }
    protected abstract void ShowRow(PlanCell cell, InvestConfig row);
    protected abstract void OnInvest();
    /// <summary>Fills the left side: title, description and price.</summary>
    protected abstract void ShowPlan();

    protected override void AddListeners()
    {
        m_ScrollControl.OnRefreshCell += (_, cell) => ShowRow((PlanCell)cell, rows[cell.index]);
        m_Invest.SetListener(OnInvest);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroChanged);
    }

    protected override void OnPreOpen() => Display();

    protected virtual void Display()
    {
        rows = Rows;
        m_ScrollControl.Fill(rows.Count);
        m_ScrollControl.JumpIndex(FindFirstRow(rows));
        ShowPlan();
        DisplayDiamond();
    }

    /// <summary>The first reward that can be claimed; otherwise the next one.</summary>
    int FindFirstRow(List<InvestConfig> all) => all.FindIndex(row => StateOf(row) == PlanState.Claimable) is >= 0 and var ready ? ready
        : Math.Max(0, all.FindIndex(row => StateOf(row) == PlanState.NotReached));

    protected abstract PlanState StateOf(InvestConfig row);

    protected void Redraw()
    {
        m_ScrollControl.m_Scorller.RefreshVisible();
        ShowPlan();
    }

    /// <summary>Text above the price: how many diamonds the player has.</summary>
    protected virtual string BalanceText =>
        Language.Get("Plan_Balance", PlayerDatas.Instance.baseData.diamond, PlayerDatas.Instance.baseData.bindDiamond);

    void DisplayDiamond() => m_Balance.Text = BalanceText;

    void OnHeroChanged(PlayerDataType type)
    {
        if (type is PlayerDataType.Gold or PlayerDataType.GoldPaper) DisplayDiamond();
        if (type is not (PlayerDataType.LV or PlayerDataType.VIPLv)) return;
        // The hero may have outgrown the plan that the page shows.
        if (Rows.SequenceEqual(rows)) Redraw(); else Display();
    }

    /// <summary>True if the player has the VIP level. Otherwise a dialog leads him to the shop.</summary>
    protected static bool CheckVipLevel(int vipLevel)
    {
        if (PlayerDatas.Instance.baseData.VIPLv >= vipLevel) return true;
        ConfirmCancel.ShowRealmPopConfirm(Language.Get("Mail101"), Language.Get("FairyJadeInvestVipLimit", vipLevel), Language.Get("Turntable_4"),
            static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1));
        return false;
    }
}

/// <summary>One reward of the plan.</summary>
public class PlanCell : CellView
{
    Label m_When, m_Note, m_State;
    CommonItemBaisc[] m_Items;
    PressButton m_Take;

    public void Show(string requirement, string note, List<Item> rewards, PlanState state, Action onClaim)
    {
        (m_When.Text, m_Note.Text) = (requirement, note);
        m_Note.SetActive(note != "");
        m_Items.ShowItems(rewards);
        m_Take.SetActive(state == PlanState.Claimable);
        m_Take.SetListener(onClaim);
        m_State.Text = state is PlanState.None or PlanState.Claimable ? "" : Language.Get($"Plan_{state}");
    }
}
