using Vexal.UI;

// What there is to do in the dungeon around the hero, and the windows that say so.
public partial class DungeonModel
{
    const int Expelled = 100;

    /// <summary>How the present dungeon stands.</summary>
    public DungeonMissionData mission { get; private set; }

    public event Action? updateMissionEvent, dungeonFairyLandChangeEvent;

    /// <summary>A text that cannot be read leaves everything as it was.</summary>
    public void UpdateMission(string json)
    {
        string text = UIHelper.ServerStringTrim(json);
        mission = RecordReading.Strict<DungeonMissionData>(text);
        PlaceRules.Here.Told(text);
        Signals.RaiseEach(dungeonFairyLandChangeEvent);
        Signals.RaiseEach(updateMissionEvent);
        if (mission.grade >= 1) OpenOnce("DungeonGradeWin");
    }

    /// <summary>The client plays this dungeon and keeps its score itself.</summary>
    public void UpdateFakeDungeonMission(int dataMapId, DungeonMissionData data)
    {
        mission = data;
        PlaceRules.Of(dataMapId).ShowAims();
        Signals.RaiseEach(updateMissionEvent);
    }

    /// <summary>The hero has lost the right to stay among the elder gods.</summary>
    public bool IsElderGodExpel() => GetDataMapIdByMapId(Data.baseData.MapID) == MapIds.ElderGods && mission.score >= Expelled;

    /// <summary>What a stage asks for; null for a dungeon without aims. The first stage is 1.</summary>
    public List<DungeonTarget>? GetTargets(int dataMapId, int lineId, int step)
    {
        if (DungeonHintConfig.Get(GetDungeonHintId(dataMapId, lineId)) is not { } hint) return null;
        int stage = Math.Max(0, step - 1);
        (int Type, int[] Npcs, int[] Values)[] aims =
            [(hint.targetType1, hint.NPC1ID, hint.targetValue1), (hint.targetType2, hint.NPC2ID, hint.targetValue2), (hint.targetType3, hint.NPC3ID, hint.targetValue3)];
        return [.. aims.Take(hint.targetNum).Where(aim => stage < aim.Values.Length)
            .Select(aim => new DungeonTarget((DungeonTargetType)aim.Type, aim.Npcs.ElementAtOrDefault(stage), aim.Values[stage]))];
    }
}
