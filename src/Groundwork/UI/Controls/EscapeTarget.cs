namespace Groundwork;

/// <summary>Marks the close button of a window or page, so that the Escape key can press it.</summary>
public class EscapeTarget : Component;
