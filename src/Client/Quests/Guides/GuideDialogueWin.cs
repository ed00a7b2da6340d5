namespace Vexal.UI;

/// <summary>A dialogue that a script has started. The game is blocked until it ends.</summary>
public class GuideDialogueWin : Window
{
    /// <summary>Seconds before a line can be skipped, so that the player doesn't skip by accident what he hasn't read.</summary>
    const float MinReadSeconds = 1;

    TwoSpeakerDialogue m_Talk;
    DialogConfig? m_DialogConfig;
    Action? onClose;
    float m_WaitForClosed;

    static GuideDialogueModel Model => GuideDialogueModel.Instance;

    protected override void AddListeners() => m_Talk.Listen(ShowNextLine, Skip);

    protected override void OnPreOpen()
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        (m_DialogConfig, onClose) = (null, null);
        m_Talk.HideTime();
        if (Model.dialogID == GuideDialogueModel.NoDialogue)
        {
            LogBook.Warning("打开对话界面但是没有设置对话内容ID...");
            WindowCenter.Instance.Close(Name);
            return;
        }
        onClose = Model.TakeOnClose();
        m_WaitForClosed = MinReadSeconds;
        Show(Model.dialogID);
    }

    void Show(int line)
    {
        m_DialogConfig = DialogConfig.Get(line);
        if (m_DialogConfig is not { } row)
        {
            LogBook.Warning("ID: {0} 的对话内容找不到对应的配置...", line);
            WindowCenter.Instance.Close(Name);
            return;
        }
        m_Talk.ShowLine(row.npcId != 0 ? TwoSpeakerDialogue.Speaker.Npc : TwoSpeakerDialogue.Speaker.Hero, row.npcId, row.content, [], row.name);
        if (row.TalkID != 0) SoundPlayer.Instance.PlayNpcAudio(row.TalkID);
    }

    protected override void LateUpdate() => m_WaitForClosed -= Clocks.Step;

    /// <summary>Escape only goes to the next line. The script waits for the end of the dialogue, and the player can't open it again.</summary>
    protected internal override bool OnEscape()
    {
        ShowNextLine();
        return true;
    }

    void ShowNextLine()
    {
        if (m_WaitForClosed > 0 || m_DialogConfig is not { } row) return;
        if (row.nextID != 0) Show(row.nextID); else Close();
    }

    void Skip() { if (m_WaitForClosed <= 0) Close(); }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnAfterClose()
    {
        WindowCenter.Instance.Open<MainInterfaceWin>();
        var callback = onClose;
        onClose = null;
        callback?.Invoke();
    }
}
