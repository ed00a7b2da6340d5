// Data of events with daily tasks: the tasks, and the hero's progress.

/// <summary>Tasks of a day, and the rewards for its points.</summary>
public class WeekPartyDayClass
{
    public int[] TemplateList = [];
    public WeekPartyItemClass[] WeekPartyItem = [];
}

/// <summary>A task. TotalTimes is how often it counts in all, SingleTimes how often it has to be done for each reward.</summary>
public class WeekPartyActionClass
{
    public int TemplateID, ActionType, TotalTimes, SingleTimes;
    /// <summary>Points that each completion brings.</summary>
    public int Point;
    public WeekPartyItemClass[] WeekPartyItem = [];
    /// <summary>JSON: world level → rewards. Only for events whose rewards depend on the world level.</summary>
    public string ItemJson = "";

    /// <summary>Number of rewards that the task can bring.</summary>
    public int RewardCount => SingleTimes == 0 ? 0 : TotalTimes / SingleTimes;
}

/// <summary>The hero's progress on one day.</summary>
public class WeekPartyDayInfoClass
{
    public int DayIndex, Point;
    /// <summary>A bit for each claimed reward for the day's points.</summary>
    public int AwardRecord;
    public readonly List<ActionTypeClass> ActionType = [];
}

/// <summary>Progress of a task: how often it was done, and for how many of these the reward was claimed.</summary>
public class ActionTypeClass { public int TemplateID, CurTimes, GotTimes; }

/// <param name="NeedPoint">Points that the reward needs; 0 for rewards of a task.</param>
public record struct WeekPartyItemClass(int ItemID, int ItemCnt, int IsBind, int NeedPoint = 0);

/// <summary>Description of a task, as windows need it. Several tables contain tasks.</summary>
public interface IDayTask
{
    int Kind { get; }
    string Text { get; }
    int JumpId { get; }
    /// <summary>Position in the list of tasks.</summary>
    int Place { get; }
    /// <summary>Id of the activity that must be open on a day for the task to be listed; 0 for none.</summary>
    int RequiredActivity { get; }
    /// <summary>Id of the side quest that the task is about; 0 for none.</summary>
    int SideQuest { get; }
    /// <summary>True if the task is shown as done or not done, without a count.</summary>
    bool IsDoneOrNot { get; }
}

/// <summary>Descriptions of daily tasks. Several tables have these columns.</summary>
public abstract class DayTaskConfig<T> : TableRow<T>, IDayTask where T : DayTaskConfig<T>, new()
{
    public int Id, ActionType;
    public string Description;
    /// <summary>Id of the jump that opens the activity.</summary>
    public int jump;
    public int order;
    /// <summary>Id of the activity that must be open on that day.</summary>
    public int DailyQusetId;
    /// <summary>1 if the task is shown as done or not done, without a count.</summary>
    public int SpecialDisplayType;
    /// <summary>Id of the side quest that the task is about; 0 for none.</summary>
    public int Favour;

    int IDayTask.Kind => ActionType;
    string IDayTask.Text => Description;
    int IDayTask.JumpId => jump;
    int IDayTask.Place => order;
    int IDayTask.RequiredActivity => DailyQusetId;
    int IDayTask.SideQuest => Favour;
    bool IDayTask.IsDoneOrNot => SpecialDisplayType == 1;
}
