namespace Vexal.UI;

/// <summary>Developer tool: plays the animation of a newly unlocked map.</summary>
[PublicApi] public class WorldMapUnLockEffectTester : Component
{
    public int mapId = MapIds.Village;

    [PublicApi] public void Trigger() => WindowCenter.Instance.Get<WorldMapWin>()?.TestMapUnLockShow(mapId);
}

/// <summary>Old feature (meditating for a new realm on the world map), now always hidden.</summary>
[PublicApi] public class WorldMapRealmSitBehaviour : Component
{
    PositionTween? tween;

    public void Init(WorldMapArea area) => tween.SetActive(false);
}
