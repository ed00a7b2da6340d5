// What the map server tells of objects and people.

/// <summary>Several values of one object at once.</summary>
public class HA709_tagObjInfoListRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, Count;
    [Many(nameof(Count))] public tagRefreshType[] RefreshType;

    public struct tagRefreshType
    {
        [BYTE] public byte RefreshType;
        [DWORD] public uint Value;
    }
}
