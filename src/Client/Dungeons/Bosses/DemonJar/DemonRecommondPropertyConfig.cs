/// <summary>Recommended power for a boss, and the ways in which the hero can gain power.</summary>
public partial class DemonRecommondPropertyConfig : TableRow<DemonRecommondPropertyConfig>
{
    public int ID, RecommendPower;
    public int[] RecommendWay;
}
