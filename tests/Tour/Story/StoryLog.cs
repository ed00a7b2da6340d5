using Vexal.UI;

/// <summary>Prints how the hero gets on: levels, maps, quests and how long they took, deaths, and places where he stands still.</summary>
sealed class StoryLog(Controls controls, Diary diary)
{
    const double StandstillSeconds = 60, LongQuestSeconds = 600, StatusSeconds = 120;
    /// <summary>If the player does something for a longer time, for example with the bag, the rest doesn't count as a standstill.</summary>
    const double MaxCountedSeconds = 5;

    readonly List<string> longQuests = [];
    /// <summary>Windows that are always open, such as the main interface.</summary>
    readonly string[] usualWindows = [.. OpenWindows];
    readonly ushort firstLevel = PlayerDatas.Instance.baseData.LV;
    readonly double started = controls.Played;
    readonly ulong firstExp = PlayerDatas.Instance.baseData.TotalExp;
    int quest, lowestHealth = 100, deaths, standstills;
    string questName = "";
    double questSince, standingSeconds, lastUpdate, nextStatus;
    bool wasDead, isStandstillReported;
    Vector3 position;

    static PlayerDatas Data => PlayerDatas.Instance;
    static TaskModel Quests => TaskModel.Instance;
    static IEnumerable<string> OpenWindows => WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen);

    /// <summary>Id, step, title and state of the quest of the main story.</summary>
    public static string Quest => Quests.TryGetTaskData(Quests.currentMission, out var task)
        ? $"{task.ID}/{task.descIndex} {TASKINFOConfig.Get(task.Name)?.show_writing} ({Quests.GetTaskStatus(task.ID)})" : "none";

    /// <summary>Facts for finding out why the hero doesn't get on: who leads him, where he is, and which windows are open.</summary>
    public string Status => $"{Data.hero?.State} at {Data.hero?.Pos:0}, led by {HeroControl.Instance.ControlSource}"
        + (Data.hero is { State: E_ActorState.Idle } hero && !hero.IsIdle() ? ", his animation is not that of an idle hero" : "")
        + $", {HeroControl.Instance.Status}"
        + $", last input {Clocks.Real - HeroControl.Instance.LastInputTime:0} s ago"
        + (NewBieCenter.Instance.inGuiding ? $", in lesson {NewBieCenter.Instance.currentGuide}" : "")
        + (WindowCenter.Instance.CanUseKeys() ? "" : ", keys are ignored")
        + $", target {Data.hero?.SelectTarget?.Body?.Name}, quest {Quest}"
        + $", windows {string.Join(' ', OpenWindows.Except(usualWindows))}";

    public void Update()
    {
        WriteLevel();
        diary.WriteChange("map", $"{Data.baseData.MapID} {MapConfig.Get(Data.baseData.MapID)?.Name}");
        WriteQuest();
        WriteDeath();
        WriteStandstill();
        if (controls.Played < nextStatus) return;
        nextStatus = controls.Played + StatusSeconds;
        diary.Write($"  {Status}");
    }

    void WriteLevel()
    {
        if (diary.WriteChange("level", $"{Data.baseData.LV}") && Data.baseData.LV % 5 == 0)
            diary.Write($"  {Data.extersion.MaxHP} health, {Data.extersion.MAXATK} attack, {Data.extersion.DEF} defence, "
                + $"{UIHelper.GetMoneyCnt(Money.Copper)} copper");
    }

    /// <summary>The lowest health during a quest shows how dangerous it was.</summary>
    void WriteQuest()
    {
        if (Data.extersion.MaxHP > 0) lowestHealth = Math.Min(lowestHealth, (int)(Data.baseData.HP * 100L / Data.extersion.MaxHP));
        if (quest != Quests.currentMission)
        {
            if (quest != 0) WriteQuestTime();
            (quest, questSince, lowestHealth) = (Quests.currentMission, controls.Played, 100);
        }
        questName = Quest;
        diary.WriteChange("quest", questName);
    }

    void WriteQuestTime()
    {
        double seconds = controls.Played - questSince;
        diary.Write($"quest {quest} took {seconds:0} s, lowest health {lowestHealth}%");
        if (seconds > LongQuestSeconds) longQuests.Add($"{questName} {seconds / 60:0} min");
    }

    void WriteDeath()
    {
        bool isDead = Data.hero is { ActorInfo.serverDie: true };
        if (isDead && !wasDead)
            diary.Write($"DEATH {++deaths} at level {Data.baseData.LV}, killed by {PlayerDeadModel.Instance.killerName}, {Status}");
        wasDead = isDead;
    }

    void WriteStandstill()
    {
        // A hero who fights a boss may do so on the spot for a long time.
        if (Data.hero is { State: not (E_ActorState.CommonAtk or E_ActorState.CastSkill) } hero && hero.Pos == position)
        {
            standingSeconds += Math.Min(MaxCountedSeconds, controls.Played - lastUpdate);
            lastUpdate = controls.Played;
            if (isStandstillReported || standingSeconds < StandstillSeconds) return;
            isStandstillReported = true;
            standstills++;
            diary.Write($"stands still: {Status}");
            return;
        }
        position = Data.hero?.Pos ?? default;
        (standingSeconds, lastUpdate) = (0, controls.Played);
        isStandstillReported = false;
    }

    public void WriteSummary()
    {
        diary.Write($"END at level {Data.baseData.LV}, quest {Quest}: {deaths} deaths, {standstills} standstills");
        double rate = Math.Max(1, GetExpPerMinute());
        diary.Write($"  {rate:0} experience a minute. Level {Data.baseData.LV} takes {PlayerLVConfig.Get(Data.baseData.LV)!.Exp / rate:0} minutes");
        foreach (var text in longQuests) diary.Write($"  took long: {text}");
    }

    double GetExpPerMinute()
    {
        double gained = (double)Data.baseData.TotalExp - firstExp;
        for (int level = firstLevel; level < Data.baseData.LV; level++) gained += PlayerLVConfig.Get(level)!.Exp;
        return gained / (controls.Played - started) * 60;
    }
}
