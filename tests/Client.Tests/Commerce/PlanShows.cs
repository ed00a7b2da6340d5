using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>The hero has paid into an investment, and a reward can be claimed.</summary>
abstract class PlanShow(int plan, int amount) : WindowShow
{
    protected void Begin()
    {
        Player.World.RunAndWait(() => Player.World.Get<Wallet>().Add(Player.World.Heroes.First(), Money.Diamonds, 1000));
        InvestmentRecords.SendInvest(plan, amount);
        Player.Sees(static () => false, 0.5);
    }

    public override void Open(string window)
    {
        Begin();
        base.Open(window);
    }
}

sealed class VipInvestWinShow() : PlanShow(2, 100);
sealed class FairyJadeInvestmentWinShow() : PlanShow(4, 100);
