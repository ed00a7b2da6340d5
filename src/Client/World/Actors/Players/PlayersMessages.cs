public class HB402_tagMCRush : GameNetPackBasic
{
    [DWORD] public uint ID;
    [WORD] public ushort PosX, PosY;
}

public class DTCB402_tagMCRush : DtcBasic<HB402_tagMCRush>
{
    public override void Done(HB402_tagMCRush record) => (GAMgr.Instance.GetBySID(record.ID) as GA_Player)?.Cmd_B402(record);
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
    const float Hundredth = 0.01f;
    const byte MoveStarts = 1;

    /// <summary>
    /// The position from the player's own client is more precise than the cell of the server's map, so it is used if the record has one.
    /// </summary>
    public override void Done(HB40A_tagMCPYPlayerMove record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is not GA_Player player) return;
        var place = record is { Dir: 0, ClientPosX: 0, ClientPosY: 0 } ? GActor.ToWorld(record.SeverPosX, record.SeverPosY)
            : new(record.ClientPosX * Hundredth, 0, record.ClientPosY * Hundredth);
        player.MoveToPosition(place with { Y = player.Pos.Y }, record.Dir, record.Speed, record.MoveType == MoveStarts);
    }
}

public class HB414_tagMCMoveByType : GameNetPackBasic
{
    [DWORD] public uint ID;
    [WORD] public ushort PosX, PosY;
    [BYTE] public byte MoveType;
}

public class DTCB414_tagMCMoveByType : DtcBasic<HB414_tagMCMoveByType>
{
    public override void Done(HB414_tagMCMoveByType record) => (GAMgr.Instance.GetBySID(record.ID) as GA_Player)?.StartFly(record.PosX, record.PosY);
}
