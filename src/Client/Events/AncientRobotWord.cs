using Vexal.UI;

/// <summary>The name of a hero that the game plays itself.</summary>
[RichEvent(RichTextEventEnum.AncientRobotName)]
sealed class AncientRobotWord : TRichTextEvent
{
    public override string GetDisplay(IReadOnlyDictionary<string, string> values) =>
        Numbers.TryRead(values.GetValueOrDefault("objid"), out int objectId) && Numbers.TryRead(values.GetValueOrDefault("npcid"), out int npcId)
            ? ActivityModel.Instance.GetAncientRobotName(objectId, npcId) : "";
}
