namespace Vexal.UI;

/// <summary>A copy of the hero in a window that shows one of his skills.</summary>
[StandIn("Growth/Skills")]
public partial class UI3DHeroSkillShow : Singleton<UI3DHeroSkillShow>
{
    public int cacheSkillId { get; set; }
    public Placement? hero { get; set; }
    public SFXController? skillEffect { get; set; }
}
