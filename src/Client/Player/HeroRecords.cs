public class H0304_tagPlayerGetExpView : GameNetPackBasic
{
    [DWORD] public int Exp;
    [BYTE] public short Type;
}

/// <summary>The hero has gained experience.</summary>
public class DTC0304_tagPlayerGetExpView : DtcBasic<H0304_tagPlayerGetExpView>
{
    public static event Action<int>? ExpChangeEvent;

    public override void Done(H0304_tagPlayerGetExpView gain) => Signals.RaiseEach(ExpChangeEvent, gain.Exp);
}

public class H0330_tagCurExpRate : GameNetPackBasic
{
    [DWORD] public int CurExpRate;
}

public class DTC0330_tagCurExpRate : DtcBasic<H0330_tagCurExpRate>
{
    public override void Done(H0330_tagCurExpRate rate) => PlayerDatas.Instance.totalExpRate = rate.CurExpRate;
}
