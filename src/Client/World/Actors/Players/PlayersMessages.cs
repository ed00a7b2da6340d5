public class HB402_tagMCRush : GameNetPackBasic
{
    [DWORD] public uint ID;
    [WORD] public ushort PosX, PosY;
}

public class DTCB402_tagMCRush : DtcBasic<HB402_tagMCRush>
{
    [StandIn("players")] public override void Done(HB402_tagMCRush record) { }
}

public class HB40A_tagMCPYPlayerMove : GameNetPackBasic
{
    [WORD] public ushort Dir, ClientPosX, ClientPosY, SeverPosX, SeverPosY;
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort Speed;
    [BYTE] public byte MoveType;
}

public class DTCB40A_tagMCPYPlayerMove : DtcBasic<HB40A_tagMCPYPlayerMove>
{
    [StandIn("players")] public override void Done(HB40A_tagMCPYPlayerMove record) { }
}

public class HB412_tagMCDelMaliciousAtkPlayer : GameNetPackBasic
{
    [DWORD] public uint AtkPlayerID;
}

public class DTCB412_tagMCDelMaliciousAtkPlayer : DtcBasic<HB412_tagMCDelMaliciousAtkPlayer>
{
    [StandIn("players")] public override void Done(HB412_tagMCDelMaliciousAtkPlayer record) { }
}

public class HB414_tagMCMoveByType : GameNetPackBasic
{
    [DWORD] public uint ID;
    [WORD] public ushort PosX, PosY;
    [BYTE] public byte MoveType;
}

public class DTCB414_tagMCMoveByType : DtcBasic<HB414_tagMCMoveByType>
{
    [StandIn("players")] public override void Done(HB414_tagMCMoveByType record) { }
}
