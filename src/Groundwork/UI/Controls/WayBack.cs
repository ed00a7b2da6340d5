namespace Groundwork;

/// <summary>Marks the button by which the player leaves what it stands in. Who owns the windows lets Escape press it.</summary>
public class WayBack : Component;
