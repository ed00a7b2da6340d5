/// <summary>Tasks of the first week, in words.</summary>
public class WeekPartyConfig : DayTaskConfig<WeekPartyConfig>;
/// <summary>Tasks of the feasts.</summary>
public class HolidayHomingConfig : DayTaskConfig<HolidayHomingConfig>;

/// <summary>How a gift for the points of a day is shown.</summary>
public abstract class DayGiftConfig<T> : TableRow<T> where T : DayGiftConfig<T>, new()
{
    /// <summary>The thing.</summary>
    public int Id;
    /// <summary>Its picture where it is the only one, and beside others.</summary>
    public string ImageType1, ImageType2;
    public string name;
    public float Zoom;
}

public class WeekPartyPointConfig : DayGiftConfig<WeekPartyPointConfig>;
public class HolidayHomingPointConfig : DayGiftConfig<HolidayHomingPointConfig>;
