using Vexal.UI;

/// <summary>Replaces a placeholder in a text with the name of a simulated hero.</summary>
[RichEvent(RichTextEventEnum.AncientRobotName)]
sealed class AncientRobotNamePlaceholder : TRichTextEvent
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        Numbers.TryRead(values.GetValueOrDefault("objid"), out int objectId) && Numbers.TryRead(values.GetValueOrDefault("npcid"), out int npcId)
            ? ActivityModel.Instance.GetAncientRobotName(objectId, npcId) : "";
}
