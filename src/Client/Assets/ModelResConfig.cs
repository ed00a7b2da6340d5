/// <summary>What bodies, weapons, wings and horses are made of: "race/model", and the materials of clothes.</summary>
public partial class ModelResConfig : TableRow<ModelResConfig>
{
    public int ID;
    public string Name;
    public int Type;
    public string ResourcesName, BindPoint, Material_Fight_Normal, Material_Fight_Suit, Material_UI_Normal, Material_UI_Suit, boneNameList,
        EffFileName;
    public Vector3 UIOffset, UIRotation, UIScale, Scale;
    public int RelatedPartID, ActionType;
}
