/// <summary>What the hero was about when something else took him over, so that he can go on afterwards.</summary>
public static class HeroAIRecorder
{
    public static bool autoHandupRecord { get; private set; }
    /// <summary>The person he was going to; 0 for nobody.</summary>
    public static int moveToNPCRecord { get; private set; }

    public static void Record() =>
        (autoHandupRecord, moveToNPCRecord) = (PlayerDatas.Instance.hero?.aiHandler.IsAuto() == true, MapTransferUtility.Instance.NpcID);

    public static void ClearRecord() => (autoHandupRecord, moveToNPCRecord) = (false, 0);
}
