/// <summary>Texts of a type of mail. Each "{0}" is replaced by a value from the server.</summary>
public class MailConfig : TableRow<MailConfig>
{
    public string MailType, Title, Content;
}
