using Vexal.UI;

/// <summary>A row of the cross-server boss list. It stands for all chests, for all elite monsters, or for one boss.</summary>
public class CrossServerBossBreifInfoBehaviour : BossAreaListItem<CrossServerBossModel>
{
    CrossServerBossConfig? Row => CrossServerBossConfig.Get(bossId);
    bool IsBox => Row?.MonsterType is CrossServerBossModel.BigBox or CrossServerBossModel.SmallBox;
    bool IsElite => Row?.MonsterType == CrossServerBossModel.Elite;

    protected override int MonsterType => IsBox || IsElite ? 0 : Boss;
    protected override string Portrait => Row?.PortraitID ?? "";
    protected override string GroupName => Language.Get(IsBox ? "DogzMap1" : "DogzMap2");
    public override bool isUnLocked => ListModel.IsBossUnLocked(bossId);

    /// <summary>If no chests or elite monsters are left, the row looks like that of a dead boss.</summary>
    public override InteractorableState interactorableState =>
        IsBox && ListModel.boxInfo.bigBoxSurplus < 1 || IsElite && ListModel.eliteInfo.eliteSurplus < 1
            ? selectedBossId == bossId ? InteractorableState.DieOrLockedSelected : InteractorableState.DieOrLockedUnSelected
            : base.interactorableState;

    /// <summary>Chests and elite monsters respawn at fixed times, even if some are left.</summary>
    protected override DateTime? RespawnTime => IsBox ? ListModel.boxInfo.refreshTime : IsElite ? ListModel.eliteInfo.refreshTime : base.RespawnTime;

    public override void Display(object _data)
    {
        Unsubscribe();
        base.Display(_data);
        if (IsBox)
        {
            ListModel.boxInfo.refreshTimeEvent += OnRefreshTimeChange;
            ListModel.boxSurplusChangeEvent += OnSurplusChange;
        }
        else if (IsElite)
        {
            ListModel.eliteInfo.refreshTimeEvent += OnRefreshTimeChange;
            ListModel.eliteSurplusChangeEvent += OnSurplusChange;
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        Unsubscribe();
    }

    void Unsubscribe()
    {
        ListModel.boxInfo.refreshTimeEvent -= OnRefreshTimeChange;
        ListModel.eliteInfo.refreshTimeEvent -= OnRefreshTimeChange;
        ListModel.boxSurplusChangeEvent -= OnSurplusChange;
        ListModel.eliteSurplusChangeEvent -= OnSurplusChange;
    }

    void OnSurplusChange() => UpdateBossPortrait(interactorableState);
    void OnRefreshTimeChange() => UpdateBossRebornCoolDown(isUnLocked);
}
