/// <summary>Contact data for support, by application id and branch.</summary>
public class ContactConfig : TableRow<ContactConfig>
{
    public int id;
    public string appid;
    public int branch;
    public string qq, phone;

    /// <summary>The row for this branch, else any row of the same application.</summary>
    public static ContactConfig? GetConfig(string appId, int branch)
    {
        var rows = GetValues().Where(row => row.appid == appId).ToArray();
        return Array.FindLast(rows, row => row.branch == branch) ?? rows.FirstOrDefault();
    }
}
