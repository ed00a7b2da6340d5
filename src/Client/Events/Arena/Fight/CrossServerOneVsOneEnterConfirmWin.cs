namespace Vexal.UI;

/// <summary>Shows both duellists after an opponent was found. The duel begins automatically after three seconds.</summary>
public class CrossServerOneVsOneEnterConfirmWin : Window
{
    Label m_CountDown, m_OwnName, m_OtherName, m_OwnLevel, m_OtherLevel, m_OwnHealth, m_OtherHealth, m_Season;
    Picture m_OwnHead, m_OtherHead;
    ModelView m_OwnFigure, m_OtherFigure;
    PressButton m_Ensure;

    static CrossServerOneVsOne Match => CrossServerLogin.Instance.oneVsOnePlayerData;

    protected override void AddListeners()
    {
        m_Ensure.AddListener(EnterDuel);
        ListenWhileOpen(RoleParticularModel.Instance, nameof(RoleParticularModel.viewPlayerUpdate),
            (int type, RoleParticularModel.ViewPlayerData _) =>
        {
            if (type == RoleParticularModel.DuelView) DuelFigures.ShowOther(m_OtherFigure);
        });
    }

    protected override void OnPreOpen()
    {
        if (!Match.isClient) RoleParticularModel.Instance.ViewDuelOpponent(Match.opponentPlayerId);
        var (match, hero) = (Match, PlayerDatas.Instance);
        m_Season.Text = Language.Get("Duel_Season_No", Math.Max(1, CrossServerOneVsOnePKSeason.Instance.SeasonID));
        (m_OwnName.Text, m_OtherName.Text) = (UIHelper.FormatPlayerText(match.myName), UIHelper.FormatPlayerText(match.opponentName));
        (m_OwnLevel.Text, m_OtherLevel.Text) = ($"{hero.baseData.LV}", $"{match.opponentLevel}");
        (m_OwnHealth.Text, m_OtherHealth.Text) = ($"{hero.extersion.MaxHP}", $"{match.opponentMaxHp}");
        m_OwnHead.SetSprite(GeneralDefine.GetJobHeadPortrait(match.myJob, 0));
        m_OtherHead.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(match.opponentJob, 0));
        DuelFigures.ShowOwn(m_OwnFigure);
        DuelFigures.ShowOther(m_OtherFigure);
        UpdateCountdown();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (Clocks.Game >= Match.autoEnsureTime) CloseImmediately(); else UpdateCountdown();
    }

    void UpdateCountdown() =>
        m_CountDown.Text = Language.Get("CrossMatchingSuccess2", Math.Max(0, (int)MathF.Round(Match.autoEnsureTime - Clocks.Game)));

    /// <summary>Enters the duel, unless it has already begun.</summary>
    void EnterDuel()
    {
        if (!Match.waitForLoginCrossServer) return;
        if (Match.isClient) ClientCrossServerOneVsOne.StartClientCrossServerOneVsOne(); else CrossServerLogin.Instance.CrossServerOneVsOneLogin();
        CloseImmediately();
    }
}

/// <summary>Announces the start of a round.</summary>
public class CrossServerOneVsOneStartFightWin : Window
{
    static readonly string[] roundSprites = ["CrossServer_30", "CrossServer_28", "CrossServer_29"];

    Picture roundImg;
    UIEffect effect;

    protected override void OnPreOpen()
    {
        effect.OnComplete += End;
        if (DungeonModel.Instance.mission.roundNum is >= 1 and <= 3 and var round) roundImg.SetSprite(roundSprites[round - 1]);
    }

    protected override void OnAfterOpen() => effect.Play();
    protected override void OnPreClose() => effect.OnComplete -= End;
    void End() => CloseImmediately();
}

/// <summary>Shows who won the last round, and a countdown to the next one.</summary>
public class CrossServerOneVsOneRoundWin : Window
{
    static readonly string[] roundSprites = ["CrossServer_25", "CrossServer_23", "CrossServer_24"];

    Picture roundImg;
    TreeObject victoryObj, failureObj;
    Label coolTimeText;

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;

    protected override void OnPreOpen()
    {
        var mission = DungeonModel.Instance.mission;
        bool won = mission.roundWinerIDList?.ElementAtOrDefault(mission.roundNum - 1) == (int)PlayerDatas.Instance.PlayerId;
        (victoryObj.Active, failureObj.Active) = (won, !won);
        if (mission.roundNum is >= 1 and <= 3 and var round) roundImg.SetSprite(roundSprites[round - 1]);
        UpdateCountdown();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (Model.roundEndTime <= Clocks.ExactReal) CloseImmediately(); else UpdateCountdown();
    }

    void UpdateCountdown() => coolTimeText.Text =
        Language.Get("CrossServer115", (int)Math.Max(0, Model.roundEndTime - Clocks.ExactReal) + 1);
}

/// <summary>Shows a countdown while a duellist is missing. It disappears when he arrives or the time is over.</summary>
public abstract class DuelWaitWin : Window
{
    TreeObject m_CoolDownContainer;
    Label m_CoolDown;
    DateTime endTime;
    int shownSeconds;
    bool over;

    protected static DungeonModel Model => DungeonModel.Instance;
    protected abstract DungeonCoolDownType CoolDownType { get; }
    protected abstract string TextKey { get; }
    /// <summary>True if this countdown ends when a countdown of the other type starts.</summary>
    protected virtual bool IsEndedBy(DungeonCoolDownType other) => false;
    protected virtual bool HasPlayerReturned => false;

    protected override void AddListeners()
    {
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonCoolDownEvent), (DungeonCoolDownType type) =>
        {
            if (type == CoolDownType) Read(); else over |= IsEndedBy(type);
        });
        ListenWhileOpen(Model, nameof(DungeonModel.updateMissionEvent), () => { over |= HasPlayerReturned; });
    }

    protected override void OnPreOpen()
    {
        Read();
        UpdateCountdown();
    }

    void Read() => (endTime, shownSeconds, over) = (Model.GetCoolDownEndTime(CoolDownType), -1, false);
    protected override void LateUpdate() => UpdateCountdown();

    void UpdateCountdown()
    {
        var left = endTime - TimeUtility.ServerNow;
        m_CoolDownContainer.Active = !over && left > TimeSpan.Zero;
        if (!m_CoolDownContainer.Active || (int)left.TotalSeconds == shownSeconds) return;
        shownSeconds = (int)left.TotalSeconds;
        m_CoolDown.Text = Language.Get(TextKey, shownSeconds);
    }
}

/// <summary>Countdown while the opponent has not entered the map yet.</summary>
public class CrossServerOneVsOneWaitPlayerCoolDownWin : DuelWaitWin
{
    protected override DungeonCoolDownType CoolDownType => DungeonCoolDownType.WaitPlayer;
    protected override string TextKey => "CrossServer120";
    protected override bool IsEndedBy(DungeonCoolDownType other) => true;
}

/// <summary>Countdown after the opponent has lost his connection; he can still return.</summary>
public class CrossServerOneVsOnePlayerLeaveCoolDownWin : DuelWaitWin
{
    protected override DungeonCoolDownType CoolDownType => DungeonCoolDownType.PlayerLeave;
    protected override string TextKey => "CrossServer118";
    protected override bool HasPlayerReturned =>
        Model.mission.PlayerEnterMap is not 0 and var playerId && playerId != (int)PlayerDatas.Instance.PlayerId;
}
