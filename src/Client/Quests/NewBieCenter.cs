/// <summary>Leads new players through their first steps.</summary>
public partial class NewBieCenter : Singleton<NewBieCenter>
{
    [StandIn("guides")] public bool inGuiding => false;
    /// <summary>A guide has begun; how it is triggered.</summary>
    [StandIn("guides")] public Action<int>? guideBeginEvent;
    /// <summary>A guide points at something in an area of the main interface: 1 the quests, 2 the functions.</summary>
    [StandIn("guides")] public bool IsAreaNeedUnflod(int area) => false;
}

/// <summary>Hints that stand in nobody's way.</summary>
public partial class FunctionalGuideCenter : Singleton<FunctionalGuideCenter>
{
    [StandIn("hints")] public bool IsAreaNeedUnflod(int area) => false;
}
