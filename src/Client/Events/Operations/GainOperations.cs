// Events that increase rewards, and the event with a summoned boss.

/// <summary>More experience for kills, during some hours or all day.</summary>
public class OperationMultiExp : OperationBase
{
    public const int NormalFactor = 10000;

    /// <summary>In ten-thousandths: 20000 means double experience.</summary>
    public int multiple;

    public override string ToDisplayTime()
    {
        if (allDay) return Language.Get("OpenAllDay");
        return (startDate != endDate ? Language.Get("EveryDay") : "") + string.Join(Language.Get("ListComma"), times);
    }

    /// <summary>The factor in words, such as "twice".</summary>
    public string GetMultipleCHS() => FormatFactor((float)multiple / NormalFactor);

    /// <summary>Formats a factor for sentences such as "you learn {0} as much".</summary>
    internal static string FormatFactor(float factor) => factor == 2 ? Language.Get("Num_CHS_Double") : Language.Get("Num_Times", $"{factor:0.##}");
}

/// <summary>More realm points, up to a limit. The event runs from 5:00 on its first day to 5:00 on its last.</summary>
public class OperationMultipleRealmPoint : OperationBase
{
    public int multiplePractice, limitRealmPoint;
}

/// <summary>Tasks that all players complete together to summon a boss.</summary>
public class OperationBossReborn : OperationBase;
