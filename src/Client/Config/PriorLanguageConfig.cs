public class PriorLanguageConfig : TableRow<PriorLanguageConfig>
{
    public int Key;
    public string Content;
}
