/// <summary>The dungeon whose guards the hero builds himself.</summary>
public partial class GatherSoulDungeonModel : Vexal.UI.Model
{
    [StandIn("dungeons of souls")] public void OnReceiveDungeonMessage(string json) { }
    [StandIn("dungeons of souls")] public void ResetDungeonMessage() { }
}
