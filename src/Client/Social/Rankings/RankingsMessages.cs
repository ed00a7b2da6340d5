public class C1001_tagCWatchBillboard : GameNetPackBasic
{
    [BYTE] public byte Type;
}
