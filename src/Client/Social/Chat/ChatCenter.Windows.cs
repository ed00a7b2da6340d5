using System.Collections;

namespace Vexal.UI;

// Opens chat windows automatically: the newest line beside a full-screen window, and the guild channel during the guild feast.
public partial class ChatCenter
{
    const int FeastMap = MapIds.GuildFeast;
    /// <summary>Value of <see cref="PrepareHandler.OnPrepareEnd"/>: the player has finished gathering an object.</summary>
    const int Completed = 0;
    const string FloatWindow = "ChatFloatWin", MainWindow = "MainInterfaceWin";

    bool openChatAfterCollect;

    static WindowCenter Windows => WindowCenter.Instance;

    void OnWindowClosed(Window window)
    {
        if (window is LoadingWin) AutoPlayVoice();
        CheckChatFloatOpen();
    }

    void OnWindowOpened(Window window)
    {
        CheckChatFloatOpen();
        if (window is MainInterfaceWin) VexalGame.Instance.StartRoutine(CheckNextFrame());

        IEnumerator CheckNextFrame()
        {
            yield return null;
            CheckOpenChatAfterCollect();
        }
    }

    public void CheckChatFloatOpen()
    {
        bool wanted = Windows.ExistAnyFullScreenOrMaskWin() && !Windows.IsOpen<LoadingWin>() && StageLoad.Instance.currentStage is DungeonStage
            && !Windows.IsOpen("TreasureBaseWin");
        if (wanted == Windows.IsOpen(FloatWindow)) return;
        if (wanted) Windows.Open(FloatWindow); else Windows.Close(FloatWindow);
    }

    void OnPrepareEnd(int player, int type)
    {
        if (type == Completed && player == (int)Hero.PlayerID && Hero.MapID == FeastMap) openChatAfterCollect = true;
        CheckOpenChatAfterCollect();
    }

    void CheckOpenChatAfterCollect()
    {
        if (!openChatAfterCollect || Hero.MapID != FeastMap || !Windows.IsOpen(MainWindow) || Windows.ExistAnyFullScreenOrMaskWin()
            || StageLoad.Instance.isLoading || NewBieCenter.Instance.inGuiding) return;
        openChatAfterCollect = false;
        if (Windows.IsOpen("ChatWin")) return;
        ChatCtrl.Inst.presentChatType = ChatInfoType.Fairy;
        Windows.Open("ChatWin");
    }

    void OnStageLoadFinish()
    {
        bool inWorld = StageLoad.Instance.currentStage is DungeonStage;
        if (!inWorld) ClearAllVoice();
        if (!inWorld || Hero.MapID != FeastMap) openChatAfterCollect = false;
        if (inWorld) LocalChatHistory.ReadOnce();
    }
}
