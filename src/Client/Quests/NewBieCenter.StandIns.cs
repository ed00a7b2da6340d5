// What messages bring and nobody keeps yet.
public partial class NewBieCenter
{
    /// <summary>What that guide would show has been seen; one that runs goes on.</summary>
    [StandIn("guides")] public void NoteDone(int guideId) { }
    [StandIn("quests")] public void ResetGuideRecords(uint[] words) { }
}
