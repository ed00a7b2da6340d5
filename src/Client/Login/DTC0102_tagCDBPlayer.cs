/// <summary>The hero's full record arrives.</summary>
public partial class DTC0102_tagCDBPlayer
{
    /// <summary>On every login, when the hero's data has been filled.</summary>
    public static event Action? afterPlayerDataInitializeEvent;

    internal static void RaiseAfterPlayerDataInitialize() => Signals.RaiseEach(afterPlayerDataInitializeEvent);
}
