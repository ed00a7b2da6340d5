/// <summary>Things that are gathered in dungeons, for scripts that want to know them.</summary>
public class CollectNpcConfig : TableRow<CollectNpcConfig> { public int id; }
