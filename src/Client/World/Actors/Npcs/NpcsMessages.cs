/// <summary>Reports the health that the hero has lost in a fight that this client simulates.</summary>
[Wrapped(0x03FE)]
public class CB40E_tagCMRoleLostHP : GameNetPackBasic
{
    [DWORD] public uint LostHP;
}

/// <summary>Tells the server that the hero has touched an NPC that disappears on touch.</summary>
[Wrapped(0x03FE)]
public class CA224_tagCMTouchNPC : GameNetPackBasic
{
    [DWORD] public uint ObjID;
}
