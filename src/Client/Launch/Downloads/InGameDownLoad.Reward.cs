using System.Text.RegularExpressions;
using Vexal.UI;

// Reward for downloading all assets. The server gives it once.
public partial class InGameDownLoad
{
    public readonly record struct Reward(int id, int count, bool bind);

    const int DownloadRewardType = 15, RedpointId = 116;
    const string CompleteAccountKey = "InGameDownLoadCompleteAccount";

    readonly Redpoint downLoadRedpoint = new(RedpointId);

    [GeneratedRegex(@"(\d+),(\d+),(\d+)")]
    private static partial Regex RewardPattern { get; }

    public List<Reward> rewards { get; } = [];
    /// <summary>True if the hero has already got the reward.</summary>
    public bool hasReward { get; private set; }
    /// <summary>Account that can claim the reward, because several accounts can play on one device.</summary>
    public string completeDownLoadAccount { get => LocalSave.GetString(CompleteAccountKey); private set => LocalSave.SetString(CompleteAccountKey, value); }
    internal bool IsForThisAccount => completeDownLoadAccount == PlayerDatas.Instance.baseData.AccID;

    public void ParseRewardConfig()
    {
        rewards.Clear();
        rewards.AddRange(ReadRewards(FuncConfigConfig.Get("DownReward")));
    }

    internal static IEnumerable<Reward> ReadRewards(FuncConfigConfig? row) => RewardPattern.Matches(row?.Numerical1 ?? "")
        .Select(static match => new Reward(int.Parse(match.Groups[1].ValueSpan), int.Parse(match.Groups[2].ValueSpan), match.Groups[3].Value == "1"));

    /// <param name="manual">True if the player has pressed the button.</param>
    public void RequestDownLoadReward(bool manual) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = DownloadRewardType, DataEx = manual ? 0u : 1u });

    /// <summary>
    /// Claims the reward automatically if the player was never involved in the download. If he isn't logged in yet, the request is sent after the
    /// login.
    /// </summary>
    void RequestAutomatically()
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

    void ShowRedpoint() => downLoadRedpoint.IsOn = state == State.Award;
}

/// <summary>Record is 1 if the hero has got the reward for downloading all assets.</summary>
public class HA319_tagMCPackDownloadRecord : GameNetPackBasic
{
    [BYTE] public byte Record;
}

public class DTCA319_tagMCPackDownloadRecord : DtcBasic<HA319_tagMCPackDownloadRecord>
{
    public override void Done(HA319_tagMCPackDownloadRecord record) => InGameDownLoad.Instance.UpdateRewardInfo(record);
}
