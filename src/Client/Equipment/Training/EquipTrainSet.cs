namespace Vexal.UI;

/// <summary>Training of one slot: its level, three values, and the changes from the last training that aren't saved yet.</summary>
public class EquipTrain(int level, int place)
{
    public readonly int level = level, place = place, trainType = EquipTrainModel.FindTrainType(place);
    public int trainLevel { get; set; }
    public Int3 unSavedProperties { get; set; }
    public Int3 trainedProperties { get; set; }
    public readonly Redpoint redpoint =
        new(EquipTrainSet.RootRedpointId + level * EquipTrainSet.RedpointsPerSet, EquipTrainSet.RootRedpointId
            + level * EquipTrainSet.RedpointsPerSet + place);

    public void Reset() => (trainLevel, unSavedProperties, trainedProperties) = (0, default, default);
}

/// <summary>Training of the twelve slots of a set.</summary>
public class EquipTrainSet
{
    public const int RootRedpointId = 910000, RedpointsPerSet = 100;

    public readonly int level;
    public readonly Redpoint redpoint;
    public readonly Dictionary<int, EquipTrain> equipTrains;

    public EquipTrainSet(int level)
    {
        this.level = level;
        redpoint = new(RootRedpointId, RootRedpointId + level * RedpointsPerSet);
        equipTrains = EquipModel.realmEquipTypes.ToDictionary(static place => place, place => new EquipTrain(level, place));
    }

    public void Reset() { foreach (var train in equipTrains.Values) train.Reset(); }
}

/// <summary>One slot of the selected set in the list.</summary>
public class EquipTrainCandidate(Int2 equipPosition)
{
    public readonly Int2 equipPosition = equipPosition;
    public readonly LogicInt trainLevel = new();
    public readonly LogicBool selected = new();
}

/// <summary>One of the three values that training raises.</summary>
public class EquipTrainPropertyBar
{
    public int propertyId, upperLimit, deltaMax;
    public EquipTrainModel.TrainState trainState;
    public int propertyValue, deltaValue;
    /// <summary>The player pays for a guaranteed gain of this value.</summary>
    public bool inevitable;
    public EquipTrainModel.TrainOperateType operateType;
    public bool IsFull => propertyValue >= upperLimit;
}
