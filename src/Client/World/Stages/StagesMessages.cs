/// <summary>Removes the object that stored the health of an enemy whom this client simulates.</summary>
[Wrapped(0x03FE)]
public class CB40F_tagCMRecyclePriWoodPile : GameNetPackBasic
{
    [DWORD] public uint ObjID;
}

/// <summary>Reports progress of a quest that this client simulates: the id of a killed NPC, or a number for another event.</summary>
[Wrapped(0x03FE)]
public class CA225_tagCMClientTaskCount : GameNetPackBasic
{
    [DWORD] public uint CountID;
}

/// <summary>The hero has gathered this object in a dungeon that the client simulates.</summary>
[Wrapped(0x03FE)]
public class CA234_tagCMGetCustomSceneCollectAward : GameNetPackBasic
{
    [DWORD] public uint NPCID;
}

/// <summary>The treasure to unlock.</summary>
[Wrapped(0x03FE)]
public class CA50E_tagCMOpenMagicWeapon : GameNetPackBasic
{
    [DWORD] public uint MWID;
}

/// <summary>An NPC's entrance that the server requested has ended.</summary>
[Wrapped(0x03FE)]
public class CA223_tagCMNPCShowEnd : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    /// <summary>1 if the player was busy and hasn't seen it; otherwise 0.</summary>
    [BYTE] public byte EndType;
}
