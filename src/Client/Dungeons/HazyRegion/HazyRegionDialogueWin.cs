namespace Vexal.UI;

/// <summary>Who receives the hero in an adventure tells him his story, page by page.</summary>
public partial class HazyRegionDialogueWin : StoryTalkWin
{
    /// <summary>Heard to the end, or skipped.</summary>
    public static event Action? onDialogueComplete;

    int page;

    static AdventureDialogueConfig? Talk => AdventureDialogueConfig.Get(ModelCenter.Instance.GetModel<HazyRegionModel>().adventureDialogueId);

    protected override void OnPreOpen()
    {
        page = 0;
        Show();
    }

    void Show()
    {
        if (Talk is not { } talk || page >= talk.dialogues.Length) return;
        Say(page < talk.speakType.Length && talk.speakType[page] == 1 ? Speaker.Hero : Speaker.Npc, talk.npcId, Language.Get(talk.dialogues[page]), []);
    }

    protected override void GoOn() { if (++page < (Talk?.dialogues.Length ?? 0)) Show(); else OnSkip(); }

    protected override void OnSkip()
    {
        CloseImmediately();
        Signals.RaiseEach(onDialogueComplete);
    }
}
