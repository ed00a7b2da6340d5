namespace Vexal.UI;

/// <summary>The list of players who ask for help.</summary>
public class DungeonAssistWin : Window
{
    ScrollerController resultCtrl;
    PressButton registerBtn, m_AddFriend, m_Store;
    TreeObject noResultObj;
    Label m_ActiveCount, m_SocialActiveCount;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    protected override void AddListeners()
    {
        registerBtn.AddListener(static () => { if (!Model.IsCheckInOk) Model.SendAssistCheckIn(); });
        m_AddFriend.AddListener(static () => MainScreenButton.OpenWindow("AddFriendWin"));
        // Closes the list when the player chooses an action (such as a visit) in another player's details.
        ListenWhileOpen(typeof(PlayerDetails), nameof(PlayerDetails.updateDetailTypeEvent), (PlayerDetails.DetailType _) => CloseWindows());
        m_Store.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.XianYuanCoinsStore));
        // A new level or realm opens dungeons and bosses.
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (PlayerDataType type) =>
        {
            if (type is PlayerDataType.LV or PlayerDataType.RealmLevel) resultCtrl.m_Scorller.RefreshVisible();
        });
        resultCtrl.OnRefreshCell += static (type, cell) => ((DungeonAssistResultCell)cell).Display();
    }

    protected override void OnPreOpen()
    {
        Model.UpdateCheckInResultEvent += OnCheckedIn;
        Model.UpdateAssistInfo += ShowCalls;
        Model.UpdateTodayAssistMoney += ShowMoney;
        ShowCalls();
        ShowCheckIn();
        ShowMoney();
    }

    protected override void OnAfterOpen() => At.MoveLast();

    protected override void OnPreClose()
    {
        Model.UpdateCheckInResultEvent -= OnCheckedIn;
        Model.UpdateAssistInfo -= ShowCalls;
        Model.UpdateTodayAssistMoney -= ShowMoney;
        Model.SetHelpInfoRead();
    }

    void CloseWindows()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<DailyQuestWin>();
        Close();
    }

    void ShowCalls()
    {
        resultCtrl.Refresh();
        foreach (var guid in Model.assistInfoDict.Keys) resultCtrl.AddCell(ScrollerDataType.Normal, 0, new CellInfo(0, 0, guid));
        resultCtrl.Restart();
        noResultObj.Active = Model.assistInfoDict.Count == 0;
    }

    void ShowCheckIn()
    {
        registerBtn.SetActive(!Model.IsCheckInOk);
        m_AddFriend.SetActive(Model.IsCheckInOk);
    }

    void OnCheckedIn()
    {
        ShowCheckIn();
        if (Model.IsCheckInOk) WindowCenter.Instance.Open<AssistCheckInSuccessWin>();
    }

    void ShowMoney()
    {
        m_ActiveCount.Text = $"{Model.m_TodayAssistMoney}/{FuncConfigConfig.Get("AssistAward")?.Numerical4}";
        m_SocialActiveCount.Text = Model.m_SocialMoney.ToString();
    }
}

/// <summary>A call for help. It shows a button if the hero can accept it, otherwise what he lacks.</summary>
public class DungeonAssistResultCell : CellView
{
    ImageEx playerIcon;
    Label playerName, playerLV, assistTitle, assistInfoText, LockText;
    PressButton assistBtn;
    TreeObject LockObj;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    public void Display()
    {
        if (!Model.assistInfoDict.TryGetValue(info?.infoStr1 ?? "", out var call)) return;
        playerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(call.job, 0));
        playerName.Text = UIHelper.FormatPlayerText(call.playerName);
        playerLV.Text = Language.Get("Z1024", call.lv);
        assistTitle.Text = MapConfig.Get((int)call.mapID)?.Name ?? "";
        assistInfoText.Text = DescribeCall(call);
        var missingRequirement = GetMissingRequirement(call);
        assistBtn.SetActive(!DungeonAssistModel.IsOwn(call) && missingRequirement is null);
        LockObj.Active = !DungeonAssistModel.IsOwn(call) && missingRequirement is not null;
        LockText.Text = missingRequirement ?? "";
        assistBtn.SetListener(() => OpenConfirmation(call));
    }

    static string DescribeCall(DungeonAssistModel.AssistInfo call)
    {
        if (NPCConfig.Get((int)call.npcID) is not { } boss)
            return Language.Get("Z2013", UIHelper.GetNameInSentence(MapConfig.Get((int)call.mapID)?.Name));
        return Language.Get("Z2001") + UIHelper.GetRealmNameEx(boss.Realm, Language.Get("Z2002"), true)
            + UIHelper.AppendColor(TextColType.Blue, $"{boss.charName} {Language.Get("Z1024", boss.NPCLV)}");
    }

    /// <summary>The realm or level that the hero still needs for this call; null if he can accept it.</summary>
    static string? GetMissingRequirement(DungeonAssistModel.AssistInfo call)
    {
        if (call.npcID != 0)
            return FindPreciousModel.Instance.IsBossUnlock((int)call.npcID) ? null
                : Language.Get("LockOff", UIHelper.GetNumberedRealm(FindPreciousModel.Instance.GetBossUnLockRealm((int)call.npcID)));
        var row = DungeonConfig.Get(DungeonModel.Instance.GetDungeonId((int)call.mapID, (int)call.lineID));
        return PlayerDatas.Instance.baseData.LV < row?.LVLimitMin ? Language.Get("WorldMap_LV", row.LVLimitMin) : null;
    }

    static void OpenConfirmation(DungeonAssistModel.AssistInfo call)
    {
        if (CrossServerUtility.IsCrossServerBoss()) SysNotifyMgr.Instance.ShowTip("CrossMap10");
        else if (MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID) && !Model.isSameAssitTag(call.guid))
            SysNotifyMgr.Instance.ShowTip("AssistFBLimit");
        else
        {
            Model.assistGUIDTemp = call.guid;
            Model.assistActiveCnt = GetAssistReward(call);
            WindowCenter.Instance.Open<AssistConfirmwin>();
        }
    }

    static int GetAssistReward(DungeonAssistModel.AssistInfo call)
    {
        int page = FindPreciousModel.Instance.GetBossFuncIDByBossID((int)call.npcID);
        return (GeneralDefine.FBAssistAward.GetValueOrDefault((int)call.mapID)
            ?? GeneralDefine.BossAssistAward.GetValueOrDefault(page))?.ElementAtOrDefault(1) ?? 0;
    }
}

