/// <summary>Marks objects of scenes that were made for scripts; does nothing by itself.</summary>
public class LuaLaunch : Component;
