/// <summary>NewBie guides block all other input. Functional guides are hints that don't.</summary>
public enum GuideType { NewBie = 1, Functional }

/// <summary>A guide with its start condition and its steps.</summary>
public class GuideConfig : TableRow<GuideConfig>
{
    public int ID;
    /// <summary>A <see cref="GuideType"/>.</summary>
    public int Type;
    public int TriggerType, Condition, SupplementCondition, PreGuideId;
    public int[] Steps;
    public int CanSkip, RemoveWhenOtherGuide, CannotCompleteByClick;
    /// <summary>Parts of the main interface that must be unfolded during the guide: 1 quests, 2 functions.</summary>
    public int[] UnfoldAreas;
    public int AutoCompleteTime;
}
