/// <summary>What a letter says; its "{0}" take the words that come with it.</summary>
public class MailConfig : TableRow<MailConfig>
{
    public string MailType, Title, Content;
}
