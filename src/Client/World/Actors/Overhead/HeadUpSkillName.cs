namespace Vexal.UI;

/// <summary>The name of a skill that works by itself, over whom it works for.</summary>
public partial class HeadUpSkillName : Component
{
    [StandIn("names of skills overhead")] public static void Popup(int skillId, Vector3 position, Viewer? camera) { }
}
