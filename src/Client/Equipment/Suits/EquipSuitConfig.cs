/// <summary>What so many pieces of a suit give, from a star level on.</summary>
public class EquipSuitConfig : TableRow<EquipSuitConfig>, IConfigPostProcess
{
    public int id;
    public string name;
    public int suiteID, suiteCnt, star;
    public Int2[] attr;
    public int skillID;
    public string description;
    public int activateIndex;

    static readonly Dictionary<int, string> suitNames = [];

    public void OnConfigParseCompleted() => suitNames.TryAdd(suiteID, name);

    public static string GetEquipSuitName(int suiteID) => suitNames.GetValueOrDefault(suiteID, "");
}
