/// <summary>The hero is in the world, on whatever map.</summary>
public partial class DungeonStage : Stage;
