/// <summary>One treasure.</summary>
public class TreasureConfig : TableRow<TreasureConfig>
{
    public int ID, Category, PreTreasure;
    public string Name, Icon, NameIcon, TreasureNameIcon, Model, Story, IndexTitle, StoryName;
    public int MapId, LineId, ChallengeLevel, EffectID;
    public string[] Verse;
    public int UIScale;
}
