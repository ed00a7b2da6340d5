namespace Vexal.UI;

/// <summary>What the hero has missed and can still have.</summary>
public class ResourcesBackModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int RESOURCESBACK = 78003, RESOURCESBACK_1 = 780031;
    const long HundredMillion = 100_000_000;

    public readonly Redpoint redPointStre1 = new(78000, RESOURCESBACK), redPointStre2 = new(RESOURCESBACK, RESOURCESBACK_1);

    /// <summary>By their numbers, as the server tells them.</summary>
    public OrderedDictionary<int, ResourcesBackClass> ResourcesBackDic { get; } = [];
    /// <summary>The one of which the player is asked how many.</summary>
    public int ResourcesBackId { get; set; }
    /// <summary>A card over the world tells of it.</summary>
    public bool IsMainGo { get; private set; }
    /// <summary>Whoever has looked once isn't reminded again before the next start.</summary>
    public bool IsPointStre { get; private set; } = true;

    public event Action? ResourcesBackUpdateEvent;

    public void OnBeforePlayerDataInitialize()
    {
        IsMainGo = false;
        ResourcesBackDic.Clear();
    }

    public void OnPlayerLoginOk() => Changed();

    void Changed()
    {
        ResourcesBackRedPoint();
        Signals.RaiseEach(ResourcesBackUpdateEvent);
    }

    public void ResourcesBackAcceptance(HA349_tagMCRecoverNum record)
    {
        foreach (int old in ResourcesBackDic.Keys.Where(static id => id != ResourcesBackConfig.Alone).ToArray()) ResourcesBackDic.Remove(old);
        foreach (var told in record.NumInfo ?? [])
            if (told.Index != ResourcesBackConfig.Alone && Entry(told.Index) is { } one)
            {
                (one.RecoverCnt, one.ExtraCnt, one.HaveRecover) = (told.RecoverCnt, told.ExtraCnt, told.HaveRecover);
                (one.ExtraData, one.ExtraData2) = (told.ExtraData, told.ExtraData2);
            }
        Changed();
    }

    /// <summary>He fell while he was fighting on alone, and hours of his are left.</summary>
    public void ResourcesBackHangUpExperience(HB410_tagMCTJGDeadPay record)
    {
        if (Entry(ResourcesBackConfig.Alone) is not { } one) return;
        (one.Times, one.TjgExp) = ((int)record.Times, Experience(record.Exp, record.Exp1));
        one.DeadTime = BeKilledTime(TimeUtility.GetTime(record.DeadTime));
        one.RecoverCnt = one.TjgExp > 0 ? 1 : 0;
        Changed();
    }

    public static long Experience(long exp, long exp1) => exp + exp1 * HundredMillion;
    static string BeKilledTime(DateTime when) =>
        $"{OperationDate.Of(when).ToDisplay(false)}: {Language.Get("BeKilled")}";

    ResourcesBackClass? Entry(int id)
    {
        if (ResourcesBackDic.TryGetValue(id, out var known)) return known;
        if (ResourcesBackConfig.Get(id) is not { } row) return null;
        return ResourcesBackDic[id] = new(row);
    }

    void ResourcesBackRedPoint()
    {
        IsMainGo = IsPointStre && ResourcesBackDic.Values.Any(static one => one.RecoverCnt > 0);
        redPointStre2.Lit = IsMainGo;
    }

    /// <summary>The player has seen the page.</summary>
    public void IsAccordingRedPoint()
    {
        IsPointStre = false;
        Changed();
    }

    /// <summary>The card was put away.</summary>
    internal void PutAway()
    {
        IsMainGo = false;
        Signals.RaiseEach(ResourcesBackUpdateEvent);
    }

    /// <summary>Asks for some of them at once, each as often as it says.</summary>
    internal static void Fetch(bool whole, params IReadOnlyList<(int Id, int Times)> some) => GameNetSystem.Instance.SendInfo(new CA553_tagCMRecoverGain
    {
        Type = (byte)(whole ? 0 : 1), IndexList = [.. some.Select(static one => (byte)one.Id)],
        RecoverCntList = [.. some.Select(static one => (byte)one.Times)],
    });
}

/// <summary>One activity of which something is left.</summary>
public class ResourcesBackClass(ResourcesBackConfig row)
{
    public readonly ResourcesBackConfig Row = row;
    public int ID => Row.ID;
    public int RecoverCnt, ExtraCnt, ExtraData, ExtraData2, HaveRecover;
    /// <summary>Of the hours alone: what they would have taught, their seconds, and the day on which he fell.</summary>
    public long TjgExp;
    public int Times;
    public string DeadTime = "";

    public bool IsAlone => ID == ResourcesBackConfig.Alone;
    public string NameOfActivity => IsAlone ? Language.Get("OfflineHang_Z") : DailyQuestConfig.Get(Row.RelatedID)?.Title ?? "";
    public int NormalCostJade => Row.NormalCostJade * Row.UnitsOf(Times);
    public int VipCostJade => Row.VipCostJade;

    /// <summary>How often he can have it; guests of honour only for diamonds more often.</summary>
    public int MostTimes(bool whole) => whole ? RecoverCnt + ExtraCnt : RecoverCnt;
    public int PriceOf(int times) => ResourcesBackConfig.PriceOf(times, RecoverCnt, NormalCostJade, VipCostJade);

    public List<(int Item, long Count)> Rewards(bool whole)
    {
        var hero = PlayerDatas.Instance.baseData;
        return Row.RewardsOf(whole, new(hero.LV, PlayerLVConfig.Get(hero.LV)?.ReExp ?? 0, hero.Job, hero.realmLevel, TjgExp, ExtraData, ExtraData2));
    }
}
