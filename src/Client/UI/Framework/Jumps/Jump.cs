/// <summary>A jump that the player asks for: where it ends, and what the table gives along.</summary>
public sealed class Jump
{
    readonly WindowSearchConfig row;

    internal Jump(JumpUIType id, WindowSearchConfig row)
    {
        (Id, this.row) = (id, row);
        (Window, Tab) = JumpWindows.Of(id) is { } target ? (target.Window, target.Tab ?? row.TABID) : (null, row.TABID);
    }

    public JumpUIType Id { get; }
    public int Type => row.Type;
    /// <summary>The window's class name. A rule may lead to another one, or with none to nowhere.</summary>
    public string? Window { get; set; }
    public int Tab { get; set; }

    /// <summary>The number that the table gives along. Without one there is no jump.</summary>
    public int Argument => Numbers.Read<int>(row.SelectActive);
    public int ArgumentOrZero => Numbers.ReadOr<int>(row.SelectActive);
    public int[] Conditions => ConfigParse.GetMultipleStr<int>(row.SelectActive) ?? [];
}

/// <summary>On a rule: the jumps that it is about.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JumpsAttribute(params JumpUIType[] jumps) : Attribute
{
    public JumpUIType[] Jumps => jumps;
}

/// <summary>
/// What a feature has to say about jumps: whether the player may come now, and what its windows are to show him. It stands
/// in the feature's folder and is found by itself; a jump may have several.
/// </summary>
public abstract class JumpRule
{
    /// <summary>False refuses the jump; the rule tells the player why.</summary>
    public virtual bool Allows(Jump jump) => true;

    /// <summary>Everybody has agreed: the feature gets ready, and the window opens next.</summary>
    public virtual void Prepare(Jump jump) { }

    protected static bool Deny(string notice, params object?[] arguments)
    {
        SysNotifyMgr.Instance.ShowTip(notice, arguments);
        return false;
    }
}
