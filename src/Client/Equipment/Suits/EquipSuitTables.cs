/// <summary>All that the suits of a job give, as scripts read it.</summary>
public class EquipSuitAttrConfig : TableRow<EquipSuitAttrConfig>, IConfigPostProcess
{
    public int id;
    public string name = "";
    public int groupType, suiteType, suiteLV, job, count1;
    public string propList1 = "", propValueList1 = "";
    public int count2;
    public string propList2 = "", propValueList2 = "";
    public int count3;
    public string propList3 = "", propValueList3 = "";
    public string[] bindbones = [];
    public int[] effectIds = [];

    /// <summary>A row with its lists of attributes as numbers; none for an empty cell.</summary>
    public class EquipSuitAttrData(string guid, EquipSuitAttrConfig attrConfig)
    {
        public readonly string guid = guid;
        public readonly EquipSuitAttrConfig attrConfig = attrConfig;
        public readonly int[]? attr1Ids = List(attrConfig.propList1), attr1Values = List(attrConfig.propValueList1);
        public readonly int[]? attr2Ids = List(attrConfig.propList2), attr2Values = List(attrConfig.propValueList2);
        public readonly int[]? attr3Ids = List(attrConfig.propList3), attr3Values = List(attrConfig.propValueList3);

        static int[]? List(string cell) => ConfigParse.GetMultipleStr<int>(cell);
    }

    /// <summary>By the four numbers, for scripts also as one text; two rows may share that text, never the numbers.</summary>
    static readonly Dictionary<(int, int, int, int), EquipSuitAttrData> kinds = [];
    static readonly Dictionary<string, EquipSuitAttrData> suitAttrDic = [];

    public void OnConfigParseCompleted()
    {
        var data = new EquipSuitAttrData($"{groupType}{suiteType}{suiteLV}{job}", this);
        kinds.TryAdd((groupType, suiteType, suiteLV, job), data);
        suitAttrDic.TryAdd(data.guid, data);
    }

    [Spare]
    public static EquipSuitAttrData? GetSuitAttrData(int groupType, int suitType, int suiteLV, int job) => kinds.GetValueOrDefault((groupType, suitType, suiteLV, job));
    [Spare] public static EquipSuitAttrData? GetSuitAttrDataBySuitID(string key) => suitAttrDic.GetValueOrDefault(key);
    [Spare] public static Dictionary<string, EquipSuitAttrData> GetSuitAttrDict() => suitAttrDic;
}

/// <summary>What the piece of a suit is called in each place.</summary>
public class EquipSuitNameConfig : TableRow<EquipSuitNameConfig>, IConfigPostProcess
{
    public int id, job, level, place;
    public string name = "";

    static readonly Dictionary<(int, int, int), string> suitNames = [];

    public void OnConfigParseCompleted() => suitNames[(level, place, job)] = name;
    public static string GetSuitName(int level, int place, int job) => suitNames.GetValueOrDefault((level, place, job), "");
}

/// <summary>The lights of a suit, bone by bone.</summary>
public class SuitEffectConfig : TableRow<SuitEffectConfig>
{
    public int ID;
    public string[] bindbones = [];
    public int[] effectIds = [];
}
