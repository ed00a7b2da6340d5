using Vexal.UI;

/// <summary>Scene of the sky tower. Its light and weather change every ten floors.</summary>
public class SkyTowerDungeonStage : TowerStage
{
    const int FloorsPerLook = 10;

    static SkyTowerModel Tower => SkyTowerModel.Instance;

    protected override string HintWindow => nameof(SkyTowerHintWin);
    protected override (int Height, int Lamps) Look => (FloorIndex / FloorsPerLook, FloorIndex % FloorsPerLook);
    static int FloorIndex => (SkyTowerConfig.Get(Tower.currentFloor)?.floorIndex ?? 1) - 1;

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        RequestBoss();
    }

    protected override void RequestBoss() => Tower.RequestRefreshMonster();

    /// <summary>If the hero is strong enough for the next floor, the tower's window opens after he has left.</summary>
    public override void UnInitialize()
    {
        if (Tower.IsRecommendNextLevel()) PopupWindowsProcessor.Instance.Add(nameof(TowerWin));
        base.UnInitialize();
    }
}
