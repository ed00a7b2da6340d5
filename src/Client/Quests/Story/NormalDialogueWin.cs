namespace Vexal.UI;

/// <summary>A dialogue that client code defines: the speaker and text of each line, and the rewards.</summary>
public struct CustomDialogueInfo
{
    public int npcId;
    /// <summary>Speaker of each line: 0 the NPC, 1 the hero.</summary>
    public int[]? speakTypes;
    /// <summary>Language key of each line.</summary>
    public string[]? dialogues;
    /// <summary>Voice of each line. The list may be shorter than the lines.</summary>
    public int[]? musics;
    /// <summary>Seconds after which a line continues by itself.</summary>
    public int autoSeconds;
    /// <summary>Rewards, shown with the last line.</summary>
    public Item[]? items;
}

/// <summary>Shows a dialogue that client code defines. Set the dialogue before opening the window.</summary>
public partial class NormalDialogueWin : StoryTalkWin
{
    public static CustomDialogueInfo customDialogueInfo;
    /// <summary>Raised after the last line or when the player skips the dialogue, but not when the hero walks away.</summary>
    public static event Action? onDialogueComplete;

    int dialogueIndex;

    protected override int LineSeconds => customDialogueInfo.autoSeconds;
    static int LineCount => customDialogueInfo.dialogues?.Length ?? 0;

    protected override void OnPreOpen()
    {
        dialogueIndex = 0;
        DisplayDialogue();
    }

    void DisplayDialogue()
    {
        timer = 0;
        DisplayTimer();
        var dialogue = customDialogueInfo;
        int line = dialogueIndex;
        var speaker = dialogue.speakTypes?.ElementAtOrDefault(line) switch
        {
            0 when line < LineCount => TwoSpeakerDialogue.Speaker.Npc,
            1 when line < LineCount => TwoSpeakerDialogue.Speaker.Hero,
            _ => TwoSpeakerDialogue.Speaker.Nobody,
        };
        if (speaker != TwoSpeakerDialogue.Speaker.Nobody && line < dialogue.musics?.Length) PlayVoice(dialogue.musics[line]);
        m_Talk.ShowLine(speaker, dialogue.npcId, speaker == TwoSpeakerDialogue.Speaker.Nobody ? "" : Language.Get(dialogue.dialogues![line]),
            line + 1 == LineCount && dialogue.items is { } items ? [.. items.Select(static one => (one.id, (ulong)one.count))] : []);
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (IsTimeUp()) { ShowNextLine(); return; }
        DisplayTimer();
        if (!HasHeroLeft()) return;
        PlayerDatas.Instance.hero!.LockTarget = null;
        CloseImmediately();
    }

    protected override void ShowNextLine()
    {
        if (++dialogueIndex < LineCount) DisplayDialogue(); else OnSkip();
    }

    protected override void OnSkip()
    {
        CloseImmediately();
        Signals.RaiseEach(onDialogueComplete);
    }
}
