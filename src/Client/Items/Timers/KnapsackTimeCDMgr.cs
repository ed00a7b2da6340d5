/// <summary>A countdown on the device's clock. If that clock is set back meanwhile, it still ends after its length.</summary>
public abstract class Countdown
{
    public double totalTime { get; private set; }
    public DateTime startTime { get; private set; }
    double startReal;

    public void SetTime(double seconds) => (totalTime, startTime, startReal) = (seconds, Clocks.Now, Clocks.ExactReal);
    /// <summary>Remaining seconds; never negative.</summary>
    public double GetRemainTime() =>
        Math.Max(totalTime - Math.Max((Clocks.Now - startTime).TotalSeconds, Clocks.ExactReal - startReal), 0);
}

/// <summary>Countdown of an item: its cooldown after use, or the time until it expires.</summary>
public class ItemCDCool(string guid, int itemId) : Countdown
{
    public string guid { get; } = guid;
    public int itemId { get; } = itemId;
}

/// <summary>Any other countdown, identified by a number.</summary>
public class NormalCDCool(int code) : Countdown
{
    public int code { get; } = code;
}

/// <summary>Runs the countdowns of items: cooldowns after use and expiry times.</summary>
public class KnapsackTimeCDMgr : SingletonMonobehaviour<KnapsackTimeCDMgr>
{
    /// <summary>Raised with the guid: every frame while the countdown runs, every minute, and when it ends.</summary>
    public event Action<string>? RefresCoolTimeAct, RefreshItemOverdueTimeAct, RefreshItemOverdueAct;
    /// <summary>Raised every second with the countdown's number and the remaining seconds.</summary>
    public event Action<int, int>? RefreshNormalCDAct;

    readonly List<ItemCDCool> itemCDList = [], typeCoollist = [];
    readonly List<NormalCDCool> normalCDList = [];
    int secondBuf = -1, minuteBuf = -1;

    public void Register(string guid, int itemId, double seconds)
    {
        if (!ContainsItemCD(guid, out int index))
        {
            index = itemCDList.Count;
            itemCDList.Add(new(guid, itemId));
        }
        itemCDList[index].SetTime(seconds);
    }

    public void UnRegister(string guid) { if (ContainsItemCD(guid, out int index)) itemCDList.RemoveAt(index); }

    public bool ContainsItemCD(string guid, out int index)
    {
        for (index = 0; index < itemCDList.Count; index++) if (itemCDList[index].guid == guid) return true;
        index = -1;
        return false;
    }

    public ItemCDCool? GetItemCoolById(string guid) => ContainsItemCD(guid, out int index) ? itemCDList[index] : null;

    /// <summary>Countdowns of items that share a cooldown type.</summary>
    [PublicApi] public List<ItemCDCool> GetItemCoolByCDType(int cdType, out bool isCool)
    {
        typeCoollist.Clear();
        foreach (var cool in itemCDList) if (cool.GetRemainTime() > 0 && ItemConfig.Get(cool.itemId)?.CDType == cdType) typeCoollist.Add(cool);
        isCool = typeCoollist.Count > 0;
        return typeCoollist;
    }

    public void Register(int code, double seconds)
    {
        if (!ContainsNormalCD(code, out int index))
        {
            index = normalCDList.Count;
            normalCDList.Add(new(code));
        }
        normalCDList[index].SetTime(seconds);
    }

    public void UnRegister(int code) { if (ContainsNormalCD(code, out int index)) normalCDList.RemoveAt(index); }

    public bool ContainsNormalCD(int code, out int index)
    {
        for (index = 0; index < normalCDList.Count; index++) if (normalCDList[index].code == code) return true;
        index = -1;
        return false;
    }

    public int GetNormalCDTime(int code) => ContainsNormalCD(code, out int index) ? (int)normalCDList[index].GetRemainTime() : 0;

    protected override void OnLateStep()
    {
        var now = Clocks.Now;
        UpdateItemCountdowns(RefresCoolTimeAct);
        if (now.Second != secondBuf) UpdateNormalCountdowns();
        if (now.Minute != minuteBuf) UpdateItemCountdowns(RefreshItemOverdueTimeAct);
        (secondBuf, minuteBuf) = (now.Second, now.Minute);
    }

    /// <summary>Iterates backwards, because ended countdowns are removed and listeners can remove others.</summary>
    void UpdateItemCountdowns(Action<string>? onUpdate)
    {
        for (int i = itemCDList.Count - 1; i >= 0; i--)
        {
            if (i >= itemCDList.Count) continue;
            var cool = itemCDList[i];
            bool isOver = cool.GetRemainTime() <= 0;
            Signals.RaiseEach(onUpdate, cool.guid);
            if (!isOver || !itemCDList.Remove(cool)) continue;
            Signals.RaiseEach(RefreshItemOverdueAct, cool.guid);
        }
    }

    void UpdateNormalCountdowns()
    {
        for (int i = normalCDList.Count - 1; i >= 0; i--)
        {
            if (i >= normalCDList.Count) continue;
            var cool = normalCDList[i];
            double left = cool.GetRemainTime();
            Signals.RaiseEach(RefreshNormalCDAct, cool.code, (int)left);
            if (left <= 0) normalCDList.Remove(cool);
        }
    }
}
