using Vexal.UI;

/// <summary>Jump to the team window, with a dungeon as the target.</summary>
[Jumps(JumpUIType.Team_TrialDungeon, JumpUIType.Team_EmperorRelic)]
sealed class TeamJump : JumpRule
{
    public override void Prepare(Jump jump) => TeamModel.Instance.missionBuf = new(jump.RequiredArgument, 0);
}
