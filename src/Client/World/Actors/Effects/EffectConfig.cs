/// <summary>Effects of the world by id: in which pack they lie and where on a figure they stand.</summary>
public partial class EffectConfig : TableRow<EffectConfig>
{
    public int id;
    public string packageName, fxName;
    public int job, audio, stopImmediate, setParent;
    public string nodeName;
}
