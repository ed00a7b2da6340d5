using Vexal.UI;

/// <summary>A link in a quest text that leads to what the quest requires. Auto-play ignores it.</summary>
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
