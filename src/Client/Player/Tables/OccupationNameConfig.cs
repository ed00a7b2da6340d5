/// <summary>Names of the jobs at each rank.</summary>
public partial class OccupationNameConfig : TableRow<OccupationNameConfig>
{
    /// <summary>Job × 100 + rank.</summary>
    public int ID;
    public string name;

    public static string GetOccupationName(int occupa)
    {
        if (Get(occupa * 100 + 1) is { } row) return row.name;
        DebugEx.LogErrorFormat("表格中没有{0}职业阶级对应的名称", occupa);
        return "";
    }
}
