/// <summary>
/// Acts on one command from the server. There is one object for each command for the whole run; it is found by its name:
/// DTC0102_tagCDBPlayer takes what arrives as H0102_tagCDBPlayer.
/// </summary>
public abstract class DtcBasic
{
    /// <summary>Called on the main thread for each record, from either connection.</summary>
    public virtual void Done(GameNetPackBasic vNetPack) { }
}

/// <summary>A handler that is given its record by its own class.</summary>
public abstract class DtcBasic<T> : DtcBasic where T : GameNetPackBasic
{
    public sealed override void Done(GameNetPackBasic vNetPack)
    {
        if (vNetPack is T record) Done(record);
    }

    public abstract void Done(T record);
}

/// <summary>A message that tells the client nothing it doesn't know by other ways.</summary>
public abstract class DtcUnneeded<T> : DtcBasic<T> where T : GameNetPackBasic
{
    public override void Done(T record) { }
}
