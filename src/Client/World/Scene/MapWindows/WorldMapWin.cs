namespace Vexal.UI;

/// <summary>All maps of the world, and the way to each at a press.</summary>
public partial class WorldMapWin : Window;
