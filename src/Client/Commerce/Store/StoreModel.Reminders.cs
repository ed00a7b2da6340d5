using Vexal.UI;

// Remembers on the device which dots the player has seen. The keys contain the hero's id, the values the full date. A store day begins at 5:00.
public partial class StoreModel
{
    const int DayStartHour = 5;

    /// <summary>True if the must-buy items of today haven't been looked at yet.</summary>
    public bool IsMustBuyDay { get; private set; }
    /// <summary>Raised when the hero unlocks the stores.</summary>
    public event Action? StoreFuncOpenAct;

    /// <summary>The current store day as a number, e.g. 20261224.</summary>
    static int StoreDay => ToDateNumber(TimeUtility.ServerNow.AddHours(-DayStartHour));
    static int ToDateNumber(DateTime day) => (day.Year * 100 + day.Month) * 100 + day.Day;
    static int GetMonth(int day) => day / 100;

    string UNIONSTORESAVE_KEY => Hero.baseData.PlayerID + "UnionStore";
    string MUSTBUYSAVE_KEY => Hero.baseData.PlayerID + "MustBuy";
    public string StoreEffectRecord_Key => Hero.baseData.PlayerID + "StoreEffectRecord";
    string DailyKey(int shopId) => $"{Hero.baseData.PlayerID}Store_Daily{shopId}";

    void ListenToReminders()
    {
        Hero.fairyData.OnRefreshFairyInfo += RefreshFamilyLv;
        Hero.fairyData.OnRefreshFairyMine += RefreshServerHour;
        TimeMgr.Instance.OnHourEvent += RefreshServerHour;
        FuncOpen.Instance.OnFuncStateChangeEvent += FuncStateChange;
        AlchemyModel.Instance.alchemyStateRefresh += UpdateAlchemyStudyItemRedpoint;
        unsubscribeActions.Add(() => Hero.fairyData.OnRefreshFairyInfo -= RefreshFamilyLv);
        unsubscribeActions.Add(() => Hero.fairyData.OnRefreshFairyMine -= RefreshServerHour);
        unsubscribeActions.Add(() => TimeMgr.Instance.OnHourEvent -= RefreshServerHour);
        unsubscribeActions.Add(() => FuncOpen.Instance.OnFuncStateChangeEvent -= FuncStateChange);
        unsubscribeActions.Add(() => AlchemyModel.Instance.alchemyStateRefresh -= UpdateAlchemyStudyItemRedpoint);
    }

    void FuncStateChange(int funcId)
    {
        if (funcId == AlchemyFunction)
        {
            ControllerRedPoint(false);
            UpdateAlchemyStudyItemRedpoint();
        }
        if (funcId != StoreFunction) return;
        Signals.RaiseEach(StoreFuncOpenAct);
        UpdateAllRedpoints();
    }

    void RefreshFamilyLv()
    {
        if (GetSaveFairyLV() < Hero.fairyData.fairy?.FamilyLV) ControllerRedPoint(false);
        UpdateAlchemyStudyItemRedpoint((int)StoreFunc.ToolStore);
        UpdateDailyRedpoinit();
    }

    void RefreshServerHour()
    {
        ControllerRedPoint(false);
        if (LocalSave.HasKey(MUSTBUYSAVE_KEY))
        {
            SetIsMustBuyDay();
            UpdateMustBuyRedpoint();
        }
        if (!Hero.fairyData.HasFairy) LocalSave.DeleteKey(UNIONSTORESAVE_KEY);
        UpdateAlchemyStudyItemRedpoint((int)StoreFunc.ToolStore);
        UpdateDailyRedpoinit();
    }

    /// <summary>Shows the dot of the guild store when a higher guild level or a new month brings new items.</summary>
    /// <param name="isLook">The player is looking at the store now, which clears the dot.</param>
    public void ControllerRedPoint(bool isLook)
    {
        fairyStoreRemindRedpoint.state = RedPointState.None;
        if (!FairyModel.Instance.fairyStoreOpen || !FuncOpen.Instance.IsFuncOpen(AlchemyFunction)) return;
        int level = Hero.fairyData.fairy?.FamilyLV ?? 0;
        if (isLook || (!CheckIsBuyNewItem(level) && !CheckIsNewMonth())) LocalSave.SetIntArray(UNIONSTORESAVE_KEY, [level, StoreDay]);
        else fairyStoreRemindRedpoint.state = RedPointState.Simple;
    }

    public int GetSaveFairyLV() => LocalSave.GetIntArray(UNIONSTORESAVE_KEY) is [var level, ..] ? level : 0;

    public bool CheckIsBuyNewItem(int fairyLv) => GetSaveFairyLV() < fairyLv
        && Enumerable.Range((int)StoreFunc.ToolStore, 3).Any(type => TryGetStoreDatasByLimit(type, fairyLv) is not null);

    public bool CheckIsNewMonth() => LocalSave.GetIntArray(UNIONSTORESAVE_KEY) is [_, var day] && GetMonth(day) != GetMonth(StoreDay);

    /// <summary>Sets the flag once on each store day.</summary>
    public void SetIsMustBuyDay()
    {
        if (IsMustBuyDay || LocalSave.GetInt(MUSTBUYSAVE_KEY) == StoreDay) return;
        IsMustBuyDay = true;
        LocalSave.SetInt(MUSTBUYSAVE_KEY, StoreDay);
    }

    /// <summary>True if the player hasn't looked at the item today.</summary>
    public bool IsRequireDailyRedRemind(int shopId) => StoreConfig.Get(shopId) is not null && LocalSave.GetInt(DailyKey(shopId)) != StoreDay;

    public void SetDailyRedRedmind(int shopId)
    {
        if (StoreConfig.Get(shopId) is null) return;
        LocalSave.SetInt(DailyKey(shopId), StoreDay);
        UpdateDailyRedpoinit();
    }

    /// <summary>True on the first call of each calendar day (server time).</summary>
    public bool IsNewDay(string recordKey)
    {
        int today = ToDateNumber(TimeUtility.ServerNow);
        if (!IsStoreOpen || LocalSave.GetInt(recordKey) == today) return false;
        LocalSave.SetInt(recordKey, today);
        return true;
    }
}
