/// <summary>A long talk of the story, in which the hero speaks too; it belongs to a quest in a state of its own.</summary>
public partial class StoryMissionsConfig : TableRow<StoryMissionsConfig>, IConfigPostProcess
{
    public int id, TaskID, state, NpcID;
    /// <summary>The number of the first line.</summary>
    public int[] TalkNum;
    /// <summary>The key of a line, with "{0}" for its number.</summary>
    public string content;
    /// <summary>Line by line: 1 for the other, 0 for the hero; and the voices.</summary>
    public int[] Speaker1, TaskMusic;

    static readonly Dictionary<(int Quest, int State), int> m_StoryMissions = [];

    public void OnConfigParseCompleted() => m_StoryMissions.Add((TaskID, state), id);

    public static StoryMissionsConfig? GetConfig(int taskId, int state) => m_StoryMissions.TryGetValue((taskId, state), out int id) ? Get(id) : null;
}
