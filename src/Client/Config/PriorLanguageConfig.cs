/// <summary>Texts of the start-up screens, which appear before <see cref="LanguageConfig"/> is loaded.</summary>
public class PriorLanguageConfig : TableRow<PriorLanguageConfig>
{
    public int Key;
    public string Content;
}
