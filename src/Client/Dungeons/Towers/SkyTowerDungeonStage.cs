using Vexal.UI;

/// <summary>The tower that is still going up: every ten storeys the weather is another.</summary>
public class SkyTowerDungeonStage : TowerStage
{
    const int StoreysOfAHeight = 10;

    static SkyTowerModel Tower => SkyTowerModel.Instance;

    protected override string HintWindow => nameof(SkyTowerHintWin);
    protected override (int Height, int Lamps) Look => (Storey / StoreysOfAHeight, Storey % StoreysOfAHeight);
    static int Storey => (SkyTowerConfig.Get(Tower.currentFloor)?.floorIndex ?? 1) - 1;

    public override void OnStageLoadFinish()
    {
        base.OnStageLoadFinish();
        CallFloor();
    }

    protected override void CallFloor() => Tower.RequestRefreshMonster();

    /// <summary>Whoever could go on is shown the way when he is home.</summary>
    public override void UnInitialize()
    {
        if (Tower.IsRecommendNextLevel()) PopupWindowsProcessor.Instance.Add(nameof(TowerWin), 0);
        base.UnInitialize();
    }
}
