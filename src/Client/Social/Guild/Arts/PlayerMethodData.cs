/// <summary>What the hero has learned in his guild.</summary>
public partial class PlayerMethodData : Vexal.UI.Model
{
    /// <summary>What the hero has given to his guild and may spend there.</summary>
    public int contribution { get; private set; }
    public void CepaContribution(int value) => contribution = value;
}
