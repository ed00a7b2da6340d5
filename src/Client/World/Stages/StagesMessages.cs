[Wrapped(0x03FE)]
public class CB40F_tagCMRecyclePriWoodPile : GameNetPackBasic
{
    [DWORD] public uint ObjID;
}

[Wrapped(0x03FE)]
public class CA225_tagCMClientTaskCount : GameNetPackBasic
{
    [DWORD] public uint CountID;
}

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
    [BYTE] public byte EndType;
}
