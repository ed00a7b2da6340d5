/// <summary>Shows a treasure in a picture of a window.</summary>
[StandIn("Growth/Treasures")]
public partial class UI3DTreasureExhibition : Singleton<UI3DTreasureExhibition>
{
    public void ShowTreasure(int treasureId, TexturePicture image) { }
    public void Stop() { }
}
