/// <summary>An area of a map in which other rules hold.</summary>
public partial class MapArea : Component
{
    [Flags] public enum E_Type { RebornSafe = 1, Safe = 2, Union = 4, Normal = 8, Neutral = 16, Alliance = 32, Dazuo = 64, Boss = 128 }

    public static bool IsInMapArea(int areaType, E_Type type) => (areaType & (int)type) != 0;
    public static bool IsOutMapArea(int areaType, E_Type type) => !IsInMapArea(areaType, type);
}
