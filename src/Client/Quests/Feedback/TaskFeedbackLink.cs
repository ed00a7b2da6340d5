using Vexal.UI;

/// <summary>A quest whose text leads to what it asks for. The hero's own way through his quests passes it by.</summary>
[RichEvent(RichTextEventEnum.TaskFeedback)]
sealed class TaskFeedbackLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        var model = TaskFeedbackModel.Instance;
        if (href.fromAutoTask || href.Number("taskfeedback") is not { } quest || !model.TryGetTaskFeedback(quest, out _)) return false;
        model.ExecuteTaskFeedback(quest);
        return true;
    }
}
