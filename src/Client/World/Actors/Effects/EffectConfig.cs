/// <summary>
/// Effects in the world by id: their asset, and the part of the actor where they play. With <c>stopImmediate</c> 1 the effect ends together with
/// the skill.
/// </summary>
public partial class EffectConfig : TableRow<EffectConfig>
{
    public int id;
    public string packageName, fxName;
    public int job, audio, stopImmediate, setParent;
    public string nodeName;
}
