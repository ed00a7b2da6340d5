/// <summary>
/// What the hero was doing when a script last asked. The game doesn't need it: after an interruption the hero goes on by himself, see
/// <see cref="HeroControl"/>.
/// </summary>
public static class HeroAIRecorder
{
    public static bool autoHandupRecord { get; private set; }
    /// <summary>Id of the NPC to which the hero was walking; 0 for none.</summary>
    public static int moveToNPCRecord { get; private set; }

    [PublicApi] public static void Record() =>
        (autoHandupRecord, moveToNPCRecord) = (HeroControl.IsAutoFighting(PlayerDatas.Instance.hero), MapTransferUtility.Instance.NpcID);
    [PublicApi] public static void ClearRecord() => (autoHandupRecord, moveToNPCRecord) = (false, 0);
}
