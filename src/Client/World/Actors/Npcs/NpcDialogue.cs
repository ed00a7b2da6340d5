/// <summary>What one kind of fighter says in one place: his lines in turn, and when he may speak again.</summary>
public class NpcDialogue(NPCDialogueConfig? config)
{
    public NPCDialogueConfig? config { get; } = config;
    public int countInterval { get; } = config?.Interval ?? 10;
    public float timeInterval { get; } = config?.NextTime ?? 5;
    public int dialogueContentLength { get; } = config?.Dialogues?.Length ?? 0;
    public bool hasDialogue => countInterval > 0 && dialogueContentLength > 0;

    /// <summary>The next line.</summary>
    public int index { get; set => field = value < dialogueContentLength ? value : 0; }
    /// <summary>How often he was asked.</summary>
    public int intervalBuf { get; set => field = value < countInterval ? value : 0; }
    /// <summary>In seconds of the game.</summary>
    public float lastDialogueTime { get; set; }
    public bool timeAble => Clocks.Game > lastDialogueTime + timeInterval;
}
