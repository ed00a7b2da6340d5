using Vexal.UI;

// The hero goes from incident to incident of the hazy region by himself.
public partial class GA_Hero
{
    /// <summary>Seconds: after an incident until he goes on, at first, and after each request.</summary>
    const float AfterIncident = 3, FirstWait = 3, NextWait = 2;

    /// <summary>The hero visits the mist by himself; his player's stick or a click on the ground pauses that.</summary>
    public static bool startAutoHazyRegion { get; set; }

    float m_CalcAutoHazyRegionTime, LastChkCanAutoHazyRegionTime, hazyAutoWaitTime = FirstWait;
    HazyRegionModel? m_HazyRegionModel;
    HazyRegionModel hazyRegionModel => m_HazyRegionModel ??= HazyRegionModel.Instance;

    void HandleAutoHazyRegion()
    {
        if (!hazyRegionModel.auto) return;
        if (!startAutoHazyRegion)
        {
            if ((hazyRegionModel.IsIncidentDungeon() || AdventureStage.IsInAdventureStage) && (m_CalcAutoHazyRegionTime += Clocks.Step) > AfterIncident)
                startAutoHazyRegion = true;
            return;
        }
        m_CalcAutoHazyRegionTime = 0;
        if (HasBetterToDo() || (LastChkCanAutoHazyRegionTime += Clocks.Step) < hazyAutoWaitTime) return;
        LastChkCanAutoHazyRegionTime = 0;
        GoOnWithIncidents();
    }

    bool HasBetterToDo() => ActorInfo.serverDie || AdventureStage.IsInAdventureStage || ClientDungeonStageUtility.isClientDungeon
        || CrossServerUtility.IsCrossServer() || Data.extersion is { bossState: 1 } or { pkState: 1 } || IsDungeon() || taskmodel.IsTaskMove();

    void GoOnWithIncidents()
    {
        if (hazyRegionModel.GetAllIncidents() is not { Count: > 0 } today)
        {
            if (hazyRegionModel.WhyShut() != 0) return;
            hazyRegionModel.SendOpenHazyRegion();
        }
        else if (today.Find(id => hazyRegionModel.TryGetIncident(id, out var one) && one.state != HazyRegionModel.IncidentState.Complete) is > 0 and int next)
            hazyRegionModel.SendGotoIncident(next);
        else hazyRegionModel.SendBackHazyRegion();
        hazyAutoWaitTime = NextWait;
    }
}
