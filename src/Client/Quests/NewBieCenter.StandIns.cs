// What messages bring and nobody keeps yet.
public partial class NewBieCenter
{
    /// <summary>What that guide would show has been seen; one that runs goes on.</summary>
    [StandIn("guides")] public void NoteDone(int guideId) { }
    /// <summary>The guide that runs; 0 for none.</summary>
    [StandIn("guides")] public int currentGuide => 0;
    [StandIn("quests")] public void ResetGuideRecords(uint[] words) { }
    [StandIn("guides")] public bool IsGuideCompleted(int id) => false;
    [StandIn("guides")] public void StartNewBieGuide(int id) { }
    [StandIn("guides")] public void ResetGuide(int id) { }
}

public partial class FunctionalGuideCenter
{
    [StandIn("hints")] public bool ExistUnderwayGuide(int id) => false;
    [StandIn("hints")] public void StartGuide(int id) { }
    [StandIn("hints")] public void RemoveGuide(int id) { }
}
