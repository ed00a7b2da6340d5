public class C0335_tagCPlayerDienstgradRefresh : GameNetPackBasic
{
    [BYTE] public byte Type;
}
