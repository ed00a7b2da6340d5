/// <summary>Objects that can be gathered in dungeons. Only scripts read this table.</summary>
public class CollectNpcConfig : TableRow<CollectNpcConfig> { public int id; }
