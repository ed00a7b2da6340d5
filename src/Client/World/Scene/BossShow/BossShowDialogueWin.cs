namespace Vexal.UI;

/// <summary>What is said meanwhile: the lines of a story, one after another.</summary>
public partial class BossShowDialogueWin : Window
{
    const float Patience = 3;

    /// <summary>A row of the stories.</summary>
    public static int dialogueId;

    Label m_Words;
    int line;
    float timer;

    protected override void OnPreOpen()
    {
        line = -1;
        GoOn();
    }

    void GoOn()
    {
        timer = 0;
        if (StoryMissionsConfig.Get(dialogueId) is not { } story || ++line >= story.Speaker1.Length) { CloseImmediately(); return; }
        m_Words.Text = TASKINFOConfig.Get(string.Format(story.content, (story.TalkNum is [var first, ..] ? first : 0) + line))?.show_writing ?? "";
    }

    protected override void LateUpdate() { if (IsShown && (timer += Clocks.Step) >= Patience) GoOn(); }
}
