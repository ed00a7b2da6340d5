/// <summary>What players often ask, known before the other tables.</summary>
public class HelpInfoConfig : TableRow<HelpInfoConfig>
{
    public string title, help;
}
