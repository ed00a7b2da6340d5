// Objects in the world.

public class H0401_tagPlayerMapInit : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort PosX, PosY;
}

/// <summary>The hero stands on his map: the login, or the journey, is over.</summary>
public class H0403_tagPlayerLoginLoadOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>One value of one object, by its <see cref="PlayerDataType"/>.</summary>
public class H0418_tagObjInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, RefreshType;
    [DWORD] public uint Value;
}
