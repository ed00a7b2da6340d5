/// <summary>The experience that the hero gains by dismantling a piece of equipment, by its quality and equipment level.</summary>
public class PetEatEquipConfig : TableRow<PetEatEquipConfig>, IConfigPostProcess
{
    public int ID, EquipColor, EquipClass, Exp;

    static readonly Dictionary<Int2, PetEatEquipConfig> rowsByColorAndClass = [];

    public void OnConfigParseCompleted() => rowsByColorAndClass[new(EquipColor, EquipClass)] = this;

    public static PetEatEquipConfig? GetEquipColorAndEquipClass(int equipColor, int equipClass) =>
        rowsByColorAndClass.GetValueOrDefault(new(equipColor, equipClass));
}
