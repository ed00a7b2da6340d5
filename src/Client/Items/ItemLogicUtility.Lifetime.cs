// Things that end some day.
public partial class ItemLogicUtility
{
    /// <summary>Counts the life of a thing down, or stops when it is over.</summary>
    /// <param name="getTime">When it was made, in the server's seconds.</param>
    /// <param name="serverSurplusTime">The life that the server has granted; below 1 the table says it.</param>
    public void SetItemEffectCDTime(string guid, int itemId, int getTime, int serverSurplusTime)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        int passed = GetTimeOffest(TimeUtility.GetTime((uint)getTime)), life = serverSurplusTime >= 1 ? serverSurplusTime : row.ExpireTime;
        if (passed >= life) KnapsackTimeCDMgr.Instance.UnRegister(guid);
        else KnapsackTimeCDMgr.Instance.Register(guid, itemId, life - passed);
    }

    /// <summary>Seconds since then; 0 for a time that is still to come.</summary>
    static int GetTimeOffest(DateTime made)
    {
        int passed = (int)Math.Max((TimeUtility.ServerNow - made).TotalSeconds, 0);
        DebugEx.Log($"现在时间：{TimeUtility.ServerNow}获得时间:{made}");
        DebugEx.Log("时间差：" + passed);
        return passed;
    }
}
