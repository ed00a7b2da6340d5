namespace Vexal.UI;

/// <summary>Default text of an NPC that has no quest for the hero.</summary>
public class DefaultDialogueBoxWin : TalkWin
{
    Label _TextName, _TextDefaultDialogue;
    PressButton _CloseBtn;
    PressButton? _BtnEnter;
    int _NPCID;

    protected override void AddListeners()
    {
        _CloseBtn.AddListener(End);
        _BtnEnter?.AddListener(End);
    }

    protected override void OnPreOpen()
    {
        Show(Tasks.NPCid);
        Tasks.talkNpcIdUpdate += OnNpcChanged;
    }

    protected override void OnPreClose()
    {
        Tasks.talkNpcIdUpdate -= OnNpcChanged;
        base.OnPreClose();
    }

    void OnNpcChanged(int npcId) { if (npcId != _NPCID) Show(npcId); }

    void Show(int npcId)
    {
        _NPCID = npcId;
        PlayVoice(NPCConfig.Get(npcId)?.NPCSpeakID ?? 0);
        _TextName.Text = NPCConfig.Get(npcId)?.charName ?? "";
        _TextDefaultDialogue.Text = TASKINFOConfig.Get($"d_{npcId}_0_1")?.show_writing ?? "";
        ShowSpeaker(npcId);
    }

    protected override void LateUpdate() { if (IsShown) CloseIfEnded(); }
}
