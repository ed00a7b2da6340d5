namespace Vexal.UI;

// What a beast is worth: by itself, by what it wears, and in one number.
public partial class DogzModel
{
    public int GetDogzEquipScore(int dogzId) => GetDogzEquips(dogzId)?.Sum(static item => item.score) ?? 0;

    /// <summary>What its gifts and the care for them add to each of its attributes.</summary>
    public Dictionary<int, int> GetDogzEquipAddAttr(int dogzId)
    {
        var cared = Growth.AllEnhancedProperties(dogzId);
        var effects = (GetDogzEquips(dogzId) ?? []).SelectMany(static item => item.config?.Effects ?? []).ToLookup(static one => one.effect, static one => one.value);
        return (DogzConfig.Get(dogzId)?.BaseAttrTypes ?? []).Distinct().ToDictionary(static type => type, type => effects[type].Sum() + cared.GetValueOrDefault(type));
    }

    /// <summary>Its own attributes, and all that the care for its gifts has brought.</summary>
    public Dictionary<int, int> GetDogzAttrDictById(int dogzId)
    {
        var row = DogzConfig.Get(dogzId);
        var sum = new Dictionary<int, int>(Growth.AllEnhancedProperties(dogzId));
        foreach (var (type, value) in (row?.BaseAttrTypes ?? []).Zip(row?.BaseAttrValues ?? [])) sum[type] = sum.GetValueOrDefault(type) + value;
        return sum;
    }

    public int GetDogzScoreById(int dogzId)
    {
        if (DogzConfig.Get(dogzId) is not { } row) return 0;
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue("FightPowerEx", row.FightPowerEx);
        Equation.Instance.AddKeyValue("EquipGSFormula", GetDogzEquipScore(dogzId));
        foreach (var (type, value) in GetDogzAttrDictById(dogzId))
            if (PlayerPropertyConfig.Get(type) is { } attribute) Equation.Instance.AddKeyValue(attribute.Parameter, value);
        return (int)Equation.Instance.Eval<double>(dogzScoreFormula);
    }
}
