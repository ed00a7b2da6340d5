namespace Vexal.UI;

/// <summary>For developers: the map of the world celebrates a place as if it had just opened.</summary>
public class WorldMapUnLockEffectTester : Component
{
    public int mapId = MapIds.Village;

    public void Trigger() => WindowCenter.Instance.Get<WorldMapWin>()?.TestMapUnLockShow(mapId);
}

/// <summary>Where one sat down for one's realm on the map of the world; nobody does that there any more.</summary>
public class WorldMapRealmSitBehaviour : Component
{
    PositionTween? tween;

    public void Init(WorldMapArea area) => tween.SetActive(false);
}
