/// <summary>One buyable buff of a data map.</summary>
public class DungeonUseBuffConfig : TableRow<DungeonUseBuffConfig>
{
    public int ID, DataMapId, MoneyCnt, BuffID, CD;
}

