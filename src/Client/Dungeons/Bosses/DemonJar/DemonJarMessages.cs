using Vexal.UI;

public class HB201_tagMCFMTDoubleState : GameNetPackBasic
{
    [BYTE] public byte IsDouble, OldDouble;
}

public class DTCB201_tagMCFMTDoubleState : DtcBasic<HB201_tagMCFMTDoubleState>
{
    public override void Done(HB201_tagMCFMTDoubleState record)
    {
        var jar = DemonJarModel.Instance;
        jar.isDoubleAward = record.IsDouble == 1;
        jar.oldDouble = record.OldDouble == 1;
    }
}

/// <summary>Switch the demon jar's double reward on (1) or off (0).</summary>
[Wrapped(0x03FE)]
public class CB103_tagCMSetFMTDouble : GameNetPackBasic
{
    [BYTE] public byte IsDouble;
}

public class HB212_tagMCMorvaneBossCnt : GameNetPackBasic
{
    [BYTE] public byte Cnt;
}

public class DTCB212_tagMCMorvaneBossCnt : DtcBasic;
