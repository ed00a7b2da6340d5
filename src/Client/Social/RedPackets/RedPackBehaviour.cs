namespace Vexal.UI;

/// <summary>A red packet in a list. A click opens it, shows the shares, or gives it to the others.</summary>
public class RedPackBehaviour : Component
{
    TreeObject m_OpenBtn, m_ContainerUnOpen, m_Waits, m_Great;
    Picture m_Seal, m_PlayerIcon;
    Label m_PlayerName, m_RedEnvelopeWish, m_GetedLabel, m_NoneLabel;
    PressButton m_EnvelopeDetailBtn;

    public int envelopeId { get; private set; }

    static RedEnvelopeModel Store => RedEnvelopeModel.Instance;

    /// <summary>For a red packet that a player has given.</summary>
    public void Init(int id)
    {
        envelopeId = id;
        UpdateEnvelope();
    }

    /// <summary>If the red packet no longer exists, the cell keeps its look and ignores clicks.</summary>
    public void UpdateEnvelope()
    {
        m_EnvelopeDetailBtn.RemoveAllListeners();
        if (!Store.TryGetEnvelope(envelopeId, out var letter)) return;
        bool mine = letter is { IsMine: true, state: RedEnvelope.NotGiven };
        if (mine) Draw(Language.Get("RedLetter_Yours"), Language.Get("RedLetter_NotGiven"));
        else Draw(letter.playerName, letter.Text);
        Draw(letter.state, mine || letter.state == RedEnvelope.Open);
        m_Seal.SetSprite(mine ? "RedLetter_Give" : "RedLetter_Bell");
        // In the guild list the portrait is hidden, because the members know each other.
        m_PlayerIcon.SetActive(!letter.IsFromGuild);
        m_PlayerIcon.SetSprite(RedEnvelope.GetPortrait(letter.job));
        m_EnvelopeDetailBtn.SetListener(() => OnClicked(letter));
    }

    static void OnClicked(RedEnvelope letter)
    {
        if (letter.state == RedEnvelope.Open) RedPacketModel.Instance.Show(letter);
        else if (letter.state != RedEnvelope.NotGiven) Store.SendOpenRedpackPackage(letter);
        else if (!letter.IsMine) SysNotifyMgr.Instance.ShowTip("FairyRedBag");
        else
        {
            RedPacketModel.Instance.RedBagId = letter.id;
            GiveRedBagTipsWin.IsPaid = false;
            WindowCenter.Instance.Open<GiveRedBagTipsWin>();
        }
    }

    /// <summary>For a red packet of the system, which may not have been given yet.</summary>
    internal void Init(RedPackConfig kind, RedEnvelope? letter)
    {
        bool over = FestivalRedpackModel.IsSystemRedpackOverdue(kind);
        Draw(kind.content, letter is null && !over ? $"{kind.OpenTime:HH:mm}{Language.Get("FestivalOpenGrab")}" : over
            ? Language.Get("RedLetter_Over") : "");
        Draw(letter?.state ?? RedEnvelope.NotGiven, letter is { state: RedEnvelope.Open } && !over);
        m_Seal.SetSprite("RedLetter_Bell");
        m_PlayerIcon.SetActive(false);
        m_Great.Active = kind.RedEnvelopeType == RedPackConfig.FESTIVALSYSTEMREDPACK1;
        m_EnvelopeDetailBtn.SetListener(() =>
        {
            if (FestivalRedpackModel.IsSystemRedpackOverdue(kind)) SysNotifyMgr.Instance.ShowTip("FestivalSystemOpenOverude");
            else if (letter is null) SysNotifyMgr.Instance.ShowTip("FestivalSystemOpenError");
            else if (letter.state == RedEnvelope.Open) RedpackSystemOpenWin.Show(kind, letter);
            else Store.SendOpenRedpackPackage(letter);
        });
    }

    void Draw(string name, string below) => (m_PlayerName.Text, m_RedEnvelopeWish.Text) = (name, below);

    void Draw(int state, bool waits)
    {
        bool open = state is RedEnvelope.Taken or RedEnvelope.Empty;
        m_OpenBtn.Active = !open;
        m_ContainerUnOpen.Active = open;
        m_Waits.Active = waits;
        m_Great.Active = false;
        m_GetedLabel.SetActive(state == RedEnvelope.Taken);
        m_NoneLabel.SetActive(state == RedEnvelope.Empty);
    }
}

/// <summary>A row of red packets.</summary>
public class OSRedEnvelopeCell : CellView
{
    RedPackBehaviour[] m_RedEnvelopes = [];

    internal static int GetRowCount(int count, int inARow) => (count + inARow - 1) / inARow;
    internal void Display(IReadOnlyList<RedEnvelope> letters) => FillPlaces(m_RedEnvelopes, letters, static (place, letter) => place.Init(letter.id));
    internal void Display(IReadOnlyList<RedPackConfig> kinds, Func<RedPackConfig, RedEnvelope?> live) =>
        FillPlaces(m_RedEnvelopes, kinds, (place, kind) => place.Init(kind, live(kind)));
}

/// <summary>A row of four guild red packets.</summary>
public class RedBagScripts : OSRedEnvelopeCell;

/// <summary>An achievement for which the hero can give a red packet.</summary>
public class FestivalAchievementCell : CellView
{
    Picture m_AchieveIcon;
    Label m_AchieveName, m_AchieveDesc, m_AchieveProgress;
    PressButton m_AchiveGoto, m_RedPack;
    TreeObject m_AchiveComplete;

    /// <param name="isOpen">Returns true while the achievement can still be done.</param>
    internal void Display(RedPacketAchievements task, Func<bool> isOpen)
    {
        int id = task.CurrentAchieve;
        m_AchieveIcon.SetSprite(task.Icon);
        m_AchieveName.Text = task.Name;
        if (task.Current is not { } deed || SuccessConfig.Get(id) is not { } row) return;
        m_AchieveDesc.Text = AchievementModel.ParseAchievementDescription(id);
        m_AchieveProgress.Text = $"{(deed.completed ? row.NeedCnt : Math.Min(deed.progress, row.NeedCnt))} / {row.NeedCnt}";
        m_AchiveComplete.Active = deed.completed;
        m_RedPack.SetActive(task.IsReady);
        m_AchiveGoto.SetActive(!deed.completed && !deed.IsReached);
        m_RedPack.SetListener(() => OSRedEnvelopeModel.RequestSendAchieveEnvelope(id));
        m_AchiveGoto.SetListener(() =>
        {
            if (!isOpen()) { SysNotifyMgr.Instance.ShowTip("ActiveOutTime"); return; }
            AchievementModel.Instance.GotoCompleteAchievement(id);
            WindowCenter.Instance.Close<OpenServerActivityWin>();
        });
    }
}
