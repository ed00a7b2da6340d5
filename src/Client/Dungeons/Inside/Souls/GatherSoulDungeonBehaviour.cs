namespace Vexal.UI;

/// <summary>In the dungeon of souls: what can be built and called.</summary>
public class GatherSoulDungeonBehaviour : Component
{
    public void Display(DungeonFightWin window) { }
    public void Dispose() { }
}
