/// <summary>Value of a privilege at each VIP level.</summary>
public class VipPrivilegeConfig : TableRow<VipPrivilegeConfig>, IConfigPostProcess
{
    static readonly Dictionary<int, Dictionary<int, int>> vipPrivilegeDic = [];

    public int VIPPrivilege, VIP0, VIP1, VIP2, VIP3, VIP4, VIP5, VIP6, VIP7, VIP8, VIP9, VIP10, VIP11, VIP12, VIP13, VIP14;
    public int VIP15;

    int[] Values => [VIP0, VIP1, VIP2, VIP3, VIP4, VIP5, VIP6, VIP7, VIP8, VIP9, VIP10, VIP11, VIP12, VIP13, VIP14, VIP15];

    /// <summary>If a privilege has several rows, the first one counts.</summary>
    public void OnConfigParseCompleted() =>
        vipPrivilegeDic.TryAdd(VIPPrivilege, Values.Index().ToDictionary(static one => one.Index, static one => one.Item));

    public int GetValue(int vipLv) => Values.ElementAtOrDefault(vipLv);

    public static Dictionary<int, int>? GetVipPrivilegeDic(int type) => vipPrivilegeDic.GetValueOrDefault(type);
    /// <summary>0 if the privilege or the level doesn't exist.</summary>
    public static int GetVipPrivilegeData(int id, int vipLv) => GetVipPrivilegeDic(id)?.GetValueOrDefault(vipLv) ?? 0;
    public static int GetVipPrivilegeData(VipPrivilegeType type, int vipLv) => GetVipPrivilegeData((int)type, vipLv);
}
