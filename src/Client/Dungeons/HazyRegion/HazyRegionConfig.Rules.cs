// Rules that the client and the practice world share.
public partial class HazyRegionConfig
{
    /// <summary>Conditions under which the NPC of an adventure continues the story. Each adventure has one of them.</summary>
    public const int Level = 1, Realm = 2, Strength = 3, Luck = 4;

    /// <summary>Why the region can't be opened, as the number of the notice "OpenHazyRegionError_"; 0 if it can.</summary>
    public static int GetOpenError(bool isOpenTime, int runsDone, int runsAllowed, int points, int price, bool isInDungeon) =>
        !isOpenTime ? 1 : runsDone >= runsAllowed ? 2 : points < price ? 3 : isInDungeon ? 4 : 0;

    /// <summary>The part of the adventure's story that is shown: the next one if the hero meets the condition, otherwise the first.</summary>
    public static int ChooseStoryPart(int nextPart, long heroValue, long requiredValue) => heroValue >= requiredValue ? nextPart : 0;

    public int ConditionType => incidentType == Adventure ? lineId : 0;
}
