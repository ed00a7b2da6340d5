/// <summary>A jump to a window: its target, and the values from its table row. Rules can change it.</summary>
public sealed class Jump
{
    readonly WindowSearchConfig row;

    internal Jump(JumpUIType id, WindowSearchConfig row)
    {
        (Id, this.row) = (id, row);
        (Window, Tab) = JumpWindows.Find(id) is { } target ? (target.Window, target.Tab ?? row.TABID) : (null, row.TABID);
    }

    public JumpUIType Id { get; }
    public int Type => row.Type;
    /// <summary>The window's class name. A rule may change it, or set it to null, so that no window opens.</summary>
    public string? Window { get; set; }
    public int Tab { get; set; }

    /// <summary>The number from the table row. If it is missing, the jump fails.</summary>
    public int RequiredArgument => Numbers.Read<int>(row.SelectActive);
    public int OptionalArgument => Numbers.ReadOr<int>(row.SelectActive);
    public int[] Conditions => ConfigParse.GetMultipleStr<int>(row.SelectActive) ?? [];
}

/// <summary>Lists the jumps to which a rule applies.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JumpsAttribute(params JumpUIType[] jumps) : Attribute
{
    public JumpUIType[] Targets => jumps;
}

/// <summary>
/// A feature's rules for jumps to its windows: whether the player may go there now, and what the window should show. Rules are found by
/// reflection. A jump may have several.
/// </summary>
public abstract class JumpRule
{
    /// <summary>Returns false to refuse the jump. The rule then also shows the reason.</summary>
    public virtual bool CanJump(Jump jump) => true;

    /// <summary>Called after all rules have allowed the jump and before the window opens, to set what it shows.</summary>
    public virtual void Prepare(Jump jump) { }

    protected static bool Refuse(string notice, params object?[] arguments)
    {
        SysNotifyMgr.Instance.ShowTip(notice, arguments);
        return false;
    }
}
