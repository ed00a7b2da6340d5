/// <summary>The (up to three) targets and texts of one dungeon line.</summary>
public class DungeonHintConfig : TableRow<DungeonHintConfig>
{
    public int ID, dataMapId, LineId, targetNum;
    public string[] targetDescription1;
    public int targetType1;
    public int[] NPC1ID, targetValue1;
    public string[] targetDescription2;
    public int targetType2;
    public int[] NPC2ID, targetValue2;
    public string[] targetDescription3;
    public int targetType3;
    public int[] NPC3ID, targetValue3;
    public string[] Info;
    public string mark;
}

