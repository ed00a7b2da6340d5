using Vexal.UI;

public class HB204_tagMCIceLodeInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] LineList;
    [DWORD] public uint AwardRecord;
    [BYTE] public byte HasSweep;
    [WORD] public ushort DayLV;
}

public class DTCB204_tagMCIceLodeInfo : DtcBasic<HB204_tagMCIceLodeInfo>
{
    public override void Done(HB204_tagMCIceLodeInfo record) => IceCrystalVeinModel.Instance.IceLodeInfo(record);
}
