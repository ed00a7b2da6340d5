// Campaigns in which something grows faster, and the one with guests.

/// <summary>More experience, at some hours or all day.</summary>
public class OperationMultiExp : OperationBase
{
    public const int Once = 10000;

    /// <summary>In ten-thousandths: 20000 is twice as much.</summary>
    public int multiple;

    public override string ToDisplayTime()
    {
        if (allDay) return Language.Get("OpenAllDay");
        return (startDate != endDate ? Language.Get("EveryDay") : "") + string.Join(Language.Get("ListComma"), times);
    }

    /// <summary>How often one gets it: "twice".</summary>
    public string GetMultipleCHS() => Language.Get(multiple / Once == 2 ? "Num_CHS_Double" : "Num_CHS_" + multiple / Once);
}

/// <summary>More points of the day, up to a limit; from five o'clock of its first day to five of its last.</summary>
public class OperationMultipleRealmPoint : OperationBase
{
    public int multiplePractice, limitRealmPoint;
}

/// <summary>Tasks that together call a great beast.</summary>
public class OperationBossReborn : OperationBase;
