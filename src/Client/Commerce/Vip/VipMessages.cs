using Vexal.UI;

public class HA601_tagMCNotifyVipTime : GameNetPackBasic
{
    [DWORD] public uint Time, ExperienceTime;
}

public class DTCA601_tagMCNotifyVipTime : DtcBasic<HA601_tagMCNotifyVipTime>
{
    public override void Done(HA601_tagMCNotifyVipTime record) => VipModel.Instance.UpdateVipTime(record.Time, record.ExperienceTime);
}

public class HA604_tagMCVIPInfo : GameNetPackBasic
{
    [DWORD] public uint Exp, VIPLV;
}

public class DTCA604_tagMCVIPInfo : DtcBasic<HA604_tagMCVIPInfo>
{
    public override void Done(HA604_tagMCVIPInfo record) => VipModel.Instance.UpdateVipExp(record.Exp);
}

public class HA605_tagMCVIPAwardMsg : GameNetPackBasic
{
    [DWORD] public uint AwardMsg;
}

public class DTCA605_tagMCVIPAwardMsg : DtcBasic<HA605_tagMCVIPAwardMsg>
{
    public override void Done(HA605_tagMCVIPAwardMsg record) => VipModel.Instance.UpdateVipGift(record.AwardMsg);
}

/// <summary>The VIP level whose gift is bought.</summary>
[Wrapped(0x03FE)]
public class CA804_tagCMBuyVIPItem : GameNetPackBasic
{
    [BYTE] public byte VIPLV;
}
