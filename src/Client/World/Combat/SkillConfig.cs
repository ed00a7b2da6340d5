/// <summary>
/// Every skill of every actor at every level, and the statuses that skills leave behind. The levels of one skill share its
/// SkillTypeID. UseType is 1 shifted by the job that may use it, 0 for all.
/// </summary>
public partial class SkillConfig : TableRow<SkillConfig>
{
    public int SkillID;
    public string SkillName;
    public int SkillTypeID, SkillLV, SkillMaxLV, UseType, FuncType, CastTime, SkillType, HurtType, ContinueUse, AtkType;
    public int AtkRadius, Tag, AtkDist, StiffTime, CoolDownTime, MP, HP, XP, UseItemID, UseItemCount, Effect1, EffectValue11;
    public int EffectValue12, EffectValue13, Effect2, EffectValue21, EffectValue22, EffectValue23, Effect3, EffectValue31;
    public int EffectValue32, EffectValue33, Effect4, EffectValue41, EffectValue42, EffectValue43, Effect5, EffectValue51;
    public int EffectValue52, EffectValue53, Effect6, EffectValue61, EffectValue62, EffectValue63, LastTime6, StateSkillLV;
    public int LearnSkillReq, LearnSkillLV, LearnLVReq, LearnSkillPointReq, FightPower, LVUpCostMoneyType, LVUpCostMoney;
    public int LVUpCostExp, ClientActionLimit, ClientSkillSeriesLimit, SkillOfSeries, ExpendMPRate, ExAttr1, ExAttr3, ExAttr4;
    public int ExAttr5, WarnInfo, CtrlActionID, BuffEffectID, EffectName;
    public string IconName, SkillNameIcon, Description, BuffDescription, Skillsource;
    public int Skillactmark, BuffDisplay;
}
