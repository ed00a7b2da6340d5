/// <summary>Where players of a channel find help.</summary>
public class ContactConfig : TableRow<ContactConfig>
{
    public int id;
    public string appid;
    public int branch;
    public string qq, phone;

    /// <summary>The branch's own row, else any of the channel.</summary>
    public static ContactConfig? GetConfig(string appId, int branch)
    {
        var rows = GetValues().Where(row => row.appid == appId).ToArray();
        return Array.FindLast(rows, row => row.branch == branch) ?? rows.FirstOrDefault();
    }
}
