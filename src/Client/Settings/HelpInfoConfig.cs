/// <summary>Common questions and their answers. This table is loaded before the others.</summary>
public class HelpInfoConfig : TableRow<HelpInfoConfig>
{
    public string title, help;
}
