using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>A festival runs in place of the first-week campaign, and the hero has some progress.</summary>
sealed class SpringFestivalWinShow : WindowShow
{
    public override void Open(string window)
    {
        var world = Player.World;
        world.RunAndWait(() =>
        {
            world.Get<Campaigns>().Set(Operation.OpenServiceAchievement, 0);
            world.Get<Campaigns>().Set(Operation.SpringFestival, 3);
            world.Get<FestivalParty>().OnLogin(world.Heroes.First());
            world.ReportActivity(world.Heroes.First(), HeroActivity.EarnedPoints, 40);
        });
        Player.Sees(static () => SpringFestivalModel.Instance.IsOpenFeatures(), 5);
        base.Open(window);
    }
}

/// <summary>The ceremony is running, and the hero has some progress.</summary>
abstract class CeremonyShow(Operation kind) : WindowShow
{
    public override void Open(string window)
    {
        var world = Player.World;
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.First();
            world.Get<Campaigns>().Set(kind, 3);
            world.ForEachFeature(feature => { if (feature is Ceremony) feature.OnLogin(hero); });
            foreach (var deed in (HeroActivity[])[HeroActivity.WonDungeon, HeroActivity.AnsweredLetter, HeroActivity.LetOffFirework])
                world.ReportActivity(hero, deed, 5);
        });
        Player.Sees(() => OperationTimeHepler.Instance.SatisfyOpenCondition(kind), 5);
        base.Open(window);
    }
}

sealed class CeremonyRechargeGiftWinShow() : CeremonyShow(Operation.FairyCeremony);
sealed class CeremonyFirepartyWinShow() : CeremonyShow(Operation.FairyCeremony);
sealed class CeremonyPeopleToHiWinShow() : CeremonyShow(Operation.FairyCeremony);
sealed class CeremonyOutOfPrintWinShow() : CeremonyShow(Operation.FairyCeremony);
sealed class NewYearCeremonyRechargeGiftWinShow() : CeremonyShow(Operation.NewYearFairyCeremony);
sealed class NewYearCeremonyFirepartyWinShow() : CeremonyShow(Operation.NewYearFairyCeremony);
sealed class NewYearCeremonyPeopleToHiWinShow() : CeremonyShow(Operation.NewYearFairyCeremony);
sealed class NewYearCeremonyOutOfPrintWinShow() : CeremonyShow(Operation.NewYearFairyCeremony);

sealed class MultipleExpWinShow() : Commerce.CampaignShow(Operation.MultipleExp);
