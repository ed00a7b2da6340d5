public class HA126_tagMCPrepareChangeMap : GameNetPackBasic
{
    [WORD] public ushort MapID, FuncLineID;
}

public class DTCA126_tagMCPrepareChangeMap : DtcBasic<HA126_tagMCPrepareChangeMap>
{
    [StandIn("loading")] public override void Done(HA126_tagMCPrepareChangeMap record) { }
}

public class HA127_tagMCStartChangeMap : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
}

public class DTCA127_tagMCStartChangeMap : DtcBasic<HA127_tagMCStartChangeMap>
{
    [StandIn("loading")] public override void Done(HA127_tagMCStartChangeMap record) { }
}

/// <summary>The client has loaded the hero's map.</summary>
public class C0107_tagCInitMapOK : GameNetPackBasic
{
    [BYTE] public byte Type;
    [WORD] public ushort MapID;
}
