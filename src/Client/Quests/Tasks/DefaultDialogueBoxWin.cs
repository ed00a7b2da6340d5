namespace Vexal.UI;

/// <summary>What somebody says who has nothing for the hero. It ends when the hero walks away.</summary>
public class DefaultDialogueBoxWin : Window
{
    Label _TextName, _TextDefaultDialogue;
    PressButton _CloseBtn;

    static TaskModel Tasks => ModelCenter.Instance.GetModel<TaskModel>();

    protected override void AddListeners() => _CloseBtn.AddListener(End);

    protected override void OnPreOpen()
    {
        Show(Tasks.NPCid);
        Tasks.talkNpcIdUpdate += Show;
    }

    protected override void OnPreClose() => Tasks.talkNpcIdUpdate -= Show;

    void Show(int npcId)
    {
        _TextName.Text = NPCConfig.Get(npcId)?.charName ?? "";
        if (TASKINFOConfig.Get($"d_{npcId}_0_1") is { } line) _TextDefaultDialogue.Text = line.show_writing;
    }

    protected override void LateUpdate()
    {
        float far = GeneralDefine.FarawayNpcDist;
        if (PlayerDatas.Instance.hero is { LockTarget: { } partner } hero && MathUtility.DistanceSqrtXZ(partner.Pos, hero.Pos) > far * far) End();
    }

    void End()
    {
        if (PlayerDatas.Instance.hero is { } hero) (hero.LockTarget, hero.SelectTarget) = (null, null);
        WindowCenter.Instance.Close<DefaultDialogueBoxWin>();
    }
}
