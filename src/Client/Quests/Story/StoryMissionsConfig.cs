/// <summary>A dialogue with several lines of NPC and hero. It belongs to one quest in one state.</summary>
public partial class StoryMissionsConfig : TableRow<StoryMissionsConfig>, IConfigPostProcess
{
    public int id, TaskID, state, NpcID;
    /// <summary>Number of the first line.</summary>
    public int[] TalkNum;
    /// <summary>Text key of a line, with "{0}" in place of its number.</summary>
    public string content;
    /// <summary>For each line the speaker (1 the NPC, 0 the hero), and its voice.</summary>
    public int[] Speaker1, TaskMusic;

    static readonly Dictionary<(int Quest, int State), int> m_StoryMissions = [];

    public void OnConfigParseCompleted() => m_StoryMissions.Add((TaskID, state), id);

    public static StoryMissionsConfig? GetConfig(int taskId, int state) => m_StoryMissions.TryGetValue((taskId, state), out int id) ? Get(id) : null;
}
