using Vexal.UI;

public class C0335_tagCPlayerDienstgradRefresh : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>Wears a title (1) or takes it off (0).</summary>
public class C0337_tagCPlayerChangeDienstgrad : GameNetPackBasic
{
    [DWORD] public uint GradID;
    [BYTE] public byte State;
}

/// <summary>All titles that the hero owns.</summary>
public class H0335_tagPlayerDienstgradPack : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagPlayerDienstgradItem[] Items;

    public class tagPlayerDienstgradItem
    {
        [DWORD] public uint GradID;
        [BYTE] public byte State;
        [Chars(30)] public string CreateTime;
        [DWORD] public uint ExpireTime;
    }
}

public class DTC0335_tagPlayerDienstgradPack : DtcBasic<H0335_tagPlayerDienstgradPack>
{
    public override void Done(H0335_tagPlayerDienstgradPack pack) => TitleModel.Instance.OnRoleTitleRefresh(pack);
}

public class H0336_tagPlayerGetDienstgrad : GameNetPackBasic
{
    [DWORD] public uint GradID;
    [Chars(30)] public string CreateTime;
    [DWORD] public uint ExpireTime;
}

public class DTC0336_tagPlayerGetDienstgrad : DtcBasic<H0336_tagPlayerGetDienstgrad>
{
    public override void Done(H0336_tagPlayerGetDienstgrad gain) => TitleModel.Instance.OnRoleTitleRefresh(gain);
}

public class H0337_tagPlayerDelDienstgrad : GameNetPackBasic
{
    [DWORD] public int GradID;
}

public class DTC0337_tagPlayerDelDienstgrad : DtcBasic<H0337_tagPlayerDelDienstgrad>
{
    public override void Done(H0337_tagPlayerDelDienstgrad lost) => TitleModel.Instance.OnRoleTitleRefresh(lost);
}
