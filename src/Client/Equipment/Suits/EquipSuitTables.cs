/// <summary>Attributes of the suits by job. Only scripts use this table.</summary>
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

    /// <summary>A row with its attribute lists parsed; null for an empty cell.</summary>
    public class EquipSuitAttrData(string guid, EquipSuitAttrConfig attrConfig)
    {
        public readonly string guid = guid;
        public readonly EquipSuitAttrConfig attrConfig = attrConfig;
        public readonly int[]? attr1Ids = ParseNumbers(attrConfig.propList1), attr1Values = ParseNumbers(attrConfig.propValueList1);
        public readonly int[]? attr2Ids = ParseNumbers(attrConfig.propList2), attr2Values = ParseNumbers(attrConfig.propValueList2);
        public readonly int[]? attr3Ids = ParseNumbers(attrConfig.propList3), attr3Values = ParseNumbers(attrConfig.propValueList3);

        static int[]? ParseNumbers(string cell) => ConfigParse.GetMultipleStr<int>(cell);
    }

    /// <summary>Rows by their four numbers. No two rows have the same ones.</summary>
    static readonly Dictionary<(int, int, int, int), EquipSuitAttrData> suitAttrByNumbers = [];
    /// <summary>Rows by a text key for scripts. Different rows can have the same key.</summary>
    static readonly Dictionary<string, EquipSuitAttrData> suitAttrDic = [];

    public void OnConfigParseCompleted()
    {
        var data = new EquipSuitAttrData($"{groupType}{suiteType}{suiteLV}{job}", this);
        suitAttrByNumbers.TryAdd((groupType, suiteType, suiteLV, job), data);
        suitAttrDic.TryAdd(data.guid, data);
    }

    [PublicApi]
    public static EquipSuitAttrData? GetSuitAttrData(int groupType, int suitType, int suiteLV, int job) =>
        suitAttrByNumbers.GetValueOrDefault((groupType, suitType, suiteLV, job));
    [PublicApi] public static EquipSuitAttrData? GetSuitAttrDataBySuitID(string key) => suitAttrDic.GetValueOrDefault(key);
    [PublicApi] public static Dictionary<string, EquipSuitAttrData> GetSuitAttrDict() => suitAttrDic;
}

/// <summary>Name of the suit piece in each slot.</summary>
public class EquipSuitNameConfig : TableRow<EquipSuitNameConfig>, IConfigPostProcess
{
    public int id, job, level, place;
    public string name = "";

    static readonly Dictionary<(int, int, int), string> suitNames = [];

    public void OnConfigParseCompleted() => suitNames[(level, place, job)] = name;
    [PublicApi] public static string GetSuitName(int level, int place, int job) => suitNames.GetValueOrDefault((level, place, job), "");
}

/// <summary>Light effects of a suit, one for each bone.</summary>
public class SuitEffectConfig : TableRow<SuitEffectConfig>
{
    public int ID;
    public string[] bindbones = [];
    public int[] effectIds = [];
}
