/// <summary>Privileges that the code uses. Dungeon and quest tables refer to others by number.</summary>
public enum VipPrivilegeType
{
    TreasureAtk = 1, GemHole, VipBuff, TradeTax, PrivateClerk, FreeTransfer, AutoFairyMisstion, Gather, Undead, KillMonsterExpUp, Minion,
    KillMonsterSp, GoldWish, ExpWish, SelfBoss, BossHome, PetDungeon, BaptizeDungeon, ForbiddenArea, Fane, Chasm, DarkDorr, FairyDaimondGift,
    MarketPutawayPwd, DemonJar, BossHomeAwardLimit = 27, DemonJarDouble, BindJadeWheel = 30, PrayForDrug, DemonJarAuto, AssistXianYuanCoinsAdd,
    AssistXianYuanCoinsRatioAdd, SablecrestBoss, BatchAlchemyFairy, BossHomeBuyTimes, SelfBossBuyTims,
}
