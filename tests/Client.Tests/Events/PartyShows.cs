using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>A feast instead of the first week, and something done for it.</summary>
sealed class SpringFestivalWinShow : WindowShow
{
    public override void Open(string window)
    {
        var world = Player.World;
        world.Do(() =>
        {
            world.Get<Campaigns>().Set(Operation.OpenServiceAchievement, 0);
            world.Get<Campaigns>().Set(Operation.SpringFestival, 3);
            world.Get<Feasts>().AtLogin(world.Heroes.First());
            world.Did(world.Heroes.First(), PracticeWorld.Deed.EarnedPoints, 40);
        });
        Player.Sees(static () => ModelCenter.Instance.GetModel<SpringFestivalModel>().IsOpenFeatures(), 5);
        base.Open(window);
    }
}
