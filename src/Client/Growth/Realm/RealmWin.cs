namespace Vexal.UI;

/// <summary>The hero's realm, the next realm with its conditions and boss, and the experience pool.</summary>
public class RealmWin : Window
{
    const int BossMap = MapIds.RealmFight, BossMapLine = 1, MaxStageSigns = 6, MaxShownItems = 4;
    const float InactiveAlpha = 0.3f;

    Picture m_PresentIcon, m_NextIcon;
    Label m_PresentName, m_NextName, m_NextPlace, m_Count;
    RealmPropertyCell m_PresentProperty, m_NextProperty;
    UIRect m_ContainerNext, m_ContainerOpens, m_ContainerHighest;
    ItemCell?[] m_Opens = [];
    Picture?[] m_Stages = [];
    RealmTermBehaviour m_LevelTerm, m_BossTerm, m_EquipTerm;
    ModelView m_Boss, m_Hero;
    RealmLevelUpBehaviour m_LevelUp;
    RealmPoolBehaviour m_Pool;

    static RealmModel Model => RealmModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    /// <summary>Realm that the window shows. It changes after the rise to the next realm was received.</summary>
    int shownRealm;

    protected override void AddListeners()
    {
        m_BossTerm.IfAlive()?.m_Go.AddListener(Fight);
        m_EquipTerm.IfAlive()?.m_Go.AddListener(static () => WindowCenter.Instance.Open<RealmRecommandEquipWin>());
        if (m_LevelUp.IfAlive() is { } button) button.startBossFight = Fight;
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        PackModel.Instance.refreshItemCountEvent += OnItemCountRefresh;
        // The window for the new realm shows the gain in fight power, so the usual display is turned off.
        PlayerMainDate.Instance.customDisplayPower = static () => true;
        shownRealm = Hero.realmLevel;
        Model.DismissPoolReminder();
    }

    protected override void OnActived()
    {
        base.OnActived();
        Display();
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PackModel.Instance.refreshItemCountEvent -= OnItemCountRefresh;
        PlayerMainDate.Instance.customDisplayPower = null;
        UI3DModelExhibition.InstanceClone1.StopShow();
        UI3DModelExhibition.Instance.StopShow();
    }

    void OnItemCountRefresh(PackType type, int index, int itemId) { if (type == PackType.Equip) DisplayConditions(); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) DisplayConditions();
        if (type != PlayerDataType.RealmLevel) return;
        int before = shownRealm;
        shownRealm = Hero.realmLevel;
        Display();
        if (shownRealm > before) RealmRisenWin.Show(before, shownRealm);
    }

    void Display()
    {
        var (present, next) = (RealmConfig.Get(shownRealm), RealmConfig.Get(shownRealm + 1));
        m_PresentIcon.SetSprite(present?.Img ?? "NoRealm");
        m_PresentName.Write(UIHelper.GetRealmColorByLv(shownRealm, UIHelper.GetRealmTab(shownRealm), true));
        m_PresentProperty.IfAlive()?.Display(shownRealm, false);
        m_ContainerNext.SetActive(next is not null);
        m_ContainerHighest.SetActive(next is null);
        m_NextIcon.SetSprite((next ?? present)?.Img ?? "NoRealm");
        m_NextName.Write((next ?? present)?.Name);
        m_NextPlace.Write(Language.Get("Realm_Place", next?.Lv ?? shownRealm, Model.realmMaxLevel));
        if (next is not null) m_NextProperty.IfAlive()?.Display(next.Lv, true);
        m_Count.Write($"{shownRealm} / {Model.realmMaxLevel}");
        for (int i = 0; i < m_Stages.Length; i++)
            if (m_Stages[i].IfAlive() is { } sign)
                sign.Colour = Tint.White.WithAlpha(present is not null && shownRealm > 0 && i < Math.Min(MaxStageSigns, present.Quality) ? 1
                    : InactiveAlpha);
        DisplayUnlockedEquip(next);
        DisplayConditions();
        DisplayModels(present);
    }

    /// <summary>Shows some of the equipment that the next realm makes useful, which is what the realm after it will require.</summary>
    void DisplayUnlockedEquip(RealmConfig? next)
    {
        int[] items = [];
        if (next is not null) Model.TryGetRecommandEquips(next.Lv + 1 <= Model.realmMaxLevel ? next.Lv : 0, Hero.Job, out items);
        m_ContainerOpens.SetActive(items.Length > 0);
        for (int i = 0; i < m_Opens.Length; i++)
        {
            bool isUsed = i < Math.Min(MaxShownItems, items.Length);
            m_Opens[i].SetActive(isUsed);
            if (!isUsed) continue;
            int id = items[i];
            m_Opens[i].IfAlive()?.Init(new ItemCellModel(id, isPreview: true, count: 1));
            m_Opens[i].IfAlive()?.button.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    void DisplayConditions()
    {
        if (RealmConfig.Get(shownRealm) is not { } realm) return;
        bool hasNext = RealmConfig.Has(shownRealm + 1);
        m_LevelTerm.IfAlive()?.Display(hasNext && realm.NeedLV > 0, Hero.LV >= realm.NeedLV,
            Language.Get("Realm_AsksLevel", realm.NeedLV), Language.Get("Realm_YourLevel", Hero.LV), hasButton: false);
        bool isBossDefeated = Model.isBossPass;
        m_BossTerm.IfAlive()?.Display(hasNext && realm.BossID != 0, isBossDefeated, NPCConfig.Get(realm.BossID)?.charName ?? "",
            Language.Get(isBossDefeated ? "Realm_Beaten" : "Realm_Waits"));
        bool hasEquipCondition = Model.TryGetRealmEquipCondition(shownRealm, out var condition),
            isDressed = Model.SatisfyEquipCondition(shownRealm, out var places);
        int slotCount = RealmLevelUpEquipCondition.SlotCount;
        m_EquipTerm.IfAlive()?.Display(hasNext && hasEquipCondition, isDressed, GetEquipText(condition),
            Language.Get(condition.starLevel > 0 ? "Realm_GearHasStars" : "Realm_GearHas", slotCount - places.Count, slotCount, condition.starLevel));
        m_LevelUp.IfAlive()?.Display();
    }

    /// <summary>"8 blue pieces of gear set 9".</summary>
    internal static string GetEquipText(RealmLevelUpEquipCondition condition) =>
        Language.Get(condition.isSuit ? "Realm_GearSuit" : $"Realm_Gear_{condition.itemColor}",
            EquipModel.Instance.GetEquipSet(condition.level)?.realm ?? 0, RealmLevelUpEquipCondition.SlotCount);

    void DisplayModels(RealmConfig? present)
    {
        if (m_Hero.IfAlive() is { } hero) UI3DModelExhibition.Instance.ShowPlayer(hero, Hero.Job, isDialogue: false);
        bool isBossAlive = present is { BossID: not 0 } && !Model.isBossPass;
        m_Boss.SetActive(isBossAlive);
        if (isBossAlive && m_Boss.IfAlive() is { } boss) UI3DModelExhibition.InstanceClone1.ShowNPC(present!.BossID, default, boss);
    }

    /// <summary>Starts the boss fight, with the team if the player is in one.</summary>
    void Fight()
    {
        var dungeons = DungeonModel.Instance;
        if (TeamModel.Instance.myTeam.inTeam) dungeons.GroupChallenge(new Dungeon(BossMap, BossMapLine));
        else dungeons.SingleChallenge(BossMap, BossMapLine);
    }
}

/// <summary>One condition for the next realm, with its state and a button that helps to meet it.</summary>
public class RealmTermBehaviour : Component
{
    Picture m_Sign;
    Label m_Title, m_Below;
    [Kept] internal PressButton? m_Go;

    /// <param name="hasButton">Whether a button is shown while the condition isn't met.</param>
    public void Display(bool isRequired, bool isMet, string title, string below, bool hasButton = true)
    {
        Owner.Active = isRequired;
        if (!isRequired) return;
        var colour = UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red, true);
        m_Sign.SetSprite(isMet ? "Realm_Met" : "Realm_Lacks");
        m_Title.Write(title);
        m_Below.Write(below, colour);
        m_Go.SetActive(!isMet && hasButton);
    }
}

