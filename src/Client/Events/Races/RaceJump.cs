using Vexal.UI;

/// <summary>Jumps to a ranking race, as long as the window for new servers is open.</summary>
[Jumps(JumpUIType.OpenServerMountRank, JumpUIType.OpenServerRank)]
sealed class RaceJump : JumpRule
{
    static ImpactRankModel Races => ImpactRankModel.Instance;

    public override bool CanJump(Jump jump)
    {
        if (jump.Id == JumpUIType.OpenServerMountRank && Races.IsLock(jump.RequiredArgument)) return Refuse("InOperationTimeError");
        return Races.IsOpen || Refuse("ActiveOutTime");
    }

    public override void Prepare(Jump jump) => Races.gotoImpactRankType = jump.RequiredArgument;
}
