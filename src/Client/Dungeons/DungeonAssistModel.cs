/// <summary>Players who help others in dungeons and against bosses.</summary>
public partial class DungeonAssistModel : Vexal.UI.Model
{
    /// <summary>The call for help that the hero answers now.</summary>
    public string assistGUID = "";

    /// <summary>A helper, by his number on the server.</summary>
    public class AssistPlayerInfo { public uint ObjID; }
    public List<AssistPlayerInfo> GetAssistPlayerInfos() => [];

    /// <summary>By data map and line.</summary>
    readonly Dictionary<(int, int), DungeonHelpBattleConfig> helpBattleDict = [];

    public DungeonHelpBattleConfig? GetHelpBattleConfig(int mapId, int lineId)
    {
        if (helpBattleDict.Count == 0) foreach (var row in DungeonHelpBattleConfig.GetValues()) helpBattleDict[(row.DataMapID, row.LineID)] = row;
        return helpBattleDict.GetValueOrDefault((mapId, lineId));
    }
}
