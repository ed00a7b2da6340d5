using Vexal.UI;

/// <summary>
/// Plays like a person who has never seen the game: reads, presses what is in front, follows the first quest of the list and fights back. Keeps a
/// log with times, and takes pictures at regular intervals.
/// </summary>
sealed class Newcomer(Stepper play, Func<Func<bool>, double, bool> until, Action<string> picture)
{
    /// <summary>Seconds spent on reading a dialogue, one line of it, and a window that opens automatically.</summary>
    const double DialogueSeconds = 4, LineSeconds = 2.5, WindowSeconds = 3;

    static readonly Key[] skills = [Key.N1, Key.N2, Key.N3, Key.N4];

    readonly Dictionary<string, string> last = [];
    double played, nextPicture, busy;
    int skillTurn;
    bool isHunting;
    uint health;
    int lowest = 100;
    Vector3 place;
    double standingSince;

    static WindowCenter Windows => WindowCenter.Instance;
    static TaskModel Tasks => TaskModel.Instance;

    public void Play(double minutes, double pictureEvery)
    {
        for (double end = played + minutes * 60; played < end;)
        {
            if (played >= nextPicture)
            {
                picture($"{(int)played / 60:00}-{(int)played % 60:00}");
                nextPicture += pictureEvery;
            }
            LogProgress();
            Act();
        }
    }

    void Wait(double seconds) { until(static () => false, seconds); played += seconds; }

    void LogProgress()
    {
        var data = PlayerDatas.Instance;
        LogChange("level", $"{data.baseData.LV}");
        LogChange("map", $"{data.baseData.MapID}");
        LogChange("quest", Tasks.TryGetTaskData(Tasks.currentMission, out var task)
            ? $"{task.ID} step {task.descIndex} {TASKINFOConfig.Get(task.Name)?.show_writing}" : "none");
        if (last.GetValueOrDefault("told") != $"{Tasks.currentMission}")
        {
            // The lowest health during the last quest shows how dangerous it was.
            LogChange("health", $"{lowest}% at the least");
            LogChange("strength", $"{data.extersion.MaxHP} health, {data.extersion.MAXATK} attack, {data.extersion.DEF} defence");
            (last["told"], lowest) = ($"{Tasks.currentMission}", 100);
        }
        LogChange("fallen", data.hero is { ActorInfo.serverDie: true } ? "yes" : "no");
        LogChange("windows", string.Join(" ", TreeRoots.FindComponents<Window>().Where(static one => Windows.IsOpen(one.Name))
            .Select(static one => one.Name).Order()));
        if (data.hero is { } hero && !StageLoad.Instance.isLoading && !GA_Hero.s_Flying)
            LogChange("ground", WalkMap.Free(hero.Pos) ? "firm" : $"none at {hero.Pos}");
        LogChange("auto", $"{data.hero?.aiHandler.currentType}");
        LogChange("guide", $"{NewBieCenter.Instance.currentGuide}");
        NoteStandstill(data.hero);
        if (data.extersion.MaxHP > 0) lowest = Math.Min(lowest, (int)(data.baseData.HP * 100L / data.extersion.MaxHP));
    }

    /// <summary>Says what the hero is doing if he hasn't moved for half a minute.</summary>
    void NoteStandstill(GA_Hero? hero)
    {
        if (hero is null || hero.Pos != place) (place, standingSince) = (hero?.Pos ?? default, played);
        else if (played - standingSince > 30)
            LogChange("stands still",
                $"{hero.State}, skill {hero.SkillMgr.CurCastSkill is { SkillCompelete: false }}, led by {HeroControl.Instance.Leader}, "
                + $"trip {MapTransferUtility.Instance.MapTransferDoType} to {MapTransferUtility.Instance.NpcID}, gathers {PrepareHandler.Instance.isPreparing}");
    }

    void LogChange(string what, string now)
    {
        if (last.GetValueOrDefault(what) == now) return;
        last[what] = now;
        Console.WriteLine($"  {(int)played / 60:00}:{(int)played % 60:00} {what}: {now}");
    }

