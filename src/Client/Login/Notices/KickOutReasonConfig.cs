/// <summary>Why the server, or the client itself, ended a connection.</summary>
public class KickOutReasonConfig : TableRow<KickOutReasonConfig>
{
    public int id;
    public string kickout;
}
