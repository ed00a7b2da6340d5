using Vexal.UI;

public class HAC07_tagGCHorsePetBossInfo : GameNetPackBasic
{
    [DWORD] public uint IsEnd;
}

public class DTCAC07_tagGCHorsePetBossInfo : DtcBasic<HAC07_tagGCHorsePetBossInfo>
{
    public override void Done(HAC07_tagGCHorsePetBossInfo record) => RidingPetBossModel.Instance.ReceivePackage(record);
}