/// <summary>Asks the player to confirm that the hero should help with this call.</summary>
public class AssistConfirmwin : Window
{
    const int FamilyActiveID = 3903;

    PressButton m_OKButton, m_button;
    RichText m_Text;
    ImageEx m_Image, m_ItemBG;
    Label Count;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    protected override void AddListeners()
    {
        m_OKButton.AddListener(AcceptCall);
        m_button.AddListener(static () => ItemTipUtility.Show(FamilyActiveID));
    }

    protected override void OnPreOpen()
    {
        var item = ItemConfig.Get(FamilyActiveID);
        m_button.SetActive(item is not null && Model.assistActiveCnt > 0);
        m_Image.SetSprite(item?.IconKey ?? "");
        UIHelper.SetItemBackGround(m_ItemBG, item?.ItemColor ?? 0);
        Count.Text = Model.assistActiveCnt.ToString();
        if (!Model.assistInfoDict.TryGetValue(Model.assistGUIDTemp, out var call)) return;
        var name = UIHelper.FormatPlayerText(call.playerName);
        m_Text.Text = UIHelper.ReplaceNewLine(call.npcID != 0
            ? Language.Get("AssistCheckInfo", name, UIHelper.GetNameInSentence(NPCConfig.Get((int)call.npcID)?.charName))
            : Language.Get("AssistCheckInfo1", name, UIHelper.GetNameInSentence(MapConfig.Get((int)call.mapID)?.Name)));
    }

    void AcceptCall()
    {
        if (!Model.assistInfoDict.TryGetValue(Model.assistGUIDTemp, out var call))
        {
            CloseClick();
            SysNotifyMgr.Instance.ShowTip("AssistIsGone");
            return;
        }
        if (call.npcID != 0)
        {
            Model.SendStartAssistBoss(call.guid);
            Model.isClickAssist = true;
        }
        else TeamModel.Instance.RequestApplyForJoin((int)call.playerID);
        CloseClick();
        WindowCenter.Instance.Close<DungeonAssistWin>();
    }
}

/// <summary>Shows above the game world which player the hero is helping, with buttons to go there and to stop helping.</summary>
public class AssistBehaviour : Component, IMainInterfacePart
{
    TreeObject m_Container;
    ImageEx playerIcon;
    Label playerName;
    PressButton m_Goto, m_Close;

    static DungeonAssistModel Model => DungeonAssistModel.Instance;

    protected override void OnCreated()
    {
        m_Goto.AddListener(Goto);
        m_Close.AddListener(() =>
        {
            Model.SendStopAssistBoss();
            m_Container.Active = false;
        });
    }

    public void Init()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChange;
        Model.UpdateAssisting += Display;
        Display();
    }

    public void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChange;
        Model.UpdateAssisting -= Display;
    }

    void OnHeroChange(PlayerDataType type)
    {
        if (type == PlayerDataType.ExAttr1 && PlayerDatas.Instance.baseData.ExAttr1 == 0) m_Container.Active = false;
    }

    void Display()
    {
        bool isHelping = PlayerDatas.Instance.baseData.ExAttr1 != 0;
        if (!Model.assistInfoDict.TryGetValue(Model.assistGUID, out var call))
            (isHelping, Model.assistGUID) = (false, isHelping ? "" : Model.assistGUID);
        m_Container.Active = isHelping;
        if (!isHelping) return;
        playerIcon.SetSprite(GeneralDefine.GetJobHeadPortrait(call.job, 0));
        playerName.Text = UIHelper.FormatPlayerText(call.playerName);
    }

    void Goto()
    {
        if (!Model.assistInfoDict.TryGetValue(Model.assistGUID, out var call)) m_Container.Active = false;
        else if (!MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) Model.GotoKillBoss(call);
    }
}
