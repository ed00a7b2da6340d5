/// <summary>A guide: when it begins, and its steps.</summary>
public class GuideConfig : TableRow<GuideConfig>
{
    public int ID;
    /// <summary>2 for hints that stand in nobody's way.</summary>
    public int Type;
    public int TriggerType, Condition, SupplementCondition, PreGuideId;
    public int[] Steps;
    public int CanSkip, RemoveWhenOtherGuide, CannotCompleteByClick;
    public int[] UnfoldAreas;
    public int AutoCompleteTime;
}
