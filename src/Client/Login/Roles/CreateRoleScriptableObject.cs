/// <summary>Settings for the camera flights between the two heroes and for their entrances.</summary>
public class CreateRoleScriptableObject : DataAsset
{
    static CreateRoleScriptableObject? config;

    CameraParams m_CameraParams;
    RoleShowParams m_Warrior, m_Magic;

    static CreateRoleScriptableObject Config =>
        config.IfAlive() ?? (config = BuiltInLoader.LoadScriptableObject<CreateRoleScriptableObject>("CreateRoleConfig") ?? new());

    public static CameraParams GetCameraParams() => Config.m_CameraParams;
    public static RoleShowParams GetJobParams(int job) => job switch { 1 => Config.m_Warrior, 2 => Config.m_Magic, _ => default };

    public struct CameraParams
    {
        /// <summary>Prefab with the camera and its animations.</summary>
        public string prefabName;
        /// <summary>Name of the camera flight from the warrior to the mage.</summary>
        public string warriorToMagic;
        /// <summary>Seconds from the start of <see cref="warriorToMagic"/> until the mage's entrance.</summary>
        public float warriorToMagicTime;
        /// <summary>Name of the camera flight from the mage to the warrior.</summary>
        public string magicToWarrior;
        /// <summary>Seconds from the start of <see cref="magicToWarrior"/> until the warrior's entrance.</summary>
        public float magicToWarriorTime;
    }
}

/// <summary>Settings for a hero's entrance.</summary>
public struct RoleShowParams
{
    public enum EnterPictureType
    {
        /// <summary>The hero is visible from the start.</summary>
        Stand,
        /// <summary>The hero becomes visible when his animation starts.</summary>
        OutIn,
    }

    public int job;
    public float scale;
    public string platformPrefabName;
    public Vector3 platformPosition, platformScale;
    public EnterPictureType enterPictureType;
    public string animation;
    /// <summary>Seconds during which the player can't turn the hero.</summary>
    public float animationDuration;
    public int[] persistentEffects;
    /// <summary>An additional effect that is played only at the entrance.</summary>
    public int showEffect;
}
