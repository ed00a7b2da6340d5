/// <summary>A notice to the player: its text, with "%s0" for the first argument, and where it shows.</summary>
public class SysInfoConfig : TableRow<SysInfoConfig>
{
    public string key;
    /// <summary>Kept for a sound and an effect of their own; nothing plays them.</summary>
    public string sound, effect;
    public int[] type;
    public string richText;
    /// <summary>Notices that wait together show the higher ones first.</summary>
    public int order;
}
