/// <summary>A window that a quest opens so that the player uses a function, for example to ride his mount.</summary>
interface IQuestWindow
{
    /// <summary>Uses the function. Called when nobody is there to press the button.</summary>
    void UseForQuest();
}
