using Newtonsoft.Json.Linq;

/// <summary>Windows: dots, hints, pictures, offers.</summary>
public static partial class GeneralDefine
{
    /// <summary>Minutes of the day at which the calendar of activities has a mark.</summary>
    [Tunable("ActionTime", Times = true)] public static List<int> dailyQuestOpenTime { get; private set; } = [];
    /// <summary>Dots for daily activities up to this level, for prayers from this one on.</summary>
    [Tunable("DailyQuestRedPoint")] public static int dailyQuestRedpointLevelLimit { get; private set; }
    [Tunable("PrayRedPoint")] public static int prayerRedpointLimitLv { get; private set; }
    /// <summary>The first recharge is pointed out from the second to the first of these levels.</summary>
    [Tunable("FirstPayRedPoint")] public static int rechargeRedpointLv { get; private set; }
    [Tunable("FirstPayRedPoint", 2)] public static int rechargeRedpointMinLv { get; private set; }
    [Tunable("SupremeCTGVipLimit")] public static int supremeRechargeVipLv { get; private set; }
    /// <summary>From this level on, little time for fights without the player is pointed out.</summary>
    [Tunable("TJGLevelLimit")] public static int OffLineTimeLackRemendLevelLimit { get; private set; }
    /// <summary>Below this level achievements lead to the main quest.</summary>
    [Tunable("AchieveLV")] public static int achievementEarlierStageLevel { get; private set; }
    [Tunable("SingleIntoFB")] public static int trialDungeonGroupChallengeTipLv { get; private set; }

    [Tunable("GuideConfig")] public static float xpGuideDelay { get; private set; }
    [Tunable("GuideConfig", 2)] public static float xpGuideDuration { get; private set; }
    [Tunable("SpecialGuide41")] public static int specialGuide41Mission { get; private set; }
    [Tunable("SpecialGuide41", 2)] public static int specialGuide41Achievement { get; private set; }

    /// <summary>The hero beside those whom he talks to: place, turn and size.</summary>
    [Tunable("NpcHalfLength")] public static Vector3 heroDialogueOffset { get; private set; }
    [Tunable("NpcHalfLength", 2)] public static Vector3 heroDialogueRotation { get; private set; }
    [Tunable("NpcHalfLength", 3)] public static float heroDialogueScale { get; private set; }

    [Tunable("AutomaticSwitch")] public static float mainWinSkillResetTime { get; private set; }
    [Tunable("AutomaticSwitch")] public static int mainWinTopCloseTime { get; private set; }
    /// <summary>How loud the world stays behind a window that hides it.</summary>
    [Tunable("AudioSound")] public static float audioScaleWhenFullScreenOn { get; private set; }
    /// <summary>Not 0: windows wear their festival decoration.</summary>
    [Tunable("UISpringDecorate")] public static int UISpringDecorate { get; private set; }

    /// <summary>While maps load: the ground of the functions on show, if any; above which levels one job, then two, are introduced.</summary>
    [Tunable("LoadLV")] public static string LoadLV { get; private set; } = "";
    [Tunable("MasteryLoadingLevelLimit")] public static int MasteryLoadingLevelLimit1 { get; private set; }
    [Tunable("MasteryLoadingLevelLimit", 2)] public static int MasteryLoadingLevelLimit2 { get; private set; }

    /// <summary>The rest of the game's assets is offered at these levels and after these quests; from the third on any connection will do.</summary>
    [Tunable("InGameDownLoad")] public static List<int> inGameDownLoadLevelCheckPoints { get; private set; } = [];
    [Tunable("InGameDownLoad", 2)] public static List<int> inGameDownLoadTaskCheckPoints { get; private set; } = [];
    [Tunable("InGameDownLoad", 3)] public static int inGameDownLoadHighLevel { get; private set; }
    [Tunable("DownReward", 2)] public static int inGameDownLoadHighestLevelPoint { get; private set; }

    /// <summary>Days during which merged and new servers keep their own timetables.</summary>
    [Tunable("MixServer")] public static int mixServerCustomDays { get; private set; }
    [Tunable("OperationAction")] public static int openServerCustomDays { get; private set; }

    /// <summary>Pictures of days on which realms grow faster.</summary>
    public static Dictionary<int, string> multipleRealmImgDict { get; private set; } = [];
    [Tunable("NXXDPicture")] static void ReadRealmPictures(string cell) =>
        multipleRealmImgDict = Json<List<JToken>>(cell).ToDictionary(picture => (int)picture[0]!, picture => picture[1]!.ToString());
}
