using System.Text.RegularExpressions;
using Vexal.UI;

// The thank-you for whoever has downloaded everything. The server gives it once.
public partial class InGameDownLoad
{
    public readonly record struct Reward(int id, int count, bool bind);

    const int RewardOfDownload = 15, RedpointId = 116;
    const string CompleteAccount = "InGameDownLoadCompleteAccount";

    readonly Redpoint downLoadRedpoint = new(RedpointId);

    [GeneratedRegex(@"(\d+),(\d+),(\d+)")]
    private static partial Regex OneReward { get; }

    public List<Reward> rewards { get; } = [];
    /// <summary>The server says that he has it.</summary>
    public bool hasReward { get; private set; }
    /// <summary>Who may take it: on the same device others may play.</summary>
    public string completeDownLoadAccount { get => LocalSave.GetString(CompleteAccount); private set => LocalSave.SetString(CompleteAccount, value); }
    internal bool IsForThisAccount => completeDownLoadAccount == PlayerDatas.Instance.baseData.AccID;

    public void ParseRewardConfig()
    {
        rewards.Clear();
        foreach (Match one in OneReward.Matches(FuncConfigConfig.Get("DownReward")?.Numerical1 ?? ""))
            rewards.Add(new(int.Parse(one.Groups[1].ValueSpan), int.Parse(one.Groups[2].ValueSpan), one.Groups[3].Value == "1"));
    }

    /// <param name="manual">The player takes it himself.</param>
    public void RequestDownLoadReward(bool manual) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = RewardOfDownload, DataEx = manual ? 0u : 1u });

    /// <summary>Who was never asked gets it without a word. The download may end before anybody plays; the request then waits for him.</summary>
    void RequestSilently()
    {
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) RequestDownLoadReward(false);
        else DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnPlayerLoginOk;
    }

    void OnPlayerLoginOk()
    {
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent -= OnPlayerLoginOk;
        if (!hasReward) RequestDownLoadReward(false);
    }

    public void UpdateRewardInfo(HA319_tagMCPackDownloadRecord record)
    {
        hasReward = record.Record == 1;
        if (AssetVersionUtility.unPriorAssetDownLoadDone) state = !hasReward && IsForThisAccount ? State.Award : State.Completed;
        ShowRedpoint();
    }

    void ShowRedpoint() => downLoadRedpoint.Lit = state == State.Award;
}

/// <summary>Whether the hero has had his reward for downloading everything: 1 when he has.</summary>
public class HA319_tagMCPackDownloadRecord : GameNetPackBasic
{
    [BYTE] public byte Record;
}

public class DTCA319_tagMCPackDownloadRecord : DtcBasic<HA319_tagMCPackDownloadRecord>
{
    public override void Done(HA319_tagMCPackDownloadRecord record) => InGameDownLoad.Instance.UpdateRewardInfo(record);
}
