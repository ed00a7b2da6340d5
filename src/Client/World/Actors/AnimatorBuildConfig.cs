/// <summary>Which clips make up each state of a body's machine.</summary>
public class AnimatorBuildConfig : DataAsset
{
    public class ClipConfig
    {
        public string stateName = "";
        public List<string> clipNames = [];
    }

    public List<ClipConfig> clipConfigs = [];
}
