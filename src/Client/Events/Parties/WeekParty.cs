// Days with something to do: what the server names for each, and how far the hero is.

/// <summary>The tasks of one day, and what its points bring.</summary>
public class WeekPartyDayClass
{
    public int[] TemplateList = [];
    public WeekPartyItemClass[] WeekPartyItem = [];
}

/// <summary>A task: how often it counts in all, and how often for one gift.</summary>
public class WeekPartyActionClass
{
    public int TemplateID, ActionType, TotalTimes, SingleTimes;
    /// <summary>For the day, with each gift.</summary>
    public int Point;
    public WeekPartyItemClass[] WeekPartyItem = [];
    /// <summary>Gifts by the level of the world, where it counts.</summary>
    public string ItemJson = "";

    /// <summary>How many gifts it has.</summary>
    public int Gifts => SingleTimes == 0 ? 0 : TotalTimes / SingleTimes;
}

/// <summary>What the hero has done on one day.</summary>
public class WeekPartyDayInfoClass
{
    public int DayIndex, Point;
    /// <summary>A bit for each gift of the day's points that he has.</summary>
    public int AwardRecord;
    public readonly List<ActionTypeClass> ActionType = [];
}

/// <summary>How often he has done something, and how much of that he has been paid for.</summary>
public class ActionTypeClass { public int TemplateID, CurTimes, GotTimes; }

/// <param name="NeedPoint">Points of the day that it asks for; 0 for what a task brings.</param>
public record struct WeekPartyItemClass(int ItemID, int ItemCnt, int IsBind, int NeedPoint = 0);

/// <summary>What windows say of a task, whichever table it stands in.</summary>
public interface IDayTask
{
    int Kind { get; }
    string Words { get; }
    int Way { get; }
    int Place { get; }
    /// <summary>The activity without which a day doesn't offer the task; 0 for none.</summary>
    int OnlyWith { get; }
    /// <summary>The favour (side quest) that the task asks for; 0 for none.</summary>
    int Favour { get; }
    bool IsDoneOrNot { get; }
}

/// <summary>Things to do on a day, in words. Several tables have these columns.</summary>
public abstract class DayTaskConfig<T> : TableRow<T>, IDayTask where T : DayTaskConfig<T>, new()
{
    public int Id, ActionType;
    public string Description;
    /// <summary>Where it is done.</summary>
    public int jump;
    public int order;
    /// <summary>It is only there on days that have this activity.</summary>
    public int DailyQusetId;
    /// <summary>1: done or not, without counts.</summary>
    public int SpecialDisplayType;
    /// <summary>The quest that is meant; 0 for all else.</summary>
    public int Favour;

    int IDayTask.Kind => ActionType;
    string IDayTask.Words => Description;
    int IDayTask.Way => jump;
    int IDayTask.Place => order;
    int IDayTask.OnlyWith => DailyQusetId;
    int IDayTask.Favour => Favour;
    bool IDayTask.IsDoneOrNot => SpecialDisplayType == 1;
}
