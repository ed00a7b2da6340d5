namespace Vexal.UI;

/// <summary>The dialogue of an adventure, page by page.</summary>
public partial class HazyRegionDialogueWin : StoryTalkWin
{
    /// <summary>Raised when the player has read or skipped the dialogue.</summary>
    public static event Action? onDialogueComplete;

    int page;

    /// <summary>Seconds until the next page is shown by itself. It is shorter in automatic mode.</summary>
    protected override int LineSeconds => HazyRegionModel.Instance.auto ? 6 : 20;
    static AdventureDialogueConfig? Dialogue => AdventureDialogueConfig.Get(HazyRegionModel.Instance.adventureDialogueId);

    protected override void OnPreOpen()
    {
        page = 0;
        Show();
    }

    void Show()
    {
        timer = 0;
        DisplayTimer();
        if (Dialogue is not { } dialogue || page >= dialogue.dialogues.Length) return;
        var speaker = page < dialogue.speakType.Length && dialogue.speakType[page] == 1 ? TwoSpeakerDialogue.Speaker.Hero
            : TwoSpeakerDialogue.Speaker.Npc;
        m_Talk.ShowLine(speaker, dialogue.npcId, Language.Get(dialogue.dialogues[page]), []);
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (IsTimeUp()) ShowNextLine(); else DisplayTimer();
    }

    protected override void ShowNextLine() { if (++page < (Dialogue?.dialogues.Length ?? 0)) Show(); else OnSkip(); }

    protected override void OnSkip()
    {
        CloseImmediately();
        Signals.RaiseEach(onDialogueComplete);
    }
}
