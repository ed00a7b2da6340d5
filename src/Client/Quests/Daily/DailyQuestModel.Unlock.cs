using static DailyQuestType;

namespace Vexal.UI;

public partial class DailyQuestModel
{
    const int RuneTowerSweepFunction = FuncIds.RuneTower;

    /// <summary>Text that names the level, quest, guild or treasure that unlocks the activity.</summary>
    public static string GetDailyQuestUnLockDescription(int id)
    {
        if (id == RuneTowerSweep && FuncOpen.Instance.IsFuncOpen(RuneTowerSweepFunction) && GetModel<RuneTowerModel>().yesterdayPassFloor < 1)
            return Language.Get(GetModel<RuneModel>().passRuneTowerFloor < 1 ? "DailyQuestwin3" : "DailyQuestwin4");
        var (guild, function) = (GetModel<FairyModel>(), FuncOpenLVConfig.Get(DailyQuestConfig.Get(id)?.UnLockFuncID ?? 0));
        if (id is FairyGrabBoss or FairyFeast or GuardSky or FairyLeague or AllianceBoss or GuildTask && Hero.FamilyId == 0)
            return Language.Get("DailyQuestWin_Participate");
        if (id == GuardSky && !guild.SatisfyGuardSkyFairyLv()) return Language.Get("DailyquestXMLevel", guild.guardSkyOpenFairyLv);
        if (id == FairyLeague && !guild.SatisfyOpenFairyLeagueLv()) return Language.Get("DailyquestXMLevel", guild.fairyLeagueLimit);
        if (function is null) return Language.Get("DailyQuest_NoLevelLimit");
        if (function.LimitMagicWeapon > 0 && id is not (FairyGrabBoss or FairyFeast))
            return TreasureModel.GetName(function.LimitMagicWeapon / 100) is { Length: > 0 } treasure
                ? Language.Get("DailyQuestwin1", UIHelper.GetNameInSentence(treasure)) : "";
        return function.LimitMissionID < 1 ? Language.Get("LoadIconLV", FuncOpen.Instance.GetLimitLv(function.FuncId))
            : Language.Get("DailyQuestwin2", PyTaskConfig.Get(function.LimitMissionID)?.lv);
    }
}
