/// <summary>How strong one should be for a treasure with lodgers, and what makes one stronger.</summary>
public partial class DemonRecommondPropertyConfig : TableRow<DemonRecommondPropertyConfig>
{
    public int ID, RecommendPower;
    public int[] RecommendWay;
}
