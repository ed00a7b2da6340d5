/// <summary>Groups of items announced as new drops, with a frame quality and a description.</summary>
public class NewDropItemGroupConfig : TableRow<NewDropItemGroupConfig>
{
    public int id, quality;
    public Int2[] items;
    public string description;
}
