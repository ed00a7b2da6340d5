/// <summary>The lines of an NPC that fights, and the pauses between them. All fighters with the same NPC id on one map share them.</summary>
public class NpcDialogue(NPCDialogueConfig? config)
{
    public NPCDialogueConfig? config { get; } = config;
    public int countInterval { get; } = config?.Interval ?? 10;
    public float timeInterval { get; } = config?.NextTime ?? 5;
    public int dialogueContentLength { get; } = config?.Dialogues?.Length ?? 0;
    public bool hasDialogue => countInterval > 0 && dialogueContentLength > 0;

    /// <summary>Index of the next line. After the last line it starts again.</summary>
    public int index { get; set => field = value < dialogueContentLength ? value : 0; }
    /// <summary>Counts the times when the NPC could have spoken, from 0 to the interval.</summary>
    public int intervalBuf { get; set => field = value < countInterval ? value : 0; }
    /// <summary>Game time in seconds.</summary>
    public float lastDialogueTime { get; set; }
    public bool timeAble => Clocks.Game > lastDialogueTime + timeInterval;
}
