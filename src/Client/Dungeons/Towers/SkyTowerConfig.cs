/// <summary>A floor of the tower in the clouds.</summary>
public class SkyTowerConfig : TableRow<SkyTowerConfig>
{
    public int floorId, floorIndex;
    public string floorName;
    public int bossId;
    public Int2[] rewards;
    public int levelLimit, fightPower;

    /// <summary>"7. The Landing".</summary>
    public string Title => Language.Get("SkyTower_Floor", floorId, floorName);
}

/// <summary>A floor with a gift for everybody as soon as somebody has won there.</summary>
public class SkyTowerServerChallengeConfig : TableRow<SkyTowerServerChallengeConfig>
{
    public int floorId;
    /// <summary>Its bit among the gifts that the hero has taken.</summary>
    public int rewardRecordIndex;
    public Int2[] rewards;
}
