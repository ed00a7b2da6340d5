/// <summary>Kinds of maps, as the map table has them.</summary>
public enum MapType { OpenCountry, SingleFB, MultipleFB }

public partial class DungeonStage
{
    public static MapType CurrentMapType { get; set; }
}
