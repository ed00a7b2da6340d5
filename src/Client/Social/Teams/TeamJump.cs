using Vexal.UI;

/// <summary>The team window opens for the dungeon that the jump is about.</summary>
[Jumps(JumpUIType.Team_TrialDungeon, JumpUIType.Team_EmperorRelic)]
sealed class TeamJump : JumpRule
{
    public override void Prepare(Jump jump) => TeamModel.Instance.missionBuf = new(jump.Argument, 0);
}
