/// <summary>The table of notices: the text, with "%s0" for the first argument, and where it is shown.</summary>
public class SysInfoConfig : TableRow<SysInfoConfig>
{
    public string key;
    /// <summary>sound: id of a sound that plays with the notice. effect: currently unused.</summary>
    public string sound, effect;
    public int[] type;
    public string richText;
    /// <summary>Queued notices with a higher value are shown first.</summary>
    public int order;
}
