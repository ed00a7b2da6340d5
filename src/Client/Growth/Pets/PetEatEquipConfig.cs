/// <summary>The experience that devouring one piece of equipment gives, by item colour and equipment class.</summary>
public class PetEatEquipConfig : TableRow<PetEatEquipConfig>, IConfigPostProcess
{
    public int ID, EquipColor, EquipClass, Exp;

    static readonly Dictionary<Int2, PetEatEquipConfig> kinds = [];

    public void OnConfigParseCompleted() => kinds[new(EquipColor, EquipClass)] = this;

    public static PetEatEquipConfig? GetEquipColorAndEquipClass(int equipColor, int equipClass) =>
        kinds.GetValueOrDefault(new(equipColor, equipClass));
}
