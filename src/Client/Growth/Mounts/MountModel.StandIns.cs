/// <summary>What raises, gives or strengthens mounts.</summary>
public enum HorseEnum { HorseDan, HorseDebris, HorseStone }

public partial class MountModel
{
    /// <summary>The thing would help a mount.</summary>
    [StandIn("mounts")] public bool IsHint(HorseEnum kind, int itemId) => false;
}
