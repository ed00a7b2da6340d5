/// <summary>Records with the commands 0x0B00 to 0x0BFF, about trucks. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords0B
{
    public class H0B01_tagTruckAppear : GameNetPackBasic
    {
        [DWORD] public int PlayerID, TruckID;
        [BYTE] public short TruckShow;
    }

    public class H0B02_tagTruckGetOn : GameNetPackBasic
    {
        [DWORD] public int PlayerID, TruckID;
        [BYTE] public short Type;
    }

    public class H0B03_tagTruckDestroy : GameNetPackBasic
    {
        [DWORD] public int PlayerID, TruckID, DestroyNPCID;
    }

    public class H0B04_tagTruckMsg : GameNetPackBasic
    {
        [BYTE] public short Msg;
    }

    public class H0B05_tagTruckPosInfo : GameNetPackBasic
    {
        [DWORD] public int MapID;
        [WORD] public short PosX, PosY;
    }
}
