namespace Vexal.UI;

/// <summary>Dialogue during a boss entrance. The lines follow one another automatically.</summary>
public partial class BossShowDialogueWin : Window
{
    const float LineSeconds = 3;

    /// <summary>Id in <see cref="StoryMissionsConfig"/>.</summary>
    public static int dialogueId;

    Label m_Words;
    int line;
    float timer;

    protected override void OnPreOpen()
    {
        line = -1;
        ShowNextLine();
    }

    void ShowNextLine()
    {
        timer = 0;
        if (StoryMissionsConfig.Get(dialogueId) is not { } story || ++line >= story.Speaker1.Length) { CloseImmediately(); return; }
        m_Words.Text = TASKINFOConfig.Get(string.Format(story.content, (story.TalkNum is [var first, ..] ? first : 0) + line))?.show_writing ?? "";
    }

    protected override void LateUpdate() { if (IsShown && (timer += Clocks.Step) >= LineSeconds) ShowNextLine(); }
}
