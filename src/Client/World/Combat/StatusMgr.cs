/// <summary>A blessing or a curse on one actor; its skill says what it does.</summary>
public partial class Status_Base
{
    public uint Sid, CasterSid;
    public int SkillID;
    /// <summary>By this kind the server may end several at once.</summary>
    public int BuffType;
    /// <summary>Milliseconds, for those who show it; only the server ends it.</summary>
    public int LastTime;
    public DateTime receiveTime;
}

/// <summary>The blessings and curses on all actors, in the order in which they came.</summary>
public partial class StatusMgr : SingletonMonobehaviour<StatusMgr>
{
    readonly Dictionary<uint, List<Status_Base>> m_StatusDict = [];

    /// <summary>The status of those who killed other players.</summary>
    public int redNameBuffID;

    /// <summary>Somebody has a new one, or an old one anew: its skill.</summary>
    public event Action<int>? onReceiveStatus;

    public void Init() => DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += () => ReleaseActor(PlayerDatas.Instance.PlayerId);

    public void Request(H0605_tagObjAddBuff add)
    {
        if (!m_StatusDict.TryGetValue(add.ObjID, out var all)) m_StatusDict[add.ObjID] = all = [];
        if (Get(add.ObjID, add.SkillID) is not { } status) all.Add(status = new() { Sid = add.ObjID, SkillID = add.SkillID });
        (status.CasterSid, status.BuffType, status.LastTime, status.receiveTime) =
            (add.OwnerID, add.BuffType, (int)add.LastTime, TimeUtility.ServerNow);
        Signals.RaiseEach(onReceiveStatus, status.SkillID);
    }

    public void Release(H0606_tagObjDelBuff gone)
    {
        if (Get(gone.ObjID, gone.SkillID) is { } status) m_StatusDict[gone.ObjID].Remove(status);
        else DebugEx.LogWarningFormat("删除 {0} 的 buff: {1} 的时候发现这个在客户端不存在.", gone.ObjID, gone.SkillID);
    }

    public void Release(uint objID, byte type)
    {
        if (m_StatusDict.TryGetValue(objID, out var all)) all.RemoveAll(status => (byte)status.BuffType == type);
    }
    /// <summary>Ends all that is on an actor.</summary>
    public void ReleaseActor(uint sid) => m_StatusDict.Remove(sid);

    public Status_Base? Get(uint sid, int buffID) => m_StatusDict.GetValueOrDefault(sid)?.Find(status => status.SkillID == buffID);
    public bool IsExist(uint sid, int buffID) => Get(sid, buffID) is not null;
    /// <summary>Adds the skill ids of all that is on an actor.</summary>
    public void GetBuffIds(uint sid, List<int>? buffList)
    {
        if (m_StatusDict.TryGetValue(sid, out var all)) buffList?.AddRange(all.Select(static status => status.SkillID));
    }
}
