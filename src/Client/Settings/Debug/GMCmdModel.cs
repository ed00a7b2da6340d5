using System.Text;

namespace Vexal.UI;

/// <summary>A prepared command for developers.</summary>
public class GmCmdConfig : TableRow<GmCmdConfig>
{
    public int Id;
    public string Cmd, ParamSet;
}

/// <summary>Sends game master commands. The server checks the permission; the client only saves the history.</summary>
public class GMCmdModel : Model
{
    public const string Record_CmdKey = "Record_CmdKey";
    const int MaxBytes = byte.MaxValue;

    readonly List<string> recordCmdlist = [];

    public override void Init()
    {
        recordCmdlist.Clear();
        recordCmdlist.AddRange((LocalSave.GeStringArray(Record_CmdKey) ?? []).Where(static line => line != "")
            .Select(static line => line.Replace("%3B", ";").Replace("%25", "%")));
        VexalGame.Instance.AddApplicationOutAction(Save);
    }

    /// <summary>The saved text separates the lines with semicolons, so they are escaped.</summary>
    internal void Save() => LocalSave.SetStringArray(Record_CmdKey,
        [.. recordCmdlist.Select(static line => line.Replace("%", "%25").Replace(";", "%3B"))]);

    public void OnSendGMQuest(string command) => Send(command, GameNetSystem.Instance.SendInfo);
    public void SendCrossServerGMQuest(string command) => Send(command, GameNetSystem.Instance.SendToCrossServer);

    /// <summary>A command that is too long is not sent, because a shortened one could mean something else.</summary>
    static void Send(string command, Action<GameNetPackBasic> send)
    {
        DebugEx.Log("sendQuest: " + command);
        if (Encoding.UTF8.GetByteCount(command) > MaxBytes) ServerTipDetails.DisplayNormalTip(Language.Get("Command_TooLong", MaxBytes));
        else send(new C320C_tagCGMCMD { Cmd = command });
    }

    /// <summary>Moves the command to the end of the history.</summary>
    public void SetRecordCmdlist(string command)
    {
        recordCmdlist.Remove(command);
        recordCmdlist.Add(command);
    }

    public List<string> GetRecordCmdlist() => recordCmdlist;

    public void ClearRecordCmdlist()
    {
        recordCmdlist.Clear();
        LocalSave.DeleteKey(Record_CmdKey);
    }
}
