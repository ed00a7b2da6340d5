namespace Vexal.UI;

/// <summary>Shows the level-based investment plan. The player can raise his investment later and gets the difference.</summary>
public class FairyJadeInvestmentWin : InvestmentPage
{
    static FairyJadeInvestmentModel Model => FairyJadeInvestmentModel.Instance;
    /// <summary>Diamonds that the player must add to reach the selected investment.</summary>
    static int AmountToPay => Model.selectInvestMoney - Model.GetInvestGold();

    static string BuyText => Language.Get(Model.GetInvestGold() < 1 ? "Plan_Buy" : "Plan_Upgrade");

    protected override List<InvestConfig> Rows => Model.Rows;
    protected override PlanState StateOf(InvestConfig row) => Model.StateOf(row);

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Other.SetListener(static () => WindowCenter.Instance.Open<FairyJadeInvestmentTipWin>());
        ListenWhileOpen(Model, nameof(FairyJadeInvestmentModel.fairyInvestUpdate), Display);
        ListenWhileOpen(typeof(FairyJadeInvestmentTipWin), nameof(FairyJadeInvestmentTipWin.SelectNumberRefresh), Redraw);
    }

    protected override void OnAfterOpen() => Model.SetDayRemind();

    /// <summary>Selects the next higher amount than the one already invested.</summary>
    protected override void Display()
    {
        int next = Array.Find(Model.Amounts, static amount => amount > Model.GetInvestGold());
        Model.selectInvestMoney = next > 0 ? next : Model.GetMaxInvestAmount();
        base.Display();
    }

    protected override void ShowPlan()
    {
        int paid = Model.GetInvestGold();
        bool isFull = paid >= Model.GetMaxInvestAmount();
        m_Title.Text = Language.Get(Model.TitleKey);
        int total = Model.GetTotalReward(Model.selectInvestMoney);
        m_About.Text = paid < 1 ? Language.Get("Plan_LevelsAbout", AmountToPay, total)
            : isFull ? "" : Language.Get("Plan_LevelsUpgrade");
        m_Facts.Text = paid < 1 ? Language.Get("FairyJadeInvestment_7")
            : UIHelper.ReplaceNewLine(Language.Get("FairyJadeInvestment_8", paid, Model.GetTotalReward(paid)))
                + (isFull ? "" : "\n" + Language.Get("Plan_AfterUpgrade", total - Model.GetTotalReward(paid)));
        if (Model.PictureName is { } picture) m_Sign.SetSprite(picture);
        m_Price.Text = isFull ? "" : Language.Get(paid < 1 ? "Plan_Price" : "FairyJadeInvestment_9", AmountToPay);
        m_Invest.SetActive(!isFull);
        m_Invest.Owner.FindBelow<Label>(true).Write(BuyText);
        m_Other.SetActive(!isFull && Model.Amounts.Count(amount => amount > paid) > 1);
        m_CompleteSymbol.Active = isFull;
    }

    protected override void ShowRow(PlanCell cell, InvestConfig row) =>
        cell.Show(row.needLV <= 0 ? Language.Get("FairyJadeInvestment_12") : Language.Get("Plan_AtLevel", row.needLV),
            Model.GetNote(row), Model.GetRewards(row), Model.StateOf(row), () => FairyJadeInvestmentModel.SendGotInvestReward(row));

    /// <summary>Pays exactly the amount that the player has confirmed, and nothing if his investment has changed meanwhile.</summary>
    protected override void OnInvest()
    {
        if (!CheckVipLevel(Model.VipLimit)) return;
        int type = Model.fairyInvestType, total = Model.selectInvestMoney, amountToPay = AmountToPay, before = Model.GetPaidAmount(type);
        string question = Language.Get(before < 1 ? "FairyJadeInvestment_1" : "FairyJadeInvestment_2", amountToPay, before, total);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, BuyText, null, yes =>
        {
            if (yes && Model.CheckAvailable(type) && Model.GetPaidAmount(type) == before && Diamonds.CanPay(amountToPay))
                FairyJadeInvestmentModel.SendFairyInvest(type, total);
        });
    }
}

/// <summary>Lets the player select how much to invest.</summary>
public class FairyJadeInvestmentTipWin : Window
{
    PressButton[] m_AmountOfChoices;
    Label[] m_Labels;

    public static event Action? SelectNumberRefresh;

    static FairyJadeInvestmentModel Model => FairyJadeInvestmentModel.Instance;

    protected override void OnPreOpen()
    {
        for (int i = 0; i < m_AmountOfChoices.Length; i++)
        {
            int amount = Model.Amounts.ElementAtOrDefault(i);
            m_AmountOfChoices[i].SetActive(amount > Model.GetInvestGold());
            m_Labels[i].Text = $"{amount}";
            m_AmountOfChoices[i].SetListener(() => Choose(amount));
        }
    }

    void Choose(int amount)
    {
        Model.selectInvestMoney = amount;
        Signals.RaiseEach(SelectNumberRefresh);
        CloseImmediately();
    }
}

/// <summary>Opens the level-based plans. If they are closed, a notice says why.</summary>
[Jumps(JumpUIType.VipRechargeFunc3)]
sealed class PlansJump : JumpRule
{
    static FairyJadeInvestmentModel Model => FairyJadeInvestmentModel.Instance;

    public override bool CanJump(Jump jump) => OpenServerActivityCenter.Instance.IsActivityOpen(jump.Tab) || Refuse(
        !OpenServerActivityCenter.Instance.IsAnyActivityOpen(out _) ? "JadeInvestmentLimit1"
        : Model.GetFairyInvestGear() <= 0 ? "JadeInvestmentLimit2" : "JadeInvestmentLimit3");
}
