using System.Collections;
using Vexal.UI;

/// <summary>
/// A tower is one place that grows: higher up it has another light and another weather, and a lamp shines for each storey won. The hero is taken
/// up where he stands.
/// </summary>
public abstract class TowerStage : DungeonStage
{
    const int ClimbSound = 258;
    const float Climbs = 3.1f;

    /// <summary>Which of its looks the tower has, and how many lamps shine.</summary>
    protected abstract (int Height, int Lamps) Look { get; }
    /// <summary>Tells what the floor is called and what it gives.</summary>
    protected abstract string HintWindow { get; }
    /// <summary>Whoever lives on the next floor comes.</summary>
    protected abstract void CallFloor();

    protected static WindowCenter Windows => WindowCenter.Instance;

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        ShowFloor();
    }

    void ShowFloor()
    {
        ShowHeight();
        Windows.Open(HintWindow);
    }

    /// <summary>Of the scene, shown or not.</summary>
    protected static TreeObject? Part(string name) =>
        TreeRoots.All.Select(root => root.Name == name ? root : root.FindDeep(name)).FirstOrDefault(static one => one is not null);

    protected virtual void ShowHeight()
    {
        var (height, lamps) = Look;
        if (Part("Heights") is { } heights) for (int i = 0; i < heights.At.Count; i++) heights.At[i].Owner.Active = i == Math.Min(height, heights.At.Count - 1);
        if (Part("Lamps") is { } lit) for (int i = 0; i < lit.At.Count; i++) lit.At[i].Owner.Active = i < lamps;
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
        CallFloor();
        ShowFloor();
        Windows.Open<MainInterfaceWin>();
        Windows.Open<DungeonEndCoolDownWin>();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } look)
            SoundPlayer.Instance.PlayBackGroundMusic(look.Music);
        PlayerDatas.Instance.hero?.Behaviour.StartHandupAI();
    }
}
