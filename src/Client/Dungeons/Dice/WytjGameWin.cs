namespace Vexal.UI;

/// <summary>The dice game. The character who throws the dice is played as an animation, which the player can skip.</summary>
public class WytjGameWin : Window
{
    const string Star_Key = "Star", Star1_Key = "Star_1", Star3_Key = "Star_3", Rock_Key = "Rock_1", Stand_1_Key = "Stand_1";
    const int ThrowSound = 57, SixesSoundBase = 732, DiceCount = 6;
    const float RollSeconds = 1.2f;

    PressButton closeBtn, startBtn, ruleBtn, getRewardBtn, freeBtn, jumpAniBtn;
    Label playNumText, freeNumText, npcDesText;
    TreeObject bottomPart, resultObj, jumAniImg, m_FirstThrow;
    TaiChiRewardCell[] m_Rewards;
    ClipQueuePlayer pictureSG;
    FrameEffect[] framEffectlist;
    ImageEx[] resultImglist;

    /// <summary>
    /// isfreeTo: the throwing animation is running; results that arrive meanwhile are shown when it ends. isJumpAni: the player skips the
    /// animation.
    /// </summary>
    bool isfreeTo, isJumpAni = true;
    /// <summary>True until the server has sent the result of a throw. If that is late, the dice go on rolling, and nobody can throw again.</summary>
    bool isWaitingForDice;

    static TaiChiModel Model => TaiChiModel.Instance;
    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;
    static int ThrowsLeft => Model.sumFreeNum - Model.useFreeCnt;

    protected override void AddListeners()
    {
        closeBtn.AddListener(CloseWin);
        startBtn.AddListener(ClickStartBtn);
        getRewardBtn.AddListener(ClickGetRewardBtn);
        freeBtn.AddListener(ClickFreeBtn);
        ruleBtn.AddListener(static () => WindowCenter.Instance.Open<WytjRulesWin>());
        jumpAniBtn.AddListener(ClickJumpAniBtn);
        pictureSG.RoundEnded += OnCompleteAniSG;
        Sprite[] faces = [.. Enumerable.Range(1, DiceCount).Select(static die => UILoader.LoadSprite($"XT_TJ_{die}")!)];
        for (int i = 0; i < framEffectlist.Length; i++)
        {
            framEffectlist[i].SetSprites([.. faces.Skip(i), .. faces.Take(i)], RollSeconds);
            framEffectlist[i].aniIndex = i;
            framEffectlist[i].CompleteAct += RefreshDiceResultUI;
        }
        ListenWhileOpen(Model, nameof(TaiChiModel.RefreshTaiChiModel), OnDice);
        ListenWhileOpen(Model, nameof(TaiChiModel.GetResultEvent), static () => WindowCenter.Instance.Open<TaichiGetRewardWin>());
    }

    protected override void OnPreOpen()
    {
        (isfreeTo, isWaitingForDice, isJumpAni) = (false, false, true);
        ClickJumpAniBtn();
        pictureSG.Play(Stand_1_Key, true);
        RefreshUI();
    }

    void OnDice()
    {
        isWaitingForDice = false;
        RefreshUI();
    }

    void RefreshUI() { if (!isfreeTo && !isWaitingForDice) BottomUICtrl(); }

    void Throw(DiceRequest request)
    {
        isWaitingForDice = true;
        TaiChiModel.SendQuest(request);
    }

    void ClickJumpAniBtn()
    {
        isJumpAni = !isJumpAni;
        jumAniImg.Active = isJumpAni;
    }

    void ClickStartBtn()
    {
        isfreeTo = !isJumpAni;
        if (isfreeTo)
        {
            startBtn.Interactable = false;
            m_FirstThrow.Active = true;
            PlayThrowAnimation(Star1_Key);
        }
        Throw(DiceRequest.Throw);
    }

    /// <summary>Throws again. Dice that show a six stay.</summary>
    void ClickFreeBtn()
    {
        freeBtn.Interactable = false;
        if (ThrowsLeft < 1) return;
        isfreeTo = !isJumpAni;
        if (!isfreeTo)
        {
            Throw(DiceRequest.ThrowAgain);
            return;
        }
        getRewardBtn.Interactable = false;
        m_FirstThrow.Active = false;
        PlayThrowAnimation(Star3_Key);
    }

