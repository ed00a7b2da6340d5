namespace Vexal.UI;

/// <summary>First kills of all bosses: who was first, and the rewards for this player, for all players and for the hero.</summary>
public class BossFirstBloodWin : Window
{
    const byte RedPacketAward = 0, PersonalAward = 1;

    ScrollerController m_BossCtrl;
    ModelView m_MonsterPortrait;
    Picture m_Picture;
    Label m_NPCNameLV, m_PlayerName, m_KillTime, m_RedMoney;
    BossFirstBloodItemInfo[] m_HorizontaFirstBlood, m_HorizontaKill;
    PressButton m_GetAward, m_Goto, m_RedPack;
    UIEffect m_EffectGet, m_Effect;
    TreeObject m_Seal;
    RedpointBehaviour redPonint;

    static BossFirstBloodModel Model => BossFirstBloodModel.Instance;

    protected override void AddListeners()
    {
        m_BossCtrl.OnRefreshCell += OnRefreshCell;
        m_GetAward.AddListener(static () => SendGetAward(Model.selectNPCID, PersonalAward));
        m_Goto.AddListener(static () => FirstKillNavigation.GotoKillBoss(Model.selectNPCID));
        m_RedPack.AddListener(static () => ClickRedPack(Model.selectNPCID));
        ListenWhileOpen(Model, nameof(BossFirstBloodModel.UpdatePersonnalKillEvent), OnKillInfoChanged);
        ListenWhileOpen(Model, nameof(BossFirstBloodModel.OnFirstKillInfo), OnKillInfoChanged);
    }

    protected override void OnPreOpen()
    {
        m_BossCtrl.Refresh();
        foreach (var (index, npc) in Model.npcIDConfig.Index())
            m_BossCtrl.AddCell(ScrollerDataType.Header, index, null, new CellInfo { infoInt1 = npc });
        m_BossCtrl.Restart();
    }

    protected override void OnAfterOpen()
    {
        var (index, npc) = Model.GetFirstNPCRedPoint();
        m_BossCtrl.JumpIndex(index);
        OnBossIconClick(npc, index);
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        int npc = cell.info!.Value.infoInt1, index = cell.index;
        ((BossFirstBloodCell)cell).ShowIcon(npc, index == Model.selectIndex, () => OnBossIconClick(npc, index));
    }

    void OnBossIconClick(int npcID, int index)
    {
        if (NPCConfig.Get(npcID) is not { } row) return;
        (Model.selectIndex, Model.selectNPCID) = (index, npcID);
        m_BossCtrl.m_Scorller.RefreshVisible();
        m_Picture.Sprite = Sprites.Find(BossIntroduceBehaviour.GetBackground(npcID));
        UI3DModelExhibition.Instance.ShowNPC(npcID, row.UIModeLOffset, row.UIModelRotation, m_MonsterPortrait);
        m_NPCNameLV.Text = $"{row.charName} LV.{row.NPCLV}";
        redPonint.redpointId = Model.GetNPCRedPackPointID(npcID);
        ShowKillInfo(npcID);
    }

    void OnKillInfoChanged(int npcID)
    {
        m_BossCtrl.m_Scorller.RefreshVisible();
        if (npcID == Model.selectNPCID) ShowKillInfo(npcID);
    }

    void ShowKillInfo(int npcID)
    {
        bool isKilled = Model.IsAlreadyFirstKill(npcID);
        int personalState = Model.GetPersonalKillAwardState(npcID);
        m_GetAward.SetActive(personalState == 1);
        m_Goto.SetActive(personalState != 1);
        Play(m_EffectGet, personalState == 1);
        var first = Model.GetFirstKill(npcID);
        m_PlayerName.Text = isKilled ? Language.Get("FirstKill1") + Texts.Escape(first.name) : Language.Get("FirstKill3");
        m_KillTime.Text = isKilled ? Language.Get("FirstKill2") + first.time : "";
        var row = BOSSFirstKillConfig.Get(npcID);
        ShowItems(m_HorizontaFirstBlood, row?.ServerFirstReward ?? [], isKilled);
        ShowItems(m_HorizontaKill, row?.PersonalReward ?? [], personalState == 2);
        ShowRedPack(Model.GetBossKillAwardState(npcID), row?.PerPlayerMoneyAward ?? 0);
    }

    static void ShowItems(BossFirstBloodItemInfo[] cells, List<Item> items, bool isGiven)
    {
        for (int i = 0; i < cells.Length; i++) cells[i].Show(i < items.Count ? items[i] : default, isGiven);
    }

    void ShowRedPack(int state, int money)
    {
        ((Picture)m_RedPack.Target!).Sprite = Sprites.Find(state == 2 ? "red-letter-open" : "red-letter");
        m_RedMoney.SetActive(state == 2);
        m_Seal.Active = state != 2;
        m_RedMoney.Text = $"{money}";
        Play(m_Effect, state == 1);
    }

    static void Play(UIEffect effect, bool on) { if (on) effect.Play(); else effect.Stop(); }

    static void ClickRedPack(int npcID)
    {
        int state = Model.GetBossKillAwardState(npcID);
        if (state == 1) SendGetAward(npcID, RedPacketAward);
        else SysNotifyMgr.Instance.ShowTip(state == 2 ? "GetBossFirstKillAwardYet" : "NoBossFirstKill",
            UIHelper.GetNameInSentence(NPCConfig.Get(npcID)?.charName));
    }

    static void SendGetAward(int npcID, byte awardType) =>
        GameNetSystem.Instance.SendInfo(new CA901_tagCGGetBossFirstKillAward { NPCID = (uint)npcID, AwardType = awardType });
}

/// <summary>One boss of the list. Bosses that the hero has killed are marked.</summary>
public class BossFirstBloodCell : CellView
{
    TreeObject m_Select, m_KillImg, m_NPCMask;
    Picture m_NPCIcon;
    Label m_Name;
    PressButton m_FuncBtn;
    RedpointBehaviour redPonint;

    public void ShowIcon(int npcId, bool isSelect, Action onSelect)
    {
        var model = BossFirstBloodModel.Instance;
        m_Select.Active = isSelect;
        var row = NPCConfig.Get(npcId);
        m_NPCIcon.SetSprite(row?.HeadPortrait ?? "");
        m_Name.Text = row?.charName ?? "";
        redPonint.redpointId = model.GetNPCPointID(npcId);
        m_KillImg.Active = m_NPCMask.Active = model.GetPersonalKillAwardState(npcId) != 0;
        m_FuncBtn.SetListener(onSelect);
    }
}

/// <summary>A reward item, and whether it has been given already.</summary>
public class BossFirstBloodItemInfo : Component
{
    TreeObject m_AlreadyGet;
    ItemCell m_Itemcell;

    public void Show(Item item, bool isGiven)
    {
        Owner.Active = item.id > 0;
        if (item.id == 0) return;
        new[] { m_Itemcell }.ShowItems([item]);
        m_AlreadyGet.Active = isGiven;
    }
}
