using Vexal.UI;

// Auto-play of the hazy region: the hero goes from one incident to the next.
public partial class GA_Hero
{
    /// <summary>Seconds until auto-play continues after an incident, and until the first and each later request to the server.</summary>
    const float SecondsAfterIncident = 3, FirstRequestSeconds = 3, NextRequestSeconds = 2;

    /// <summary>True while auto-play of the hazy region is running. Input from the player pauses it.</summary>
    public static bool startAutoHazyRegion { get; set; }

    float m_CalcAutoHazyRegionTime, LastChkCanAutoHazyRegionTime, hazyAutoWaitTime = FirstRequestSeconds;
    HazyRegionModel? m_HazyRegionModel;
    HazyRegionModel hazyRegionModel => m_HazyRegionModel ??= HazyRegionModel.Instance;

    void HandleAutoHazyRegion()
    {
        // With Auto off the hero would stand still in each talk and fight.
        if (!hazyRegionModel.auto || !HeroControl.Instance.IsAutoOn) return;
        if (!startAutoHazyRegion)
        {
            if ((hazyRegionModel.IsIncidentDungeon() || AdventureStage.IsInAdventureStage)
                && (m_CalcAutoHazyRegionTime += Clocks.Step) > SecondsAfterIncident)
                startAutoHazyRegion = true;
            return;
        }
        m_CalcAutoHazyRegionTime = 0;
        if (IsBusyElsewhere() || (LastChkCanAutoHazyRegionTime += Clocks.Step) < hazyAutoWaitTime) return;
        LastChkCanAutoHazyRegionTime = 0;
        ContinueIncidents();
    }

    bool IsBusyElsewhere() => ActorInfo.serverDie || AdventureStage.IsInAdventureStage || ClientDungeonStageUtility.isClientDungeon
        || CrossServerUtility.IsCrossServer() || Data.extersion is { bossState: 1 } or { pkState: 1 } || IsDungeon() || taskmodel.IsTaskMove();

    void ContinueIncidents()
    {
        if (hazyRegionModel.GetAllIncidents() is not { Count: > 0 } incidentIds)
        {
            if (hazyRegionModel.GetOpenError() != 0) return;
            hazyRegionModel.SendOpenHazyRegion();
        }
        else if (incidentIds.Find(id => hazyRegionModel.TryGetIncident(id, out var incident)
            && incident.state != HazyRegionModel.IncidentState.Complete) is > 0 and int next)
            hazyRegionModel.SendGotoIncident(next);
        else hazyRegionModel.SendBackHazyRegion();
        hazyAutoWaitTime = NextRequestSeconds;
    }
}
