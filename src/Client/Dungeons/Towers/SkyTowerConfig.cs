/// <summary>A floor of the sky tower.</summary>
public class SkyTowerConfig : TableRow<SkyTowerConfig>
{
    public int floorId, floorIndex;
    public string floorName;
    public int bossId;
    public Int2[] rewards;
    public int levelLimit, fightPower;

    /// <summary>Floor number and name, for example "7. The Landing".</summary>
    public string Title => Language.Get("SkyTower_Floor", floorId, floorName);
}

/// <summary>A floor with a gift for all players. They can collect it when the first player on the server has passed the floor.</summary>
public class SkyTowerServerChallengeConfig : TableRow<SkyTowerServerChallengeConfig>
{
    public int floorId;
    /// <summary>The gift's bit in the record of collected gifts.</summary>
    public int rewardRecordIndex;
    public Int2[] rewards;

    /// <summary>The level from which a hero can collect the gifts.</summary>
    public const int MinLevel = 100;
}
