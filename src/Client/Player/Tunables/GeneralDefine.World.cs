using Newtonsoft.Json.Linq;

/// <summary>Settings of the world: maps, NPCs, monsters, and display limits by quality.</summary>
public static partial class GeneralDefine
{
    /// <summary>The item that pays for teleporting to a point of the map.</summary>
    [Tunable("TransportPay")] public static int flyBootItemId { get; private set; }
    /// <summary>Price in diamonds of a teleport without the item.</summary>
    [Tunable("TransportPay", 2)] public static int teleportPrice { get; private set; }
    /// <summary>Maps on which heroes can fight offline.</summary>
    [Tunable("AutoOnHookMap")] public static List<int> autoOnHookMap { get; private set; } = [];
    [Tunable("MapLine", 4)] public static List<int> neutralMaps { get; private set; } = [];
    /// <summary>Neutral maps with a list of their bosses in the main window.</summary>
    [Tunable("BossListMapID")] public static List<int> neutralBossMaps { get; private set; } = [];

    public static Dictionary<int, int> fairyGrabBossMapLines { get; private set; } = [];
    /// <summary>The cell counts lines from 1, the maps from 0.</summary>
    [Tunable("MapLine", 2)] static void ReadGuildBossLines(string cell) =>
        fairyGrabBossMapLines = ConfigParse.GetDic<int, int>(cell)!.ToDictionary(map => map.Key, map => map.Value - 1);

    /// <summary>How near the hero must be to an NPC to interact, and how far away the dialogue closes. The sizes of both models are added.</summary>
    [Tunable("ConversationDistanc", 2)] public static float CloseNpcDist { get; private set; }
    [Tunable("ConversationDistanc")] public static float FarawayNpcDist { get; private set; }
    /// <summary>Objects that react to a click even if the hero can't collect them now.</summary>
    [Tunable("SpecialCollectNpcs")] public static List<int> SpecialNpcIDs { get; private set; } = [];
    /// <summary>The only object that is never collected by a click or by auto-play.</summary>
    [Tunable("GatherSoulDZ")] public static int GatherSoulDZ { get; private set; }

    /// <summary>Fixed positions of some NPCs, which replace the server's.</summary>
    public static Dictionary<int, Vector3> NpcPosOffset { get; private set; } = [];
    [Tunable("NpcPosOffset")] static void ReadNpcPositions(string cell) =>
        NpcPosOffset = ParseJson<Dictionary<int, float[]>>(cell).ToDictionary(npc => npc.Key, npc => new Vector3(npc.Value[0], 0, npc.Value[1]));

    /// <summary>Seconds between two idle animations of pets and of NPCs.</summary>
    [Tunable("PetDanceInterval", Scale = 0.001)] public static float PetDanceInterval { get; private set; }
    [Tunable("PetDanceInterval", 2, Scale = 0.001)] public static float FuncNpcDanceInterval { get; private set; }
    [Tunable("PetRandomSpeak")] public static float petRandomSpeak { get; private set; }
    [Tunable("BossSound")] public static int BossSound { get; private set; }
    /// <summary>Seconds between two hurt sounds of a boss.</summary>
    [Tunable("BossSound", 2)] public static float PlayBossHurtInterval { get; private set; }

    /// <summary>NPC id → camera view when it dies.</summary>
    public static Dictionary<int, CameraController.LookAtData> NpcDieSetCamera { get; private set; } = [];
    [Tunable("NpcDieSetCamera", IsOptional = true)] static void ReadDeathCameras(string cell) =>
        NpcDieSetCamera = ParseJson<List<JToken>>(cell).ToDictionary(look => (int)look[0]!, ReadCameraView);

    static CameraController.LookAtData ReadCameraView(JToken look)
    {
        var place = (float[])TunableReader.FromJson(typeof(float[]), look[1]!);
        return new(new(place[0], place[1], place[2]), (float)look[2]!, (float)look[3]!, (float)look[4]!);
    }

    /// <summary>Asset bundle and asset of the default models: NPC, monster, pet, mount.</summary>
    public static string[][] ModeDefaultConfig { get; private set; } = [];
    [Tunable("ModeDefault")] static void ReadDefaultModels(string person, string monster, string pet, string mount) =>
        ModeDefaultConfig = [person.Split('|'), monster.Split('|'), pet.Split('|'), mount.Split('|')];

    /// <summary>Effects that are preloaded for heroes of job 1 and job 2.</summary>
    public static int[][] PreloadSkillEffect { get; private set; } = [];
    [Tunable("PreloadSkillEffect")] static void ReadPreloads(string first, string second) =>
        PreloadSkillEffect = [ConfigParse.GetMultipleStr<int>(first) ?? [], ConfigParse.GetMultipleStr<int>(second) ?? []];

    /// <summary>Maximum number shown at once at low, medium and high quality.</summary>
    [Tunable("QualityEffectConfig")] public static int lowQualityEffectCount { get; private set; }
    [Tunable("QualityEffectConfig", 2)] public static int medQualityEffectCount { get; private set; }
    [Tunable("QualityEffectConfig", 3)] public static int highQualityEffectCount { get; private set; }
    [Tunable("QualityPetCountConfig")] public static int lowQualityPetCount { get; private set; }
    [Tunable("QualityPetCountConfig", 2)] public static int medQualityPetCount { get; private set; }
    [Tunable("QualityPetCountConfig", 3)] public static int highQualityPetCount { get; private set; }
    [Tunable("QualityGuardCountConfig")] public static int lowQualityGuardCount { get; private set; }
    [Tunable("QualityGuardCountConfig", 2)] public static int medQualityGuardCount { get; private set; }
    [Tunable("QualityGuardCountConfig", 3)] public static int highQualityGuardCount { get; private set; }
    [Tunable("QualityPetEffectCount")] public static int lowQualityPetEffectCount { get; private set; }
    [Tunable("QualityPetEffectCount", 2)] public static int medQualityPetEffectCount { get; private set; }
    [Tunable("QualityPetEffectCount", 3)] public static int highQualityPetEffectCount { get; private set; }
    [Tunable("QualityHorseEffectCount")] public static int lowQualityHorseEffectCount { get; private set; }
    [Tunable("QualityHorseEffectCount", 2)] public static int medQualityHorseEffectCount { get; private set; }
    [Tunable("QualityHorseEffectCount", 3)] public static int highQualityHorseEffectCount { get; private set; }
}
