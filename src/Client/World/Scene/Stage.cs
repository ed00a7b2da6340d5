/// <summary>What a loaded map does while the hero is on it.</summary>
public abstract partial class Stage : Component;
