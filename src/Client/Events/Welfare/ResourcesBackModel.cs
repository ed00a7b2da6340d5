namespace Vexal.UI;

/// <summary>Rewards of missed activities that the hero can still recover.</summary>
public class ResourcesBackModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    public const int RESOURCESBACK = 78003, RESOURCESBACK_1 = 780031;
    const long HundredMillion = 100_000_000;

    public readonly Redpoint redPointStre1 = new(78000, RESOURCESBACK), redPointStre2 = new(RESOURCESBACK, RESOURCESBACK_1);

    /// <summary>Activity id → what can be recovered, in the server's order.</summary>
    public OrderedDictionary<int, ResourcesBackClass> ResourcesBackDic { get; } = [];
    /// <summary>The activity for which the player is choosing a number of times.</summary>
    public int ResourcesBackId { get; set; }
    /// <summary>True while a card on the main screen reminds the player.</summary>
    public bool IsMainGo { get; private set; }
    /// <summary>False after the player has opened the page. This hero is then not reminded again until the game restarts.</summary>
    public bool IsPointStre { get; private set; } = true;

    public event Action? ResourcesBackUpdateEvent;

    public void OnBeforePlayerDataInitialize()
    {
        IsMainGo = false;
        ResourcesBackDic.Clear();
    }

    public void OnSwitchAccount() => IsPointStre = true;
    public void OnPlayerLoginOk() => OnDataChanged();

    void OnDataChanged()
    {
        ResourcesBackRedPoint();
        Signals.RaiseEach(ResourcesBackUpdateEvent);
    }

    public void ResourcesBackAcceptance(HA349_tagMCRecoverNum record)
    {
        foreach (int id in ResourcesBackDic.Keys.Where(static id => id != ResourcesBackConfig.OfflineHangUp).ToArray()) ResourcesBackDic.Remove(id);
        foreach (var numInfo in record.NumInfo ?? [])
            if (numInfo.Index != ResourcesBackConfig.OfflineHangUp && GetOrAddEntry(numInfo.Index) is { } activity)
            {
                (activity.RecoverCnt, activity.ExtraCnt, activity.HaveRecover) = (numInfo.RecoverCnt, numInfo.ExtraCnt, numInfo.HaveRecover);
                (activity.ExtraData, activity.ExtraData2) = (numInfo.ExtraData, numInfo.ExtraData2);
            }
        OnDataChanged();
    }

    /// <summary>The hero died while he was fighting offline, so that he can recover the rest of the time.</summary>
    public void ResourcesBackHangUpExperience(HB410_tagMCTJGDeadPay record)
    {
        if (GetOrAddEntry(ResourcesBackConfig.OfflineHangUp) is not { } activity) return;
        (activity.Times, activity.TjgExp) = ((int)record.Times, Experience(record.Exp, record.Exp1));
        activity.DeadTime = BeKilledTime(TimeUtility.GetTime(record.DeadTime));
        activity.RecoverCnt = activity.TjgExp > 0 ? 1 : 0;
        OnDataChanged();
    }

    public static long Experience(long exp, long exp1) => exp + exp1 * HundredMillion;
    static string BeKilledTime(DateTime when) =>
        $"{OperationDate.FromDateTime(when).ToDisplay(false)}: {Language.Get("BeKilled")}";

    ResourcesBackClass? GetOrAddEntry(int id)
    {
        if (ResourcesBackDic.TryGetValue(id, out var known)) return known;
        if (ResourcesBackConfig.Get(id) is not { } row) return null;
        return ResourcesBackDic[id] = new(row);
    }

    void ResourcesBackRedPoint()
    {
        IsMainGo = IsPointStre && ResourcesBackDic.Values.Any(static one => one.RecoverCnt > 0);
        redPointStre2.IsOn = IsMainGo;
    }

    /// <summary>Called when the player has seen the page.</summary>
    public void IsAccordingRedPoint()
    {
        IsPointStre = false;
        OnDataChanged();
    }

    /// <summary>Called when the player has closed the card.</summary>
    internal void DismissRedPoint()
    {
        IsMainGo = false;
        Signals.RaiseEach(ResourcesBackUpdateEvent);
    }

    /// <summary>
    /// Recovers rewards of several activities with one request. If the list has changed at midnight while the player was asked, a tip says so.
    /// </summary>
    internal static void RequestRecovery(bool isFullReward, params IReadOnlyList<(int Id, int Times)> entries)
    {
        if (entries.Any(one => (ResourcesBackModel.Instance.ResourcesBackDic.GetValueOrDefault(one.Id)?.GetMaxTimes(isFullReward) ?? 0) < one.Times))
        {
            SysNotifyMgr.Instance.ShowTip("ResourceBack_Changed");
            return;
        }
        GameNetSystem.Instance.SendInfo(new CA553_tagCMRecoverGain
        {
            Type = (byte)(isFullReward ? 0 : 1), IndexList = [.. entries.Select(static one => (byte)one.Id)],
            RecoverCntList = [.. entries.Select(static one => (byte)one.Times)],
        });
    }
}

/// <summary>One activity with rewards to recover.</summary>
public class ResourcesBackClass(ResourcesBackConfig row)
{
    public readonly ResourcesBackConfig Row = row;
    public int ID => Row.ID;
    public int RecoverCnt, ExtraCnt, ExtraData, ExtraData2, HaveRecover;
    /// <summary>For offline fights only: lost experience.</summary>
    public long TjgExp;
    /// <summary>For offline fights only: lost seconds.</summary>
    public int Times;
    /// <summary>For offline fights only: text with the date of the hero's death.</summary>
    public string DeadTime = "";

    public bool IsOfflineHangUp => ID == ResourcesBackConfig.OfflineHangUp;
    public string NameOfActivity => IsOfflineHangUp ? Language.Get("OfflineHang_Z") : DailyQuestConfig.Get(Row.RelatedID)?.Title ?? "";
    public int NormalCostJade => Row.NormalCostJade * Row.GetUnits(Times);
    public int VipCostJade => Row.VipCostJade;

    /// <summary>Maximum number of times that the hero can recover. VIPs have additional ones, but only for diamonds.</summary>
    public int GetMaxTimes(bool isFullReward) => isFullReward ? RecoverCnt + ExtraCnt : RecoverCnt;
    public int GetPrice(int times) => ResourcesBackConfig.CalculatePrice(times, RecoverCnt, NormalCostJade, VipCostJade);

    public List<(int Item, long Count)> GetRewards(bool isFullReward)
    {
        var hero = PlayerDatas.Instance.baseData;
        return Row.GetRewards(isFullReward, new(PlayerLVConfig.Get(hero.LV), hero.Job, hero.realmLevel, TjgExp, ExtraData, ExtraData2));
    }
}
