/// <summary>How the camera moves between the two heroes who can be made, and how each makes his entrance.</summary>
public class CreateRoleScriptableObject : DataAsset
{
    static CreateRoleScriptableObject? config;

    CameraParams m_CameraParams;
    RoleShowParams m_Warrior, m_Magic;

    static CreateRoleScriptableObject Config => config.Live() ?? (config = BuiltInLoader.LoadScriptableObject<CreateRoleScriptableObject>("CreateRoleConfig") ?? new());

    public static CameraParams GetCameraParams() => Config.m_CameraParams;
    public static RoleShowParams GetJobParams(int job) => job switch { 1 => Config.m_Warrior, 2 => Config.m_Magic, _ => default };

    public struct CameraParams
    {
        /// <summary>What carries the camera and its flights.</summary>
        public string prefabName;
        /// <summary>A flight, and the seconds after which the other hero begins.</summary>
        public string warriorToMagic;
        public float warriorToMagicTime;
        public string magicToWarrior;
        public float magicToWarriorTime;
    }
}

/// <summary>A hero's entrance.</summary>
public struct RoleShowParams
{
    public enum EnterPictureType
    {
        /// <summary>He stands there from the beginning.</summary>
        Stand,
        /// <summary>Nobody sees him before he moves.</summary>
        OutIn,
    }

    public int job;
    public float scale;
    public string platformPrefabName;
    public Vector3 platformPosition, platformScale;
    public EnterPictureType enterPictureType;
    public string animation;
    /// <summary>Seconds in which nobody may turn him.</summary>
    public float animationDuration;
    public int[] persistentEffects;
    /// <summary>One more, for the moment of the entrance.</summary>
    public int showEffect;
}
