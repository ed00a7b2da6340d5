/// <summary>
/// Handles one command from the server. There is one instance for each command. It is found by its name: DTC0102_tagCDBPlayer handles
/// H0102_tagCDBPlayer.
/// </summary>
public abstract class DtcBasic
{
    /// <summary>Called on the main thread for each record, whichever connection it came from.</summary>
    public virtual void Done(GameNetPackBasic vNetPack) { }
}

/// <summary>Base class for handlers that get the record with its own type.</summary>
public abstract class DtcBasic<T> : DtcBasic where T : GameNetPackBasic
{
    public sealed override void Done(GameNetPackBasic vNetPack)
    {
        if (vNetPack is T record) Done(record);
    }

    public abstract void Done(T record);
}

/// <summary>Handler for records that the client doesn't need, because it gets the same information from others.</summary>
public abstract class DtcUnneeded<T> : DtcBasic<T> where T : GameNetPackBasic
{
    public override void Done(T record) { }
}
