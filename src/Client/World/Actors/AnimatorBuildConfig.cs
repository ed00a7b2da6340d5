/// <summary>Names of the animation clips that each state of an animator uses.</summary>
[PublicApi] public class AnimatorBuildConfig : DataAsset
{
    public class ClipConfig
    {
        public string stateName = "";
        public List<string> clipNames = [];
    }

    public List<ClipConfig> clipConfigs = [];
}
