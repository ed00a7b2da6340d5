// What the client asks of the map server.

/// <summary>The client wants to play a scene by itself.</summary>
[Wrapped(0x03FE)] public class CA231_tagCMClientStartCustomScene : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
}

/// <summary>Whom the hero may attack now, by <see cref="E_AttackMode"/>.</summary>
public class HA202_tagMCAttackMode : GameNetPackBasic
{
    [BYTE] public byte Mode;
}

/// <summary>The scene that the client played is over.</summary>
[Wrapped(0x03FE)] public class CA233_tagCMClientExitCustomScene : GameNetPackBasic;
