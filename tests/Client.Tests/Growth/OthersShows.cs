using Vexal.UI;

namespace Client.Tests;

/// <summary>Another player of a high level, whose data the window shows.</summary>
abstract class LooksAtSomebody : WindowShow
{
    private protected const int Bai = 77;

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            PracticeWorld.Hero other = new() { ID = Bai, Name = "Bai Lu Warwick", Job = 1, Level = 130, Began = 130, MapID = 10010, X = 150, Y = 134 };
            Player.World.Accounts.GetOrCreate("Bai").Hero = other;
            Player.World.ForEachFeature(feature => feature.OnHeroCreated(other));
        });
        Look(RoleParticularModel.Instance);
    }

    private protected abstract void Look(RoleParticularModel model);
}

sealed class RoleParticularsWinShow : LooksAtSomebody { private protected override void Look(RoleParticularModel model) => model.ViewRoleEquip(Bai); }

sealed class ViewFuncPowerWinShow : LooksAtSomebody
{
    private protected override void Look(RoleParticularModel model) => model.ViewRoleFightPower(Bai);
}
