[Wrapped(0x03FE)]
public class CB40E_tagCMRoleLostHP : GameNetPackBasic
{
    [DWORD] public uint LostHP;
}

/// <summary>The hero touched an NPC that dies on touch.</summary>
[Wrapped(0x03FE)]
public class CA224_tagCMTouchNPC : GameNetPackBasic
{
    [DWORD] public uint ObjID;
}
