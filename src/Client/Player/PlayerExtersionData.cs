using Code = PlayerDataType;

/// <summary>The hero's values for fights and growth. Only refreshes update them, not the login records.</summary>
public partial class PlayerExtersionData
{
    [Refresh(Code.MaxHP)] public int MaxHP;
    [Refresh(Code.MaxMP)] public int MaxMP;
    [Refresh(Code.ExpRate)] public int ExpRate;
    [Refresh(Code.DEF)] public int DEF;
    [Refresh(Code.MINATK)] public int MINATK;
    [Refresh(Code.MAXATK)] public int MAXATK;
    [Refresh(Code.HIT)] public int HIT;
    [Refresh(Code.REALATK)] public int realATK;
    [Refresh(Code.REALDEF)] public int realDEF;
    [Refresh(Code.Miss)] public int Miss;
    [Refresh(Code.SuperHit)] public int SuperHit;
    [Refresh(Code.NameColor), Refresh(Code.AtkInterval)] public int AtkInterval;
    [Refresh(Code.Speed)] public int Speed;
    [Refresh(Code.SuperHitRate)] public int SuperHitRate;
    [Refresh(Code.PickupDist)] public int PickupDist;
    [Refresh(Code.RealMapID)] public int RealMapID;
    /// <summary>The main server's clock in milliseconds.</summary>
    public uint Tick;
    [Refresh(Code.LuckValue)] public int luckValue;
    /// <summary>Attack speed.</summary>
    [Refresh(Code.BattleValEx1)] public int battleValEx1;
    [Refresh(Code.BattleValEx3)] public int battleValEx3;
    [Refresh(Code.DamageReduceRate)] public int damageReduceRate;
    [Refresh(Code.SkillAtkRate)] public int SkillAtkRate;
    [Refresh(Code.LuckyHitRate)] public int luckHitRate;
    [Refresh(Code.LuckyHitVal)] public int luckHitVal;
    [Refresh(Code.DamageBackRate)] public int DamageBackRate;
    [Refresh(Code.HPRestorePer)] public int HPRestorePer;
    [Refresh(Code.SuperHitReduce)] public int SuperHitReduce;
    [Refresh(Code.LuckyHitRateReduce)] public int LuckyHitRateReduce;
    [Refresh(Code.SkillAtkRateReduce)] public int skillAtkRateReduce;
    [Refresh(Code.DamagePVP)] public int DamagePVP;
    [Refresh(Code.SpeedValue)] public int SpeedValue;
    public int DamagePVE;
    [Refresh(Code.IgnoreDefRate)] public int IgnoreDefRate;
    [Refresh(Code.IgnoreDefRateReduce)] public int IgnoreDefRateReduce;
    [Refresh(Code.DamChanceDef)] public int DamChanceDef;
    [Refresh(Code.BleedDamage)] public int BleedDamage;
    /// <summary>Health that the hero's attacks give back to him.</summary>
    [Refresh(Code.BattleValEx2)] public int BattleValEx2;
    [Refresh(Code.FaintRate)] public int FaintRate;
    [Refresh(Code.FaintDefRate)] public int FaintDefRate;
    [Refresh(Code.FinalHurt)] public int FinalHurt;
    [Refresh(Code.FinalHurtReduce)] public int FinalHurtReduce;
    [Refresh(Code.DamagePerPVP)] public int DamagePerPVP;
    [Refresh(Code.DamagePerPVPReduce)] public int DamagePerPVPReduce;
    [Refresh(Code.ComboDamRate)] public int ComboDamPerRate;
    [Refresh(Code.ComboDamPer)] public int ComboDamPer;
    [Refresh(Code.MaxProDef)] public int MaxProDef;
    [Refresh(Code.PetDamPer)] public int PetDamPer;
    [Refresh(Code.RuneSplinters)] public int runeEssence;
    [Refresh(Code.Rune)] public int runeChip;
    [Refresh(Code.RealmPoint)] public int realmPoint;
    [Refresh(Code.MagicEssence)] public int magicEssence;
    [Refresh(Code.PlayerPKState)] public int pkState;
    [Refresh(Code.IsAttackBossState)] public int bossState;
    [Refresh(Code.OnlyFinalHurt)] public int OnlyFinalHurt;
    [Refresh(Code.CDBPlayerRefresh_ForbidenTalk)] public int forbidenTalk;
    [Refresh(Code.CDBPlayerRefresh_NPCHurtAddPer)] public int NpcHurtAddPer;
    [Refresh(Code.FunalHurtPer)] public int FunalHurtPer;
    [Refresh(Code.CDBPlayerRefresh_TalentPoint)] public int talentPoint;
    [Refresh(Code.CDBPlayerRefresh_SoulDust)] public uint soulDust;
    [Refresh(Code.CDBPlayerRefresh_SoulSplinters)] public uint soulSplinters;
    [Refresh(Code.CDBPlayerRefresh_SoulCore)] public uint soulCore;
    [Refresh(Code.CDBPlayerRefresh_Honor)] public int honorValue;
    public int morvaneRate;
    public int morvaneHurtPer;
}
