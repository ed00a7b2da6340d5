/// <summary>Effects that hang on the bones of mounts.</summary>
public class HorseEffectConfig : DataAsset
{
    [Serializable]
    public class EffectConfig
    {
        public string modelName = "";
        public List<string> boneNameList = [], effectNameList = [];
    }

    public List<EffectConfig> effectConfigList = [];
}
