using Vexal.UI;

/// <summary>What a team is for: a dungeon's map and its line, -1 for any.</summary>
public record struct TeamMission(int mapId, int mapEx)
{
    public const int NONE_MISSION = 0, CURRENTMAP_MISSION = 1;
}

[Jumps(JumpUIType.Team_TrialDungeon, JumpUIType.Team_EmperorRelic)]
sealed class TeamJump : JumpRule
{
    public override void Prepare(Jump jump) => ModelCenter.Instance.GetModel<TeamModel>().missionBuf = new(jump.Argument, 0);
}
