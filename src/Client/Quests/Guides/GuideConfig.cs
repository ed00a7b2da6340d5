/// <summary>Guides that take the player by the hand, and hints that stand in nobody's way.</summary>
public enum GuideType { NewBie = 1, Functional }

/// <summary>A guide: when it begins, and its steps.</summary>
public class GuideConfig : TableRow<GuideConfig>
{
    public int ID;
    /// <summary>A <see cref="GuideType"/>.</summary>
    public int Type;
    public int TriggerType, Condition, SupplementCondition, PreGuideId;
    public int[] Steps;
    public int CanSkip, RemoveWhenOtherGuide, CannotCompleteByClick;
    /// <summary>Places of the main interface that must be open meanwhile: 1 the quests, 2 the functions.</summary>
    public int[] UnfoldAreas;
    public int AutoCompleteTime;
}
