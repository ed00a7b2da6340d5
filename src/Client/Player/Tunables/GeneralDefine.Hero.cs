/// <summary>Settings of the hero: levels, portraits, skills, movement.</summary>
public static partial class GeneralDefine
{
    [Tunable("PlayerMaxLV")] public static int playerMaxLevel { get; private set; }
    [Tunable("RoleNameLength")] public static int playerNameLength { get; private set; }
    [Tunable("OpenJob")] public static int[] openJobs { get; private set; } = [];
    [Tunable("RandomJob")] public static List<int> RandomJobs { get; private set; } = [];

    public static Dictionary<int, Dictionary<int, string>> jobHeadPortrait { get; } = [];
    public static Dictionary<int, Dictionary<int, string>> otherjobHeadPortrait { get; } = [];
    [Tunable("Job1Head")] static void ReadHeads1(string text, string others) => SetPortraits(1, text, others);
    [Tunable("Job2Head")] static void ReadHeads2(string text, string others) => SetPortraits(2, text, others);
    [Tunable("Job3Head")] static void ReadHeads3(string text, string others) => SetPortraits(3, text, others);

    static void SetPortraits(int job, string text, string others)
    {
        jobHeadPortrait[job] = ConfigParse.GetDic<int, string>(text) ?? [];
        otherjobHeadPortrait[job] = ConfigParse.GetDic<int, string>(others) ?? [];
    }

    /// <summary>Seconds of running after which the hero mounts automatically.</summary>
    [Tunable("AutoRideHorseTime", Scale = 0.0001)] public static float autoRideHorse { get; private set; }
    /// <summary>How far the hero can turn towards a path in one step, in degrees.</summary>
    [Tunable("RoleTurnedAngle")] public static int RotateSpeed { get; private set; }
    /// <summary>Seconds without an attack after which the combo of basic attacks starts over.</summary>
    [Tunable("AtkWaitingTime")] public static float ResetComAtkTime { get; private set; }
    [Tunable("PrefightAtkRange")] public static float PrefightAtkRange { get; private set; }
    /// <summary>Percent of health below which the screen shows the near-death warning.</summary>
    [Tunable("LowHpRemind")] public static int lowHpRemind { get; private set; }

    /// <summary>Treasures that are won early, on maps with temporary skills. Skill changes there are not announced.</summary>
    [Tunable("EarlierGetTreasure")] public static List<int> EarlierGetTreasure { get; private set; } = [];
    /// <summary>The treasure that unlocks the second page of the skill wheel.</summary>
    [Tunable("SkillPanelUnlock")] public static int skillPanelUnLock { get; private set; }
    /// <summary>Skills whose names pop up over the actor who uses them.</summary>
    [Tunable("PassiveSkillShow")] public static List<int> PassiveSkillShow { get; private set; } = [];
    /// <summary>Skills that show a hint to the daily sign-in.</summary>
    [Tunable("SignInPromoteSkill")] public static List<int> signInPromoteSkills { get; private set; } = [];
    /// <summary>Number of imprints that a skill needs.</summary>
    [Tunable("SkillYinji")] public static Dictionary<int, int> skillYinjis { get; private set; } = [];

    static readonly Dictionary<int, List<int>> skillAttrIDDict = [];

    /// <summary>The cell maps each attribute to skills. The game needs the attributes of a skill, so the map is inverted.</summary>
    [Tunable("SkillPlusAttrID", 2)] static void ReadSkillAttributes(string cell)
    {
        skillAttrIDDict.Clear();
        foreach (var (attribute, skills) in ParseJson<Dictionary<int, List<int>>>(cell))
            foreach (int skill in skills)
                if (skillAttrIDDict.TryGetValue(skill, out var attributes)) attributes.Add(attribute);
                else skillAttrIDDict[skill] = [attribute];
    }

    static T ParseJson<T>(string cell) => (T)TunableReader.FromJson(typeof(T), RecordReading.Parse(cell));

    /// <summary>Realms at which a new group begins. The colour of damage numbers shows which fighter is in a higher group.</summary>
    [Tunable("RealmGroup")] public static int[] RealmGroup { get; private set; } = [];
    /// <summary>Damage factor of the opponent that the client controls in a duel.</summary>
    [Tunable("ClientPvPAttributePer", Scale = 0.0001)] public static float ClientPvpAttributePer { get; private set; }
    /// <summary>Buff type → hit effect of attacks that carry the buff.</summary>
    [Tunable("BuffToHitEffect", ValuesColumn = 2)] public static Dictionary<int, int> BuffToHitEffect { get; private set; } = [];
    /// <summary>Attack type → factor by which the attack pushes its target farther.</summary>
    [Tunable("AtkTypeIncreasePushDis", ValuesColumn = 2, Scale = 0.0001)]
    public static Dictionary<int, float> AtkTypeIncreasePushDis { get; private set; } = [];
    /// <summary>Ways to gain defence, which the entrance of demon dungeons suggests.</summary>
    [Tunable("DefenseGetWays")] public static int[] defenseGetWays { get; private set; } = [];
    [Tunable("PropertyIcon")] public static Dictionary<int, string> propertyIconDict { get; private set; } = [];
}
