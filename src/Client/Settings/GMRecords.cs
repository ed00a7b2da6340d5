/// <summary>
/// Describes two server messages, each with a text whose length is given by Len, and handles the
/// answer to a command. Done logs each answer and shows it on the screen only in debug builds.
/// </summary>
public class H3201_tagGMCmdAnswer : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Answer;
}

/// <summary>What the server says to a game master's command.</summary>
public class DTC3201_tagGMCmdAnswer : DtcBasic<H3201_tagGMCmdAnswer>
{
    public override void Done(H3201_tagGMCmdAnswer answer)
    {
        DebugEx.Log("----------------- " + answer.Answer);
        // Only the displayed text is trimmed; the log keeps the answer as received.
        if (VersionConfig.Get().debugVersion) ServerTipDetails.ReceivePackage(UIHelper.ServerStringTrim(answer.Answer));
    }
}

public class H3202_tagServerResponse : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Message;
}

public class DTC3202_tagServerResponse : DtcBasic;
