using Vexal.UI;

// What the hero has seen already, kept with the whole date and his number. A day of the stores begins at five.
public partial class StoreModel
{
    const int DayHour = 5;

    /// <summary>New goods of this morning wait for him.</summary>
    public bool IsMustBuyDay { get; private set; }
    /// <summary>The stores have opened for him.</summary>
    public event Action? StoreFuncOpenAct;

    /// <summary>20261224.</summary>
    static int StoreDay => Written(TimeUtility.ServerNow.AddHours(-DayHour));
    static int Written(DateTime day) => (day.Year * 100 + day.Month) * 100 + day.Day;
    static int MonthOf(int day) => day / 100;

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
        atNextLogin.Add(() => Hero.fairyData.OnRefreshFairyInfo -= RefreshFamilyLv);
        atNextLogin.Add(() => Hero.fairyData.OnRefreshFairyMine -= RefreshServerHour);
        atNextLogin.Add(() => TimeMgr.Instance.OnHourEvent -= RefreshServerHour);
        atNextLogin.Add(() => FuncOpen.Instance.OnFuncStateChangeEvent -= FuncStateChange);
        atNextLogin.Add(() => AlchemyModel.Instance.alchemyStateRefresh -= UpdateAlchemyStudyItemRedpoint);
    }

    void FuncStateChange(int funcId)
    {
        if (funcId == GuildStoreFunction)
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

    /// <summary>The guild's store has something new: for the guild's level, or for the month.</summary>
    /// <param name="isLook">He looks at it right now.</param>
    public void ControllerRedPoint(bool isLook)
    {
        fairyStoreRemindRedpoint.state = RedPointState.None;
        if (!FairyModel.Instance.fairyStoreOpen || !FuncOpen.Instance.IsFuncOpen(GuildStoreFunction)) return;
        int level = Hero.fairyData.fairy?.FamilyLV ?? 0;
        if (isLook || (!CheckIsBuyNewItem(level) && !CheckIsNewMonth())) LocalSave.SetIntArray(UNIONSTORESAVE_KEY, [level, StoreDay]);
        else fairyStoreRemindRedpoint.state = RedPointState.Simple;
    }

    public int GetSaveFairyLV() => LocalSave.GetIntArray(UNIONSTORESAVE_KEY) is [var level, ..] ? level : 0;

    public bool CheckIsBuyNewItem(int fairyLv) => GetSaveFairyLV() < fairyLv
        && Enumerable.Range((int)StoreFunc.ToolStore, 3).Any(type => TryGetStoreDatasByLimit(type, fairyLv) is not null);

    public bool CheckIsNewMonth() => LocalSave.GetIntArray(UNIONSTORESAVE_KEY) is [_, var day] && MonthOf(day) != MonthOf(StoreDay);

    /// <summary>Once a day, and for somebody who was never there.</summary>
    public void SetIsMustBuyDay()
    {
        if (IsMustBuyDay || LocalSave.GetInt(MUSTBUYSAVE_KEY) == StoreDay) return;
        IsMustBuyDay = true;
        LocalSave.SetInt(MUSTBUYSAVE_KEY, StoreDay);
    }

    /// <summary>He has not looked at it today.</summary>
    public bool IsRequireDailyRedRemind(int shopId) => StoreConfig.Get(shopId) is not null && LocalSave.GetInt(DailyKey(shopId)) != StoreDay;

    public void SetDailyRedRedmind(int shopId)
    {
        if (StoreConfig.Get(shopId) is null) return;
        LocalSave.SetInt(DailyKey(shopId), StoreDay);
        UpdateDailyRedpoinit();
    }

    /// <summary>True once on each day of the server.</summary>
    public bool IsNewDay(string recordKey)
    {
        int today = Written(TimeUtility.ServerNow);
        if (!IsStoreOpen || LocalSave.GetInt(recordKey) == today) return false;
        LocalSave.SetInt(recordKey, today);
        return true;
    }
}
