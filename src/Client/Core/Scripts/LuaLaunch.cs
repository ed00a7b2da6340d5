/// <summary>Marks scene objects that belong to scripts. It does nothing by itself.</summary>
[Spare] public class LuaLaunch : Component;
