/// <summary>Everything that can lie in a pack.</summary>
public partial class ItemConfig : TableRow<ItemConfig>
{
    public int ID, LV;
    public string ItemName;
    public int Type, EquipPlace, CanRepair, PackCount, UseLV, CanSell, CanTrade;
    public int[] JumpComposeCondi;
    public int CanDrop, CanBind, CDType, CDTime, GoldPrice, GoldPaperPrice, SilverPrice, UseTag, Effect1, EffectValueA1;
    public int EffectValueB1, EffectValueC1, Effect2, EffectValueA2, EffectValueB2, EffectValueC2, Effect3, EffectValueA3;
    public int EffectValueB3, EffectValueC3, Effect4, EffectValueA4, EffectValueB4, EffectValueC4, Effect5, EffectValueA5;
    public int EffectValueB5, EffectValueC5, AddSkill1, AddSkill2, JobLimit, RealmLimit, ItemColor, StarLevel, MaxHoleCount;
    public int CanBreak, MaxEndure, EndureReduceType, BindType, MaxSkillCnt, ExpireTime, MaxFitLV, SuiteiD;
    public string DropinstantEffName, IconKey;
    public int ChangeOrd;
    public string Description, QualityName;
    public int QualityEchoType, LimitSTR, LimitPHY, LimitPNE;
    public string Template;
    public int DropItemPattern, SellTip, BatchUse, Jump;
    public int[] GetWay;
    public string ItemTypeName;
    public int[] UseCondiType;
    public int BaseEffectID;
}
