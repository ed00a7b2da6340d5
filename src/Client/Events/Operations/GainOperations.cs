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

    /// <summary>The factor as a word, such as "double".</summary>
    public string GetMultipleCHS() => Language.Get(multiple / NormalFactor == 2 ? "Num_CHS_Double" : "Num_CHS_" + multiple / NormalFactor);
}

/// <summary>More realm points, up to a limit. The event runs from 5:00 on its first day to 5:00 on its last.</summary>
public class OperationMultipleRealmPoint : OperationBase
{
    public int multiplePractice, limitRealmPoint;
}

/// <summary>Tasks that all players complete together to summon a boss.</summary>
public class OperationBossReborn : OperationBase;
