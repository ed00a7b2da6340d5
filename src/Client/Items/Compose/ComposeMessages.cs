[Wrapped(0x03FE)]
public class CA303_tagCMItemCompound : GameNetPackBasic
{
    [DWORD] public uint ID;
    [WORD] public ushort CompoundCnt;
    [BYTE] public byte UnfixedItemIndexCnt;
    [BYTE(nameof(UnfixedItemIndexCnt))] public byte[] UnfixedItemIndex;
    [BYTE] public byte FixedItemIndexCnt;
    [BYTE(nameof(FixedItemIndexCnt))] public byte[] FixedItemIndex;
    [BYTE] public byte AddonsItemIndexCnt;
    [BYTE(nameof(AddonsItemIndexCnt))] public byte[] AddonsItemIndex;
    [BYTE(nameof(AddonsItemIndexCnt))] public byte[] AddonsItemCount;
    [BYTE] public byte RateIncreaseItemIndexCnt;
    [BYTE(nameof(RateIncreaseItemIndexCnt))] public byte[] RateIncreaseItemIndex;
}
