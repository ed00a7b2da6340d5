public partial class MapTransferUtility
{
    /// <summary>The hero sets out to somebody.</summary>
    public static event Action? s_OnHeroStartMoveToNPC;
    /// <summary>On another map or at another place now, the hero goes on to whom he was looking for.</summary>
    internal void GoOn() { if (MapTransferDoType == E_MapTransferDoType.Npc) MoveToNPC(NpcID, 0, false); }

    internal static void StartedToSomebody() => Signals.RaiseEach(s_OnHeroStartMoveToNPC);
}
