using Newtonsoft.Json.Linq;

/// <summary>Settings of windows: red points, hints, pictures, offers.</summary>
public static partial class GeneralDefine
{
    /// <summary>Times of day that the activity calendar shows as rows, in minutes.</summary>
    [Tunable("ActionTime", AreTimesOfDay = true)] public static List<int> dailyQuestOpenTime { get; private set; } = [];
    /// <summary>Daily activities have a red point up to the first level, prayers from the second level on.</summary>
    [Tunable("DailyQuestRedPoint")] public static int dailyQuestRedpointLevelLimit { get; private set; }
    [Tunable("PrayRedPoint")] public static int prayerRedpointLimitLv { get; private set; }
    /// <summary>The first recharge has a red point between the second and the first of these levels.</summary>
    [Tunable("FirstPayRedPoint")] public static int rechargeRedpointLv { get; private set; }
    [Tunable("FirstPayRedPoint", 2)] public static int rechargeRedpointMinLv { get; private set; }
    [Tunable("SupremeCTGVipLimit")] public static int supremeRechargeVipLv { get; private set; }
    /// <summary>From this level on the player is warned when little offline fighting time is left.</summary>
    [Tunable("TJGLevelLimit")] public static int OffLineTimeLackRemendLevelLimit { get; private set; }
    /// <summary>Below this level, achievements lead to the main quest.</summary>
    [Tunable("AchieveLV")] public static int achievementEarlierStageLevel { get; private set; }
    [Tunable("SingleIntoFB")] public static int trialDungeonGroupChallengeTipLv { get; private set; }

    [Tunable("GuideConfig")] public static float xpGuideDelay { get; private set; }
    [Tunable("GuideConfig", 2)] public static float xpGuideDuration { get; private set; }
    [Tunable("SpecialGuide41")] public static int specialGuide41Mission { get; private set; }
    [Tunable("SpecialGuide41", 2)] public static int specialGuide41Achievement { get; private set; }

    /// <summary>Model of the hero in dialogues: position, rotation and size.</summary>
    [Tunable("NpcHalfLength")] public static Vector3 heroDialogueOffset { get; private set; }
    [Tunable("NpcHalfLength", 2)] public static Vector3 heroDialogueRotation { get; private set; }
    [Tunable("NpcHalfLength", 3)] public static float heroDialogueScale { get; private set; }

    [Tunable("AutomaticSwitch")] public static float mainWinSkillResetTime { get; private set; }
    [Tunable("AutomaticSwitch")] public static int mainWinTopCloseTime { get; private set; }
    /// <summary>Volume factor of the world while a full-screen window covers it.</summary>
    [Tunable("AudioSound")] public static float audioScaleWhenFullScreenOn { get; private set; }
    /// <summary>Not 0 if windows have their festival decoration.</summary>
    [Tunable("UISpringDecorate")] public static int UISpringDecorate { get; private set; }

    /// <summary>
    /// Loading screen: the background behind the preview of functions (empty for no preview), the level above which the hero's own job is
    /// introduced, and the level from which two jobs are.
    /// </summary>
    [Tunable("LoadLV")] public static string LoadLV { get; private set; } = "";
    [Tunable("MasteryLoadingLevelLimit")] public static int MasteryLoadingLevelLimit1 { get; private set; }
    [Tunable("MasteryLoadingLevelLimit", 2)] public static int MasteryLoadingLevelLimit2 { get; private set; }

    /// <summary>
    /// Levels and quests at which the player is asked to download the remaining assets. Below the third value, a level, he is only asked on
    /// mobile data.
    /// </summary>
    [Tunable("InGameDownLoad")] public static List<int> inGameDownLoadLevelCheckPoints { get; private set; } = [];
    [Tunable("InGameDownLoad", 2)] public static List<int> inGameDownLoadTaskCheckPoints { get; private set; } = [];
    [Tunable("InGameDownLoad", 3)] public static int inGameDownLoadHighLevel { get; private set; }
    [Tunable("DownReward", 2)] public static int inGameDownLoadHighestLevelPoint { get; private set; }

    /// <summary>Days after a merge or an opening during which the server has its own activity times.</summary>
    [Tunable("MixServer")] public static int mixServerCustomDays { get; private set; }
    [Tunable("OperationAction")] public static int openServerCustomDays { get; private set; }

    /// <summary>Pictures for days on which realms grow faster, by the factor.</summary>
    public static Dictionary<int, string> multipleRealmImgDict { get; private set; } = [];
    [Tunable("NXXDPicture")] static void ReadMultipleRealmImages(string cell) =>
        multipleRealmImgDict = ParseJson<List<JToken>>(cell).ToDictionary(picture => (int)picture[0]!, picture => picture[1]!.ToString());
}
