/// <summary>How privileges are shown to players, in the order of the file.</summary>
public class VipPrivilegeInfoConfig : TableRow<VipPrivilegeInfoConfig>, IConfigPostProcess
{
    /// <summary>With this data type, the values come from <see cref="VipPrivilegeConfig"/> instead of <see cref="datas"/>.</summary>
    const int PrivilegeTableType = 1;

    public int id;
    public string name;
    public int displayType;
    public string[] label;
    public int dataType, privilegeId;
    public int[] datas;
    public int important;

    /// <summary>Empty on purpose: tables with this interface are parsed completely at load, which keeps their rows in file order.</summary>
    public void OnConfigParseCompleted() { }

    public static int GetPrivilegeData(int id, int level) => Get(id) switch
    {
        null => 0,
        { dataType: PrivilegeTableType } row => VipPrivilegeConfig.GetVipPrivilegeData(row.privilegeId, level),
        var row => GetForLevel(row.datas, level),
    };

    public static int GetPrivilegeDataEx(int id, int level) =>
        Get(id) is { } row ? VipPrivilegeConfig.GetVipPrivilegeData(row.privilegeId, level) : 0;

    public static string GetPrivilegeLabel(int id, int level) => GetForLevel(Get(id)?.label, level) ?? "";

    /// <summary>The last value also applies to all higher VIP levels.</summary>
    static T? GetForLevel<T>(T[]? values, int level) => values is { Length: > 0 } ? values[Math.Clamp(level, 0, values.Length - 1)] : default;
}
