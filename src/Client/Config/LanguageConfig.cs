/// <summary>
/// Holds one text per id, which Language.Get looks up and fills with values.
/// </summary>
public class LanguageConfig : TableRow<LanguageConfig>
{
    public string id, content;
}
