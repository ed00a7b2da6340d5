namespace Vexal.UI;

// Attributes and score of a beast, from itself and its equipment.
public partial class DogzModel
{
    public int GetDogzEquipScore(int dogzId) => GetDogzEquips(dogzId)?.Sum(static item => item.score) ?? 0;

    /// <summary>Attributes that the equipment and its enhancement add to those of the beast.</summary>
    public Dictionary<int, int> GetDogzEquipAddAttr(int dogzId)
    {
        var enhanced = Enhancement.AllEnhancedProperties(dogzId);
        var effects = (GetDogzEquips(dogzId) ?? []).SelectMany(static item => item.config?.Effects ?? [])
            .ToLookup(static one => one.effect, static one => one.value);
        return (DogzConfig.Get(dogzId)?.BaseAttrTypes ?? []).Distinct()
            .ToDictionary(static type => type, type => effects[type].Sum() + enhanced.GetValueOrDefault(type));
    }

    /// <summary>Attributes of the beast itself plus those from enhanced equipment.</summary>
    public Dictionary<int, int> GetDogzAttrDictById(int dogzId)
    {
        var row = DogzConfig.Get(dogzId);
        var sum = new Dictionary<int, int>(Enhancement.AllEnhancedProperties(dogzId));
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
