/// <summary>The skills that the hero has learned, and the eight places of the skill bar.</summary>
public partial class PlayerSkillDatas
{
}
