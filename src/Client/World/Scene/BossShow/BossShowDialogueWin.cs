namespace Vexal.UI;

/// <summary>Shows the words that a boss says during its entrance. The lines follow one another automatically.</summary>
public partial class BossShowDialogueWin : Window
{
    const float LineSeconds = 3;

    /// <summary>Usually the boss's NPC id. The lines are rows of <see cref="TASKINFOConfig"/>: "b14001_0", "b14001_1" and so on.</summary>
    public static int dialogueId;

    Label m_Words;
    int line;
    float timer;

    protected override void OnPreOpen()
    {
        line = 0;
        ShowNextLine();
    }

    void ShowNextLine()
    {
        timer = 0;
        if (TASKINFOConfig.Get($"b{dialogueId}_{line++}") is not { } row) { CloseImmediately(); return; }
        m_Words.Text = NPCConfig.Get(dialogueId) is { } speaker ? Language.Get("BossShow_Says", speaker.charName, row.show_writing) : row.show_writing;
    }

    protected override void LateUpdate() { if (IsShown && (timer += Clocks.Step) >= LineSeconds) ShowNextLine(); }
}
