// Items that expire.
public partial class ItemLogicUtility
{
    /// <summary>Starts the countdown until the item expires, or stops it if that time is over.</summary>
    /// <param name="getTime">When the hero got the item, in server seconds.</param>
    /// <param name="serverSurplusTime">Lifetime from the server; 0 or less to use the table's.</param>
    public void SetItemEffectCDTime(string guid, int itemId, int getTime, int serverSurplusTime)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        int passed = GetTimeOffest(TimeUtility.GetTime((uint)getTime)), life = serverSurplusTime >= 1 ? serverSurplusTime : row.ExpireTime;
        if (passed >= life) KnapsackTimeCDMgr.Instance.UnRegister(guid);
        else KnapsackTimeCDMgr.Instance.Register(guid, itemId, life - passed);
    }

    /// <summary>Seconds since that time; 0 if it is in the future.</summary>
    static int GetTimeOffest(DateTime made)
    {
        int passed = (int)Math.Max((TimeUtility.ServerNow - made).TotalSeconds, 0);
        DebugEx.Log($"现在时间：{TimeUtility.ServerNow}获得时间:{made}");
        DebugEx.Log("时间差：" + passed);
        return passed;
    }
}
