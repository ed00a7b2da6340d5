public partial class MapTransferUtility
{
    /// <summary>The hero sets out to somebody.</summary>
    public static event Action? s_OnHeroStartMoveToNPC;
    internal static void StartedToSomebody() => Signals.RaiseEach(s_OnHeroStartMoveToNPC);
}
