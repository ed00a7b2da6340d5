using System.Text;

namespace Vexal.UI;

/// <summary>What a developer often sends, ready for one press.</summary>
public class GmCmdConfig : TableRow<GmCmdConfig>
{
    public int Id;
    public string Cmd, ParamSet;
}

/// <summary>Sends developers' commands. The servers look whether he may; here only his lines are remembered.</summary>
public class GMCmdModel : Model
{
    public const string Record_CmdKey = "Record_CmdKey";
    const int Longest = byte.MaxValue;

    readonly List<string> recordCmdlist = [];

    public override void Init()
    {
        recordCmdlist.Clear();
        recordCmdlist.AddRange((LocalSave.GeStringArray(Record_CmdKey) ?? []).Where(static line => line != "")
            .Select(static line => line.Replace("%3B", ";").Replace("%25", "%")));
        VexalGame.Instance.AddApplicationOutAction(Save);
    }

    /// <summary>A semicolon parts the lines in the store.</summary>
    internal void Save() => LocalSave.SetStringArray(Record_CmdKey,
        [.. recordCmdlist.Select(static line => line.Replace("%", "%25").Replace(";", "%3B"))]);

    public void OnSendGMQuest(string command) => Send(command, GameNetSystem.Instance.SendInfo);
    public void SendCrossServerGMQuest(string command) => Send(command, GameNetSystem.Instance.SendToCrossServer);

    /// <summary>A line that is cut off would be another command.</summary>
    static void Send(string command, Action<GameNetPackBasic> send)
    {
        DebugEx.Log("sendQuest: " + command);
        if (Encoding.UTF8.GetByteCount(command) > Longest) ServerTipDetails.DisplayNormalTip(Language.Get("Command_TooLong", Longest));
        else send(new C320C_tagCGMCMD { Cmd = command });
    }

    /// <summary>The last used comes last.</summary>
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
