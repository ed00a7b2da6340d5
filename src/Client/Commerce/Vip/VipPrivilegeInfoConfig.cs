/// <summary>How a privilege is told to players, in the order of the file.</summary>
public class VipPrivilegeInfoConfig : TableRow<VipPrivilegeInfoConfig>, IConfigPostProcess
{
    /// <summary>The value of each rank stands in <see cref="VipPrivilegeConfig"/>, not in <see cref="datas"/>.</summary>
    const int FromPrivileges = 1;

    public int id;
    public string name;
    public int displayType;
    public string[] label;
    public int dataType, privilegeId;
    public int[] datas;
    public int important;

    /// <summary>Rows that are read while the file loads keep its order.</summary>
    public void OnConfigParseCompleted() { }

    public static int GetPrivilegeData(int id, int level) => Get(id) switch
    {
        null => 0,
        { dataType: FromPrivileges } row => VipPrivilegeConfig.GetVipPrivilegeData(row.privilegeId, level),
        var row => OfRank(row.datas, level),
    };

    public static int GetPrivilegeDataEx(int id, int level) =>
        Get(id) is { } row ? VipPrivilegeConfig.GetVipPrivilegeData(row.privilegeId, level) : 0;

    public static string GetPrivilegeLabel(int id, int level) => OfRank(Get(id)?.label, level) ?? "";

    /// <summary>The last one serves all higher ranks.</summary>
    static T? OfRank<T>(T[]? values, int level) => values is { Length: > 0 } ? values[Math.Clamp(level, 0, values.Length - 1)] : default;
}