    void PlayThrowAnimation(string first)
    {
        pictureSG.ResetPose();
        pictureSG.Play(first);
        pictureSG.Queue(Rock_Key);
        pictureSG.Queue(Star_Key);
        pictureSG.Queue(Stand_1_Key, true);
    }

    void ClickGetRewardBtn()
    {
        isfreeTo = false;
        TaiChiModel.SendQuest(DiceRequest.Collect);
    }

    /// <summary>Closing the window also collects the reward for the dice on the table.</summary>
    void CloseWin()
    {
        if (Model.HasThrown) TaiChiModel.SendQuest(DiceRequest.Collect);
        CloseClick();
    }

    void OnCompleteAniSG(string animation)
    {
        switch (animation)
        {
            case Star1_Key: SoundPlayer.Instance.PlayUIAudio(ThrowSound); break;
            case Star3_Key:
                StartPlayDiceAni();
                Throw(DiceRequest.ThrowAgain);
                SoundPlayer.Instance.PlayUIAudio(ThrowSound);
                break;
            case Star_Key:
                isfreeTo = false;
                RefreshUI();
                break;
        }
    }

    void StartPlayDiceAni()
    {
        for (int i = 0; i < framEffectlist.Length; i++)
            framEffectlist[i].SetActive(!isJumpAni && i < Model.taiChiResultNum.Length && Model.taiChiResultNum[i] != '6');
    }

    void RefreshDiceResultUI(int index)
    {
        if (isWaitingForDice) return;
        framEffectlist[index].SetActive(false);
        ShowDie(index);
    }

    void ShowDie(int index) { if (index < Model.taiChiResultNum.Length) resultImglist[index].SetSprite("XT_TJ_" + Model.taiChiResultNum[index]); }

    void BottomUICtrl()
    {
        int done = DailyQuests.GetDailyQuestCompletedTimes(TaiChiModel.TaiChiDailyTaskID),
            total = DailyQuests.GetDailyQuestTotalTimes(TaiChiModel.TaiChiDailyTaskID);
        bool hasThrown = Model.HasThrown;
        playNumText.Text = $"{Math.Max(0, total - done)} / {total}";
        freeNumText.Text = Language.Get("Wytj_Again", ThrowsLeft);
        startBtn.Interactable = done < total;
        startBtn.SetActive(!hasThrown);
        bottomPart.Active = resultObj.Active = hasThrown;
        if (Model.GetDiceReward(Model.taiChiNum) is { } reward) foreach (var cell in m_Rewards) cell.Display(reward);
        npcDesText.Text = Language.Get($"Wytj{(hasThrown ? Math.Min(Model.taiChiNum, DiceCount) : 0)}");
        m_FirstThrow.Active = false;
        if (!hasThrown) return;
        for (int i = 0; i < resultImglist.Length; i++)
        {
            framEffectlist[i].SetActive(false);
            resultImglist[i].SetActive(i < Model.taiChiResultNum.Length);
            ShowDie(i);
        }
        if (Model.taiChiNum is > 0 and <= DiceCount) SoundPlayer.Instance.PlayUIAudio(SixesSoundBase + Model.taiChiNum);
        getRewardBtn.Interactable = true;
        freeBtn.Interactable = Model.taiChiNum < DiceCount && ThrowsLeft > 0;
    }
}

/// <summary>One part of the reward: item, gold or experience.</summary>
public class TaiChiRewardCell : Component
{
    ItemCell m_Item;
    Label nameText, numText;
    TaiChiRewardType rewardType;

    public void Display(DiceReward reward)
    {
        var (id, count) = reward.GetPart(rewardType);
        this.SetActive(id > 0);
        numText.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit((ulong)count);
        if (ItemConfig.Get(id) is not { } item) return;
        nameText.Text = item.ItemName;
        m_Item.Init(new ItemCellModel(id, true, 1));
        m_Item.button?.SetListener(() => ItemTipUtility.Show(id));
    }
}
