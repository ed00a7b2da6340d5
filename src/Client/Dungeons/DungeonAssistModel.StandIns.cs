public partial class DungeonAssistModel
{
    /// <summary>How many have thanked the hero and wait to be read.</summary>
    [StandIn("help in dungeons")] public int ThanksGiftCount => 0;
    [StandIn("help in dungeons")] public void GetAssistThanksGift(int type) { }
}
