/// <summary>Marks scene objects that belong to scripts. It does nothing by itself.</summary>
[PublicApi] public class LuaLaunch : Component;
