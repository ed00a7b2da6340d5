/// <summary>
/// Remembers what the hero was doing when a guide or the question of a team stopped him, so that he can continue afterwards.
/// </summary>
public static class HeroAIRecorder
{
    static MapTransferUtility.Trip trip;

    public static bool autoHandupRecord { get; private set; }
    /// <summary>Id of the NPC to which the hero was walking; 0 for none.</summary>
    public static int moveToNPCRecord => trip.NpcID;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public static void Record() => (autoHandupRecord, trip) = (HeroControl.IsAutoFighting(Hero), MapTransferUtility.Instance.CurrentTrip);
    public static void ClearRecord() => (autoHandupRecord, trip) = (false, default);

    internal static void Resume()
    {
        if (autoHandupRecord)
        {
            // Auto-fight doesn't continue on another map.
            if (!GA_Hero.s_MapSwitching && Hero is { } hero) HeroControl.Instance.ResumeFight(hero);
        }
        // If the player has started auto-fight meanwhile, that order replaces the trip.
        else if (!HeroControl.IsAutoFighting(Hero)) MapTransferUtility.Instance.Resume(trip);
        ClearRecord();
    }
}