    void Act()
    {
        if (StageLoad.Instance.isLoading || PlayerDatas.Instance.hero is not { } hero) { Wait(0.5); return; }
        if (NewBieCenter.Instance.inGuiding)
        {
            Wait(1.5);
            if (Stepper.Find("m_ClickHintRoot") is { } free) play.Click(ScreenSpace.FromPlane(new(free.At.Position.X, free.At.Position.Y)));
            Wait(0.5);
        }
        else if (Windows.IsOpen<BoxGetItemWin>()) { Wait(DialogueSeconds); play.Key(Key.Escape); Wait(0.5); }
        else if (Stepper.Find("markRay") is not null) { Wait(LineSeconds); Press("markRay"); }
        else if (Windows.IsOpen<DialogueDuidanceWin>()) { Wait(LineSeconds); play.Key(Key.Space); }
        else if (Windows.IsOpen("PopConfirmWin")) { Wait(DialogueSeconds); play.Key(Key.Escape); Wait(0.5); }
        else if (Windows.IsOpen<TaskBoxBGMWin>()) { Wait(DialogueSeconds); Press("_BtnRewards"); Wait(0.5); }
        else if (Windows.IsOpen<DefaultDialogueBoxWin>()) { Wait(DialogueSeconds); Press("_CloseBtn"); }
        else if (hero.ActorInfo.serverDie) { Wait(3); Press("m_SafeReborn"); Wait(1); }
        else if (!Windows.CanUseKeys() || !Windows.IsOpen<MainInterfaceWin>() || Windows.ExistAnyFullScreenOrMaskWin()) { Wait(WindowSeconds); play.Key(Key.Escape); Wait(0.5); }
        else if (hero.aiHandler.IsAuto() && !IsFree(hero) || IsHurt()) Fight();
        else if (hero.IsIdle() && (busy += 0.5) > 1.5) ContinueStory(hero);
        else Wait(0.5);
    }

    /// <summary>True when the hero has hunted long enough to start his next quest.</summary>
    bool IsFree(GA_Hero hero)
    {
        if (!isHunting || Tasks.GetTaskStatus(Tasks.currentMission) == TaskModel.TaskStatus.CardLevel) return false;
        isHunting = false;
        hero.Behaviour.StopHandupAI();
        return true;
    }

    /// <summary>Continues the story. If the hero's level is too low for it, he hunts monsters.</summary>
    void ContinueStory(GA_Hero hero)
    {
        busy = 0;
        if (Tasks.GetTaskStatus(Tasks.currentMission) == TaskModel.TaskStatus.CardLevel)
        {
            isHunting = true;
            Press("m_FlyingShoesTaskButton");
            Wait(WindowSeconds);
            if (!Press("HangUpButton")) hero.Behaviour.StartHandupAI();
        }
        else if (!AcceptCard() && !Press("m_FlyingShoesTaskButton")) play.Key(Key.Escape);
        Wait(0.5);
    }

    bool IsHurt()
    {
        uint now = PlayerDatas.Instance.baseData.HP;
        bool less = now < health;
        health = now;
        return less;
    }

    /// <summary>Accepts whatever a notice card offers.</summary>
    bool AcceptCard()
    {
        if (TreeRoots.FindComponents<PushPanel>().Find(static one => one.IsActive() && one.At.Scale != default)?.Owner is not { } card
            || (card.FindDeep("Do") ?? card.FindDeep("m_Use") ?? card.FindDeep("m_Puton"))?.Get<PressButton>() is not { } take) return false;
        take.OnClick(new());
        return true;
    }

    void Fight()
    {
        play.Key(skills[skillTurn++ % skills.Length]);
        Wait(1.5);
    }

    bool Press(string what)
    {
        if (Stepper.Find(what) is null) return false;
        try { play.Click(what); return true; }
        catch (InvalidOperationException hidden) { LogChange("press " + what, hidden.Message); return false; }
    }
}
