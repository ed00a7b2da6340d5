// Gives simulated heroes random names. A simulated hero keeps its name until the player changes the map.
public partial class ActivityModel
{
    readonly Dictionary<(int Object, int Npc), string> ancientRandomName = [];
    readonly List<string> left = [];

    /// <summary>No name is used twice until all names of the table have been used.</summary>
    public string GetAncientRobotName(int objectId, int npcId)
    {
        if (ancientRandomName.TryGetValue((objectId, npcId), out var known)) return known;
        if (left.Count == 0) left.AddRange(AncientRobotNameConfig.GetValues().Select(static row => row.Name));
        if (left.Count == 0) return "";
        int place = Chance.Int(0, left.Count);
        var name = ancientRandomName[(objectId, npcId)] = left[place];
        left.RemoveAt(place);
        return name;
    }

    void ClearRobotNames()
    {
        ancientRandomName.Clear();
        left.Clear();
    }
}
