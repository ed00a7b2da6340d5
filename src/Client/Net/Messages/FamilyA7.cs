// What the map server tells of objects and people.

/// <summary>Several values of one object at once.</summary>
public class HA709_tagObjInfoListRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, Count;
    [Many(nameof(Count))] public tagRefreshType[] RefreshType;

    /// <summary>The same as records of one value each.</summary>
    public IEnumerable<H0418_tagObjInfoRefresh> Singles() => from one in RefreshType ?? []
        select new H0418_tagObjInfoRefresh { socketType = socketType, ObjID = ObjID, ObjType = ObjType, RefreshType = one.RefreshType, Value = one.Value };

    public struct tagRefreshType
    {
        [BYTE] public byte RefreshType;
        [DWORD] public uint Value;
    }
}
