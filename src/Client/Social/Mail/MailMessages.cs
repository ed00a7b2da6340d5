using Vexal.UI;

public class HA31A_tagMCGiveCompensationResult : GameNetPackBasic
{
    [Chars(40)] public string GUID;
    [BYTE] public byte Result;
}

public class DTCA31A_tagMCGiveCompensationResult : DtcBasic<HA31A_tagMCGiveCompensationResult>
{
    public override void Done(HA31A_tagMCGiveCompensationResult record) => MailAllModel.Instance.RecieveMail(record);
}

/// <summary>The id of the mail whose attachments are claimed.</summary>
[Wrapped(0x03FE)]
public class CA53B_tagCMRequestCompensation : GameNetPackBasic
{
    [Chars(40)] public string GUID;
}

/// <summary>System mails.</summary>
public class HA9A1_tagGCQueryCompensationResult : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagGCCompensationPack[] PackList;

    public class tagGCCompensationPack
    {
        [Chars(40)] public string GUID;
        [Chars(30)] public string CreateTime;
        [DWORD] public uint TextLen;
        [Chars(nameof(TextLen))] public string Text;
        [BYTE] public byte Count, IsRead;
        [DWORD] public uint Gold, GoldPaper, Silver;
        [Many(nameof(Count))] public tagGCCompensationItem[] Items;
    }

    public class tagGCCompensationItem
    {
        [DWORD] public uint ItemID, Count;
        [BYTE] public byte IsBind;
        [DWORD] public uint UserDataLen;
        [Chars(nameof(UserDataLen))] public string UserData;
    }
}

public class DTCA9A1_tagGCQueryCompensationResult : DtcBasic<HA9A1_tagGCQueryCompensationResult>
{
    public override void Done(HA9A1_tagGCQueryCompensationResult record) => MailAllModel.Instance.ReFreshModel(record);
}

/// <summary>1 if the mail was deleted.</summary>
public class HA9AA_tagGCDelCompensationResult : GameNetPackBasic
{
    [Chars(40)] public string GUID;
    [BYTE] public byte Result;
}

public class DTCA9AA_tagGCDelCompensationResult : DtcBasic<HA9AA_tagGCDelCompensationResult>
{
    public override void Done(HA9AA_tagGCDelCompensationResult record) => MailAllModel.Instance.DeleteMail(record);
}

[Wrapped(0x1801)]
public class CA9A6_tagCGReadCompensation : GameNetPackBasic
{
    [Chars(40)] public string GUID;
}

/// <summary>Requests to delete a mail.</summary>
[Wrapped(0x1801)]
public class CA9A7_tagCGDelCompensation : GameNetPackBasic
{
    [Chars(40)] public string GUID;
}
