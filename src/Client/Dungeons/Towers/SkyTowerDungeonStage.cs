using System.Collections;
using Vexal.UI;

/// <summary>
/// The tower is one place that grows: every ten storeys it has another light and another weather, and a lamp shines for each storey won.
/// The hero is taken up where he stands.
/// </summary>
public class SkyTowerDungeonStage : DungeonStage
{
    const int StoreysOfAHeight = 10, ClimbSound = 258;
    const float Climbs = 3.1f;

    static SkyTowerModel Tower => ModelCenter.Instance.GetModel<SkyTowerModel>();
    static WindowCenter Windows => WindowCenter.Instance;

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        BeginFloor();
    }

    /// <summary>Whoever could go on is shown the way when he is home.</summary>
    public override void UnInitialize()
    {
        if (Tower.IsRecommendNextLevel()) PopupWindowsProcessor.Instance.Add(nameof(TowerWin), 0);
        base.UnInitialize();
    }

    void BeginFloor()
    {
        ShowHeight();
        Tower.RequestRefreshMonster();
        Windows.Open<SkyTowerHintWin>();
    }

    /// <summary>Of the scene, shown or not.</summary>
    static TreeObject? Part(string name) =>
        TreeRoots.All.Select(root => root.Name == name ? root : root.FindDeep(name)).FirstOrDefault(static one => one is not null);

    static void ShowHeight()
    {
        int storey = (SkyTowerConfig.Get(Tower.currentFloor)?.floorIndex ?? 1) - 1;
        if (Part("Heights") is { } heights)
            for (int i = 0; i < heights.At.Count; i++) heights.At[i].Owner.Active = i == Math.Min(storey / StoreysOfAHeight, heights.At.Count - 1);
        if (Part("Lamps") is { } lamps) for (int i = 0; i < lamps.At.Count; i++) lamps.At[i].Owner.Active = i < storey % StoreysOfAHeight;
    }

    public void PerformChallengeNextLevel() => StartRoutine(Climb());

    IEnumerator Climb()
    {
        Windows.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        SoundPlayer.Instance.PlayBackGroundMusicOneShot(ClimbSound);
        if (Part("Climb") is { } climb)
        {
            climb.Active = true;
            climb.GetOrAdd<TrackPlayer>().Set("Fyt_fx_ani_move");
            yield return Waits.Seconds(Climbs / 2);
            ShowHeight();
            yield return Waits.Seconds(Climbs / 2);
            if (!climb.Gone) climb.Active = false;
        }
        BeginFloor();
        Windows.Open<MainInterfaceWin>();
        Windows.Open<DungeonEndCoolDownWin>();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } look)
            SoundPlayer.Instance.PlayBackGroundMusic(look.Music);
        PlayerDatas.Instance.hero?.Behaviour.StartHandupAI();
    }
}
