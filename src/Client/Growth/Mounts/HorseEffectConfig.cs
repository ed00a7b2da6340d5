/// <summary>Effects attached to the bones of mount models.</summary>
[PublicApi] public class HorseEffectConfig : DataAsset
{
    [Serializable]
    public class EffectConfig
    {
        public string modelName = "";
        public List<string> boneNameList = [], effectNameList = [];
    }

    public List<EffectConfig> effectConfigList = [];
}
