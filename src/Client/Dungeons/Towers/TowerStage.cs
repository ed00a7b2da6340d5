using System.Collections;
using Vexal.UI;

/// <summary>
/// Base of the tower scenes. All floors of a tower share one scene. It changes its light and weather with the height, and shows a lamp for each
/// passed floor. The hero isn't moved to another map.
/// </summary>
public abstract class TowerStage : DungeonStage
{
    const int ClimbSound = 258;
    const float ClimbSeconds = 3.1f;

    /// <c>Height</c> is the index of the light and weather, <c>Lamps</c> the number of lit lamps.
    protected abstract (int Height, int Lamps) Look { get; }
    /// <summary>Window with the floor's name and rewards.</summary>
    protected abstract string HintWindow { get; }
    /// <summary>Makes the boss of the next floor appear.</summary>
    protected abstract void RequestBoss();

    protected static WindowCenter Windows => WindowCenter.Instance;

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        ShowFloor();
    }

    void ShowFloor()
    {
        UpdateLook();
        Windows.Open(HintWindow);
    }

    /// <summary>Finds an object of the scene, also if it is inactive.</summary>
    protected static TreeObject? FindSceneObject(string name) =>
        TreeRoots.All.Select(root => root.Name == name ? root : root.FindDeep(name)).FirstOrDefault(static one => one is not null);

    protected virtual void UpdateLook()
    {
        var (height, lamps) = Look;
        if (FindSceneObject("Heights") is { } heightGroup) for (int i = 0; i < heightGroup.At.Count; i++)
            heightGroup.At[i].Owner.Active = i == Math.Min(height, heightGroup.At.Count - 1);
        if (FindSceneObject("Lamps") is { } lampGroup) for (int i = 0; i < lampGroup.At.Count; i++) lampGroup.At[i].Owner.Active = i < lamps;
    }

    public void PerformChallengeNextLevel() => StartRoutine(PlayClimb());

    IEnumerator PlayClimb()
    {
        Windows.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        // It still shows the grade of the last floor. On the next one it opens again.
        Windows.Close<DungeonGradeWin>();
        SoundPlayer.Instance.PlayBackGroundMusicOneShot(ClimbSound);
        if (FindSceneObject("Climb") is { } climbEffect)
        {
            climbEffect.Active = true;
            climbEffect.GetOrAdd<ClipQueuePlayer>().Play("Fyt_fx_ani_move");
            yield return Waits.Seconds(ClimbSeconds / 2);
            UpdateLook();
            yield return Waits.Seconds(ClimbSeconds / 2);
            if (!climbEffect.IsDestroyed) climbEffect.Active = false;
        }
        RequestBoss();
        ShowFloor();
        Windows.Open<MainInterfaceWin>();
        Windows.Open<DungeonEndCoolDownWin>();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } resources)
            SoundPlayer.Instance.PlayBackGroundMusic(resources.Music);
        if (PlayerDatas.Instance.hero is { } hero) HeroControl.Instance.BeginFight(hero);
    }
}
