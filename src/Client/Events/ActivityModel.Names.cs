// Gives simulated heroes random names. A simulated hero keeps its name until the player changes the map.
public partial class ActivityModel
{
    readonly Dictionary<(int Object, int Npc), string> ancientRandomName = [];
    readonly List<string> unusedNames = [];

    /// <summary>No name is used twice until all names of the table have been used.</summary>
    public string GetAncientRobotName(int objectId, int npcId)
    {
        if (ancientRandomName.TryGetValue((objectId, npcId), out var known)) return known;
        if (unusedNames.Count == 0) unusedNames.AddRange(AncientRobotNameConfig.GetValues().Select(static row => row.Name));
        if (unusedNames.Count == 0) return "";
        int index = Chance.Int(0, unusedNames.Count);
        var name = ancientRandomName[(objectId, npcId)] = unusedNames[index];
        unusedNames.RemoveAt(index);
        return name;
    }

    void ClearRobotNames()
    {
        ancientRandomName.Clear();
        unusedNames.Clear();
    }
}