/// <summary>Starts the boss fight if the boss must still be defeated, otherwise requests the next realm.</summary>
public class RealmLevelUpBehaviour : Component
{
    Label m_Text;
    PressButton? button;
    internal Action? startBossFight;

    static RealmModel Model => RealmModel.Instance;

    protected override void OnCreated()
    {
        button = Owner.Get<PressButton>();
        button.AddListener(OnPress);
    }

    public void Display()
    {
        bool canRise = Model.TryLevelUp(out int error);
        // While a condition isn't met, a press says which one.
        if (button.IfAlive() is { } live) live.LooksDisabled = !canRise && error != RealmModel.BossNotDefeated;
        Owner.Active = error != RealmModel.Highest;
        m_Text.Write(Language.Get(error == RealmModel.BossNotDefeated ? "Realm_Fight" : "Realm_Rise"));
    }

    void OnPress()
    {
        Model.TryLevelUp(out int error);
        if (error == RealmModel.BossNotDefeated && startBossFight is not null) startBossFight(); else OnLevelUp();
    }

    public void OnLevelUp() { if (Model.TryLevelUp(out int error)) Model.SendLevelUpRealm(); else DisplayErrorTip(error); }

    static void DisplayErrorTip(int error)
    {
        if (error == RealmModel.EquipInsufficient) WindowCenter.Instance.Open<RealmRecommandEquipWin>();
        else SysNotifyMgr.Instance.ShowTip($"Realm_Refused{error}", RealmConfig.Get(PlayerDatas.Instance.baseData.realmLevel)?.NeedLV);
    }
}

/// <summary>Shows the content of the experience pool and the time until it is full.</summary>
public class RealmPoolBehaviour : Component
{
    Label m_Amount, m_Time;
    SlideBar m_Share;
    PressButton m_Take;
    double lastRefresh;

    static RealmModel Model => RealmModel.Instance;

    protected override void OnCreated() => m_Take.AddListener(static () => WindowCenter.Instance.Open<RealmTakeExpWin>());

    protected override void OnEnabled()
    {
        Model.realmExpRefresh += Display;
        Display();
    }

    protected override void OnDisabled() => Model.realmExpRefresh -= Display;
    protected override void OnLateStep() { if (Clocks.ExactReal - lastRefresh >= 1) Display(); }

    void Display()
    {
        lastRefresh = Clocks.ExactReal;
        long now = Model.PoolAmount, capacity = Model.PoolCapacity;
        m_Amount.Write(UIHelper.ReplaceLargeNum(now));
        m_Time.Write(now >= capacity ? Language.Get("Realm_PoolFull")
            : Language.Get("Realm_PoolFills", TimeUtility.SecondsToHMS((int)Model.SecondsToFull)));
        if (m_Share.IfAlive() is { } bar) bar.Value = capacity == 0 ? 0 : (float)now / capacity;
        if (m_Take.IfAlive() is { } button) button.Interactable = now > 0;
    }
}
