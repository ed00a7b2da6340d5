// Days with something to do: what the server names for each, and how far the hero is.

/// <summary>The tasks of one day.</summary>
public class WeekPartyDayClass { public int[] TemplateList = []; }

/// <summary>A task: how often it counts in all, and how often for one gift.</summary>
public class WeekPartyActionClass
{
    public int TemplateID, ActionType, TotalTimes, SingleTimes;
    /// <summary>Gifts by the level of the world.</summary>
    public string ItemJson = "";

    /// <summary>How many gifts it has.</summary>
    public int Gifts => SingleTimes == 0 ? 0 : TotalTimes / SingleTimes;
}

/// <summary>What the hero has done on one day.</summary>
public class WeekPartyDayInfoClass
{
    public int DayIndex;
    public readonly List<ActionTypeClass> ActionType = [];
}

/// <summary>How often he has done something, and how many gifts he has taken for it.</summary>
public class ActionTypeClass { public int TemplateID, CurTimes, GotTimes; }

public record struct WeekPartyItemClass(int ItemID, int ItemCnt, int IsBind);
