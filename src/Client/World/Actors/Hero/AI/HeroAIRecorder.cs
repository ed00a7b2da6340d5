/// <summary>Remembers what the hero was doing before an interruption, so that he can continue afterwards.</summary>
public static class HeroAIRecorder
{
    public static bool autoHandupRecord { get; private set; }
    /// <summary>Id of the NPC to which the hero was walking; 0 for none.</summary>
    public static int moveToNPCRecord { get; private set; }

    public static void Record() =>
        (autoHandupRecord, moveToNPCRecord) = (PlayerDatas.Instance.hero?.aiHandler.IsAuto() == true, MapTransferUtility.Instance.NpcID);

    public static void ClearRecord() => (autoHandupRecord, moveToNPCRecord) = (false, 0);
}
