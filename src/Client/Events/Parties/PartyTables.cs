/// <summary>Tasks of the first-week event.</summary>
public class WeekPartyConfig : DayTaskConfig<WeekPartyConfig>;
/// <summary>Tasks of the festivals.</summary>
public class HolidayHomingConfig : DayTaskConfig<HolidayHomingConfig>;

/// <summary>Name and pictures of a reward for the points of a day.</summary>
public abstract class DayGiftConfig<T> : TableRow<T> where T : DayGiftConfig<T>, new()
{
    /// <summary>Item id.</summary>
    public int Id;
    /// <summary>Picture for a single reward, and for one among others.</summary>
    public string ImageType1, ImageType2;
    public string name;
    public float Zoom;
}

public class WeekPartyPointConfig : DayGiftConfig<WeekPartyPointConfig>;
public class HolidayHomingPointConfig : DayGiftConfig<HolidayHomingPointConfig>;
