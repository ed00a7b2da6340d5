/// <summary>Reasons for a closed connection, from the server or from the client itself.</summary>
public class KickOutReasonConfig : TableRow<KickOutReasonConfig>
{
    public int id;
    public string kickout;
}
