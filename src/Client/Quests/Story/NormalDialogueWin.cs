namespace Vexal.UI;

/// <summary>A talk that a place of this client has written: who says which line, and what the last one brings.</summary>
public struct CustomDialogueInfo
{
    public int npcId;
    /// <summary>For each line: 0 the other speaks, 1 the hero.</summary>
    public int[]? speakTypes;
    /// <summary>For each line its key in the language table.</summary>
    public string[]? dialogues;
    /// <summary>Voices; there may be fewer than lines.</summary>
    public int[]? musics;
    /// <summary>Seconds until a line goes on by itself.</summary>
    public int autoSeconds;
    /// <summary>Shown with the last line.</summary>
    public Item[]? items;
}

/// <summary>Such a talk. Whoever opens it writes the talk first, and hears of its end.</summary>
public partial class NormalDialogueWin : StoryTalkWin
{
    public static CustomDialogueInfo customDialogueInfo;
    /// <summary>The last line is over, or the player has heard enough. Not when the hero walks away.</summary>
    public static event Action? onDialogueComplete;

    int dialogueIndex;

    protected override int Patience => customDialogueInfo.autoSeconds;
    static int Lines => customDialogueInfo.dialogues?.Length ?? 0;

    protected override void OnPreOpen()
    {
        dialogueIndex = 0;
        DisplayDialogue();
    }

    void DisplayDialogue()
    {
        timer = 0;
        DisplayTimer();
        var talk = customDialogueInfo;
        int line = dialogueIndex;
        var who = talk.speakTypes?.ElementAtOrDefault(line) switch
        {
            0 when line < Lines => TalkOfTwo.Speaker.Npc,
            1 when line < Lines => TalkOfTwo.Speaker.Hero,
            _ => TalkOfTwo.Speaker.Nobody,
        };
        if (who != TalkOfTwo.Speaker.Nobody && line < talk.musics?.Length) Speak(talk.musics[line]);
        m_Talk.Say(who, talk.npcId, who == TalkOfTwo.Speaker.Nobody ? "" : Language.Get(talk.dialogues![line]),
            line + 1 == Lines && talk.items is { } items ? [.. items.Select(static one => (one.id, (ulong)one.count))] : []);
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (IsHeard) timer += Clocks.Step;
        if (timer >= Patience || IsPressedOn) { GoOn(); return; }
        DisplayTimer();
        if (!IsLeft()) return;
        PlayerDatas.Instance.hero!.LockTarget = null;
        CloseImmediately();
    }

    protected override void GoOn()
    {
        if (++dialogueIndex < Lines) DisplayDialogue(); else OnSkip();
    }

    protected override void OnSkip()
    {
        CloseImmediately();
        Signals.RaiseEach(onDialogueComplete);
    }
}
