namespace Groundwork;

/// <summary>Marks the button with which a window goes on, so that the Enter key can press it.</summary>
public class EnterTarget : Component;
