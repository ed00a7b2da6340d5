/// <summary>State of each function for the hero, and whether he has claimed its reward.</summary>
public class HA302_tagMCFuncOpenStateList : GameNetPackBasic
{
    [BYTE] public byte FuncCount;
    [Many(nameof(FuncCount))] public tagMCFuncOpenState[] FuncStateList;

    public class tagMCFuncOpenState
    {
        [BYTE] public byte FuncID, State, AwardState;
    }
}

public class DTCA302_tagMCFuncOpenStateList : DtcBasic<HA302_tagMCFuncOpenStateList>
{
    public override void Done(HA302_tagMCFuncOpenStateList record)
    {
        FuncOpen.Instance.UpdateFuncState(record);
        Vexal.UI.FeatureNoticeModel.Instance.OpenFuncAwardState(record);
    }
}
