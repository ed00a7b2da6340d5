using Vexal.UI;

// Goals and progress of the current dungeon, and the windows that show them.
public partial class DungeonModel
{
    const int ExpelAnger = 100;

    /// <summary>State of the current dungeon.</summary>
    public DungeonMissionData mission { get; private set; }

    public event Action? updateMissionEvent, dungeonFairyLandChangeEvent;

    /// <summary>If the JSON can't be read, the old state stays.</summary>
    public void UpdateMission(string json)
    {
        string text = UIHelper.ServerStringTrim(json);
        mission = RecordReading.ReadStrict<DungeonMissionData>(text);
        MapRules.Current.OnMissionUpdate(text);
        Signals.RaiseEach(dungeonFairyLandChangeEvent);
        Signals.RaiseEach(updateMissionEvent);
        if (mission.grade >= 1) OpenIfClosed("DungeonGradeWin");
    }

    /// <summary>Called for dungeons that the client simulates. Their state doesn't come from the server.</summary>
    public void UpdateFakeDungeonMission(int dataMapId, DungeonMissionData data)
    {
        mission = data;
        MapRules.GetRules(dataMapId).OpenGoalWindows();
        Signals.RaiseEach(updateMissionEvent);
    }

    /// <summary>The anger of the elder gods has reached its limit, so the hero will be expelled.</summary>
    public bool IsElderGodExpel() => GetDataMapIdByMapId(Data.baseData.MapID) == MapIds.ElderGods && mission.score >= ExpelAnger;

    /// <summary>Goals of a stage, which counts from 1; null if the dungeon has no goals.</summary>
    public List<DungeonTarget>? GetTargets(int dataMapId, int lineId, int step)
    {
        if (DungeonHintConfig.Get(GetDungeonHintId(dataMapId, lineId)) is not { } hint) return null;
        int stage = Math.Max(0, step - 1);
        (int Type, int[] Npcs, int[] Values)[] goals =
            [(hint.targetType1, hint.NPC1ID, hint.targetValue1), (hint.targetType2, hint.NPC2ID, hint.targetValue2), (hint.targetType3, hint.NPC3ID, hint.targetValue3)];
        return [.. goals.Take(hint.targetNum).Where(goal => stage < goal.Values.Length)
            .Select(goal => new DungeonTarget((DungeonTargetType)goal.Type, goal.Npcs.ElementAtOrDefault(stage), goal.Values[stage]))];
    }
}
