/// <summary>The kinds of models. A set of clothes ("Suit") is a complete body.</summary>
public enum E_ModelResType { Weapon = 1, Wing, Horse, Suit, Pet, Secondary, Hand, Spirit }

/// <summary>Table of models: names ("race/model"), clothes materials, and the effects attached to the bones.</summary>
public partial class ModelResConfig : TableRow<ModelResConfig>, IConfigPostProcess
{
    const int DefaultClothesId = 4100, DefaultHandId = 7000;

    public int ID;
    public string Name;
    public int Type;
    public string ResourcesName, BindPoint, Material_Fight_Normal, Material_Fight_Suit, Material_UI_Normal, Material_UI_Suit, boneNameList,
        EffFileName;
    public Vector3 UIOffset, UIRotation, UIScale, Scale;
    public int RelatedPartID, ActionType;

    static readonly Dictionary<string, ModelResConfig> horseDict = [], petDict = [], suitDict = [];
    /// <summary>Model → its bones with effects.</summary>
    static readonly Dictionary<string, List<string>> effectBoneDict = [];
    /// <summary>Model → the effects of its bones, in the same order.</summary>
    static readonly Dictionary<string, List<int>> effectEffectDict = [];

    public void OnConfigParseCompleted()
    {
        var kind = (E_ModelResType)Type;
        switch (kind)
        {
            case E_ModelResType.Horse: horseDict[ResourcesName] = this; break;
            case E_ModelResType.Pet: petDict[ResourcesName] = this; break;
            case E_ModelResType.Suit: suitDict[ResourcesName[(ResourcesName.IndexOf('/') + 1)..]] = this; break;
        }
        if (kind is E_ModelResType.Wing or E_ModelResType.Hand || !Enum.IsDefined(kind) || string.IsNullOrEmpty(EffFileName)) return;
        string[] bones = (boneNameList ?? "").Split('|'), effects = EffFileName.Split('|');
        if (bones.Length != effects.Length) DebugEx.LogWarningFormat("{0} =>  {1} != {2}", ID, bones.Length, effects.Length);
        var effectIds = effects.Select(int.Parse).ToList();
        effectBoneDict[ResourcesName] = [.. effectIds.Select((_, i) => bones.ElementAtOrDefault(i) is { Length: > 0 } bone ? bone : "null")];
        effectEffectDict[ResourcesName] = effectIds;
    }

    /// <param name="name">The model's name without the race in front.</param>
    public static ModelResConfig? GetClothesConfig(string name) => suitDict.GetValueOrDefault(name);
    [PublicApi] public static ModelResConfig? GetHorseConfig(string name) => horseDict.GetValueOrDefault(name);
    public static ModelResConfig? GetPetConfig(string name) => petDict.GetValueOrDefault(name);

    public static List<string>? GetBoneList(string name) => effectBoneDict.GetValueOrDefault(name);
    public static List<int>? GetEffectList(string name) => effectEffectDict.GetValueOrDefault(name);

    /// <summary>Model id of the hand that matches these clothes.</summary>
    [PublicApi] public static int GetHandByClothesID(int id) => Get(id < 1 ? DefaultClothesId : id)?.RelatedPartID ?? DefaultHandId;
}
