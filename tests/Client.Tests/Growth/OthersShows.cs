using Vexal.UI;

namespace Client.Tests;

/// <summary>Another player of a high level, whose data the window shows.</summary>
abstract class OtherPlayerShow : WindowShow
{
    private protected const int OtherPlayerId = 77;

    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            PracticeWorld.Hero other =
                new() { ID = OtherPlayerId, Name = "Bai Lu Warwick", Job = 1, Level = 130, StartLevel = 130, MapID = 10010, X = 150, Y = 134 };
            Player.World.Accounts.GetOrCreate("Bai").Hero = other;
            Player.World.ForEachFeature(feature => feature.OnHeroCreated(other));
        });
        RequestData(RoleParticularModel.Instance);
    }

    private protected abstract void RequestData(RoleParticularModel model);
}

sealed class RoleParticularsWinShow : OtherPlayerShow { private protected override void RequestData(RoleParticularModel model) =>
    model.ViewRoleEquip(OtherPlayerId); }

sealed class ViewFuncPowerWinShow : OtherPlayerShow
{
    private protected override void RequestData(RoleParticularModel model) => model.ViewRoleFightPower(OtherPlayerId);
}
