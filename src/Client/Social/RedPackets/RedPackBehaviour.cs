namespace Vexal.UI;

/// <summary>A red packet in a list. A click opens it, shows the shares, or gives it to the others.</summary>
public class RedPackBehaviour : Component
{
    TreeObject m_OpenBtn, m_ContainerUnOpen, m_Waits, m_Great;
    Picture m_Seal, m_PlayerIcon;
    Label m_PlayerName, m_RedEnvelopeWish, m_GetedLabel, m_NoneLabel;
    PressButton m_EnvelopeDetailBtn;

    public int envelopeId { get; private set; }

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;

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
        if (!RedEnvelopes.TryGetEnvelope(envelopeId, out var redPacket)) return;
        bool mine = redPacket is { IsMine: true, state: RedEnvelope.NotGiven };
        if (mine) ShowTexts(Language.Get("RedLetter_Yours"), redPacket.Text);
        else ShowTexts(redPacket.playerName, redPacket.Text);
        ShowState(redPacket.state, mine || redPacket is { state: RedEnvelope.Open, IsWithinDailyLimit: true });
        m_Seal.SetSprite(mine ? "RedLetter_Give" : "RedLetter_Bell");
        // In the guild list the portrait is hidden, because the members know each other.
        m_PlayerIcon.SetActive(!redPacket.IsFromGuild);
        m_PlayerIcon.SetSprite(RedEnvelope.GetPortrait(redPacket.job));
        m_EnvelopeDetailBtn.SetListener(() => OnClicked(redPacket));
    }

    static void OnClicked(RedEnvelope redPacket)
    {
        if (redPacket.state == RedEnvelope.Open) RedPacketModel.Instance.Show(redPacket);
        else if (redPacket.state != RedEnvelope.NotGiven) RedEnvelopes.SendOpenRedpackPackage(redPacket);
        else if (!redPacket.IsMine) SysNotifyMgr.Instance.ShowTip("FairyRedBag");
        else
        {
            RedPacketModel.Instance.RedBagId = redPacket.id;
            GiveRedBagTipsWin.IsPaid = false;
            WindowCenter.Instance.Open<GiveRedBagTipsWin>();
        }
    }

    /// <summary>For a red packet of the system, which may not have been given yet.</summary>
    internal void Init(RedPackConfig kind, RedEnvelope? redPacket)
    {
        bool isOver = FestivalRedpackModel.IsSystemRedpackOverdue(kind);
        ShowTexts(kind.content, isOver ? Language.Get("RedLetter_Over")
            : redPacket is null ? Language.Get("FestivalOpenGrab", $"{kind.OpenTime:HH:mm}") : "");
        ShowState(redPacket?.state ?? RedEnvelope.NotGiven, redPacket is { state: RedEnvelope.Open } && !isOver);
        m_Seal.SetSprite("RedLetter_Bell");
        m_PlayerIcon.SetActive(false);
        m_Great.Active = kind.RedEnvelopeType == RedPackConfig.FESTIVALSYSTEMREDPACK1;
        m_EnvelopeDetailBtn.SetListener(() =>
        {
            if (FestivalRedpackModel.IsSystemRedpackOverdue(kind)) SysNotifyMgr.Instance.ShowTip("FestivalSystemOpenOverude");
            else if (redPacket is null) SysNotifyMgr.Instance.ShowTip("FestivalSystemOpenError");
            else if (redPacket.state == RedEnvelope.Open) RedpackSystemOpenWin.Show(kind, redPacket);
            else RedEnvelopes.SendOpenRedpackPackage(redPacket);
        });
    }

    void ShowTexts(string name, string secondLine) => (m_PlayerName.Text, m_RedEnvelopeWish.Text) = (name, secondLine);

    void ShowState(int state, bool canOpen)
    {
        bool open = state is RedEnvelope.Taken or RedEnvelope.Empty;
        m_OpenBtn.Active = !open;
        m_ContainerUnOpen.Active = open;
        m_Waits.Active = canOpen;
        m_Great.Active = false;
        m_GetedLabel.SetActive(state == RedEnvelope.Taken);
        m_NoneLabel.SetActive(state == RedEnvelope.Empty);
    }
}

/// <summary>A row of red packets.</summary>
public class OSRedEnvelopeCell : CellView
{
    RedPackBehaviour[] m_RedEnvelopes = [];

    internal static int GetRowCount(int count, int perRow) => (count + perRow - 1) / perRow;
    internal void Display(IReadOnlyList<RedEnvelope> redPackets) =>
        FillPlaces(m_RedEnvelopes, redPackets, static (place, redPacket) => place.Init(redPacket.id));
    internal void Display(IReadOnlyList<RedPackConfig> kinds, Func<RedPackConfig, RedEnvelope?> findGiven) =>
        FillPlaces(m_RedEnvelopes, kinds, (place, kind) => place.Init(kind, findGiven(kind)));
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
        if (task.Current is not { } achievement || SuccessConfig.Get(id) is not { } row) return;
        m_AchieveDesc.Text = AchievementModel.ParseAchievementDescription(id);
        m_AchieveProgress.Text = $"{(achievement.completed ? row.NeedCnt : Math.Min(achievement.progress, row.NeedCnt))} / {row.NeedCnt}";
        m_AchiveComplete.Active = achievement.completed;
        m_RedPack.SetActive(task.IsReady);
        m_AchiveGoto.SetActive(!achievement.completed && !achievement.IsReached);
        m_RedPack.SetListener(() => OSRedEnvelopeModel.RequestSendAchieveEnvelope(id));
        m_AchiveGoto.SetListener(() =>
        {
            if (!isOpen()) { SysNotifyMgr.Instance.ShowTip("ActiveOutTime"); return; }
            AchievementModel.Instance.GotoCompleteAchievement(id);
            WindowCenter.Instance.Close<OpenServerActivityWin>();
        });
    }
}
