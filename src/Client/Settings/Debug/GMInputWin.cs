/*
 * Offers two ways to send commands through GMCmdModel: a typed line with a history, and a list of
 * prepared rows. In the input window the parameterless Send picks out one special line and passes
 * the rest to the other overload, which handles the client's own words, sends, and then records
 * the line. The history cells read the model's own list, counted from its end. The prepared
 * commands go to the model directly and are not recorded.
 */
namespace Vexal.UI;

/// <summary>Command line for game masters. Some words are handled by the client itself.</summary>
public class GMInputWin : Window
{
    const string EnterGuardDungeon = "EnterFB 31250", SetGuardDungeonStars = "SetFBStar 31250";

    TextEntry? _inputCmd;
    PressButton? _sendBtn, m_CrossServerSend, _lookBtn, _clearBtn, _gmInfoBtn, achieveJumpTestBtn, _closeBtn;
    UIRect? _cmdContent;
    ScrollerController? _cmdCtrl;
    List<string> recordCmdlist = [];

    static GMCmdModel Model => GMCmdModel.Instance;
    string Line => _inputCmd.IfAlive()?.Text ?? "";

    protected override void AddListeners()
    {
        _sendBtn.AddListener(Send);
        m_CrossServerSend.AddListener(() => Send(Model.SendCrossServerGMQuest));
        _lookBtn.AddListener(ToggleHistory);
        // Clearing empties the same list that the cells read, so an open history is hidden along
        // with it.
        _clearBtn.AddListener(() => { Model.ClearRecordCmdlist(); ToggleHistory(); });
        _gmInfoBtn.AddListener(ServerTipDetails.OpenGMPanel);
        achieveJumpTestBtn.AddListener(() =>
        {
            // The line must be a number that belongs to a row with a jump target; anything else is
            // ignored.
            if (Numbers.TryRead(Line, out int achievementId) && SuccessConfig.Get(achievementId) is { Jump: not 0 and var jump })
                WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)jump);
        });
        _closeBtn.AddListener(CloseClick);
        // Counting from the end puts the newest line first: with three lines, cell 0 shows entry 2
        // and cell 2 shows entry 0.
        if (_cmdCtrl.IfAlive() is { } list) list.OnRefreshCell += (_, cell) => (cell as GMLineCell)?.Display(recordCmdlist[^(cell.index + 1)]);
    }

    /// <summary>
    /// Starting hidden makes the first press of the history button show the list and fill it.
    /// </summary>
    protected override void OnPreOpen() => _cmdContent.SetActive(false);
    protected override void OnAfterOpen() => At.MoveLast();

    protected override void LateUpdate() { if (Input.Down(Key.Enter)) Send(); }

    void Send()
    {
        // For this one line the server gets only the star command, and the dungeon is entered by
        // the client's own request. Nothing is recorded in the history.
        if (Line != EnterGuardDungeon) { Send(Model.OnSendGMQuest); return; }
        Model.OnSendGMQuest(SetGuardDungeonStars);
        ClientGuardDungeon.RequestEnter();
    }

    void Send(Action<string> send)
    {
        var line = Line;
        if (line == "") return;
        // These words open a window of the client, such as HappyXBWin for HappyXB, and are neither
        // sent nor recorded.
        if (line is "HappyXB" or "TreasureFindHost") { MainScreenButton.OpenWindow(line + "Win"); return; }
        send(line.Trim());
        Model.SetRecordCmdlist(line);
    }

    void ToggleHistory()
    {
        bool isShown = _cmdContent.IfAlive()?.Owner.Active ?? false;
        _cmdContent.SetActive(!isShown);
        if (isShown || _cmdCtrl.IfAlive() is not { } list) return;
        // This is the model's list itself and not a copy, so lines recorded later appear in it
        // too.
        recordCmdlist = Model.GetRecordCmdlist();
        list.Refresh();
        for (int i = 0; i < recordCmdlist.Count; i++)
            list.AddCell(ScrollerDataType.Header, i,
                cell => { if (_inputCmd.IfAlive() is { } entry) entry.Text = recordCmdlist[^(cell.index + 1)]; });
        list.Restart();
    }
}

/// <summary>List of prepared commands.</summary>
public class GMCmdPanel : Window
{
    const string RoleDeadCommand = "RoleDead";

    ScrollerController? _cmdCtrl;
    PressButton? _closeBtn;

    protected override void AddListeners()
    {
        _closeBtn.AddListener(CloseClick);
        if (_cmdCtrl.IfAlive() is not { } list) return;
        list.OnRefreshCell += static (_, cell) =>
        {
            if (GmCmdConfig.Get(cell.index) is { } row) (cell as GMLineCell)?.Display($"{row.Cmd}={row.ParamSet}");
        };
    }

    protected override void OnPreOpen()
    {
        if (_cmdCtrl.IfAlive() is not { } list) return;
        list.Refresh();
        // The id of the row serves as the cell's index, so display and press both find the row
        // with Get(cell.index), even if the ids have gaps.
        foreach (var row in GmCmdConfig.GetValues())
            list.AddCell(ScrollerDataType.Header, row.Id, static cell => Send(GmCmdConfig.Get(cell.index)?.ParamSet));
        list.Restart();
    }

    protected override void OnAfterOpen() => At.MoveLast();

    internal static void Send(string? commands)
    {
        var model = GMCmdModel.Instance;
        // Only a text that is exactly this command goes to the cross server, and only while the
        // player is on one. The choice is made once for the whole text, before it is split.
        Action<string> send = commands == RoleDeadCommand && CrossServerUtility.IsCrossServer() ? model.SendCrossServerGMQuest : model.OnSendGMQuest;
        // One row can hold several commands: "A | B" sends "A" and then "B", and the model checks
        // the length of each by itself. Null sends nothing.
        foreach (var command in commands?.Split('|') ?? []) send(command.Trim());
    }
}

/// <summary>One command in a list.</summary>
public class GMLineCell : CellView
{
    Label? Text;
    public void Display(string line) => Text.Write(line);
}
