using Vexal.UI;

/// <summary>
/// Chooses the speech bubbles of fighters. All fighters with the same NPC id share their lines and pauses, so that they don't speak at the same
/// time.
/// </summary>
public static class NPCDialogueBubble
{
    const int AnyMap = 0;

    /// <summary>Lines by NPC id and data map. Null if the NPC has nothing to say there.</summary>
    static readonly Dictionary<(int Npc, int DataMap), NpcDialogue?> npcDialogues = [];
    static List<NPCDialogueConfig>? m_NpcDialogueConfigs;
    static (int Map, int DataMap) m_CurrentMap;

    /// <summary>Shows the NPC's next line if it is time for one. Returns null otherwise.</summary>
    public static DialogueBubble? TimingShow(int npcId, Transform target, Camera? camera)
    {
        if ((GetDialogue(npcId, GetCurrentDataMap()) ?? GetDialogue(npcId, AnyMap)) is not { hasDialogue: true } talk) return null;
        DialogueBubble? bubble = null;
        if (talk.timeAble && Chance.Int(0, talk.countInterval) == 0 && (bubble = DialogueBubblePool.Require(DialogueBubble.Pattern.NPC)) is not null)
        {
            bubble.Show(talk.config!.Dialogues[talk.index], target, camera);
            talk.index++;
            talk.lastDialogueTime = Clocks.Game;
        }
        talk.intervalBuf++;
        return bubble;
    }

    public static void Recyle(DialogueBubble? bubble) => DialogueBubblePool.Recycle(bubble);

    public static NpcDialogue? GetDialogue(int npcId, int dataMapId)
    {
        if (npcDialogues.TryGetValue((npcId, dataMapId), out var known) || !NPCDialogueConfig.inited) return known;
        return npcDialogues[(npcId, dataMapId)] = FindConfig(npcId, dataMapId) is { } row ? new(row) : null;
    }

    public static NPCDialogueConfig? FindConfig(int npcId, int dataMapId) =>
        (m_NpcDialogueConfigs ??= NPCDialogueConfig.GetValues()).Find(row => row.NPCID == npcId && row.DataMapId == dataMapId);

    /// <summary>Cached for the current map, because this is called often.</summary>
    static int GetCurrentDataMap()
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        if (m_CurrentMap.Map != map) m_CurrentMap = (map, DungeonModel.Instance.GetDataMapIdByMapId(map));
        return m_CurrentMap.DataMap;
    }
}
