using Vexal.UI;

/// <summary>
/// Plays like a person who has never seen the game: reads, presses what is in front, follows the first quest of the list and fights back. Keeps a
/// log with times, and takes pictures at regular intervals.
/// </summary>
sealed class Newcomer(Controls controls, Diary diary, Action<string> picture)
{
    const double WindowSeconds = 3;

    static readonly Key[] skills = [Key.N1, Key.N2, Key.N3, Key.N4];

    readonly Prompts prompts = new(controls, diary);
    double nextPicture, busy;
    int skillTurn, quest;
    bool isHunting;
    uint health;
    int lowest = 100;
    Vector3 place;
    double standingSince;

    static WindowCenter Windows => WindowCenter.Instance;
    static TaskModel Tasks => TaskModel.Instance;

    public void Play(double minutes, double pictureEvery)
    {
        for (double end = controls.Played + minutes * 60; controls.Played < end;)
        {
            if (controls.Played >= nextPicture)
            {
                picture($"{(int)controls.Played / 60:00}-{(int)controls.Played % 60:00}");
                nextPicture += pictureEvery;
            }
            LogProgress();
            Act();
        }
    }

    void LogProgress()
    {
        var data = PlayerDatas.Instance;
        diary.WriteChange("level", $"{data.baseData.LV}");
        diary.WriteChange("map", $"{data.baseData.MapID}");
        diary.WriteChange("quest", Tasks.TryGetTaskData(Tasks.currentMission, out var task)
            ? $"{task.ID} step {task.descIndex} {TASKINFOConfig.Get(task.Name)?.show_writing}" : "none");
        if (quest != Tasks.currentMission)
        {
            // The lowest health during the last quest shows how dangerous it was.
            diary.WriteChange("health", $"{lowest}% at the least");
            diary.WriteChange("strength", $"{data.extersion.MaxHP} health, {data.extersion.MAXATK} attack, {data.extersion.DEF} defence");
            (quest, lowest) = (Tasks.currentMission, 100);
        }
        diary.WriteChange("fallen", data.hero is { ActorInfo.serverDie: true } ? "yes" : "no");
        diary.WriteChange("windows", string.Join(" ", TreeRoots.FindComponents<Window>().Where(static one => Windows.IsOpen(one.Name))
            .Select(static one => one.Name).Order()));
        if (data.hero is { } hero && !StageLoad.Instance.isLoading && !GA_Hero.s_Flying)
            diary.WriteChange("ground", WalkMap.IsFree(hero.Pos) ? "firm" : $"none at {hero.Pos}");
        diary.WriteChange("auto", $"{data.hero?.aiHandler.currentType}");
        diary.WriteChange("guide", $"{NewBieCenter.Instance.currentGuide}");
        NoteStandstill(data.hero);
        if (data.extersion.MaxHP > 0) lowest = Math.Min(lowest, (int)(data.baseData.HP * 100L / data.extersion.MaxHP));
    }

    /// <summary>Says what the hero is doing if he hasn't moved for half a minute.</summary>
    void NoteStandstill(GA_Hero? hero)
    {
        if (hero is null || hero.Pos != place) (place, standingSince) = (hero?.Pos ?? default, controls.Played);
        else if (controls.Played - standingSince > 30)
            diary.WriteChange("stands still",
                $"{hero.State}, skill {hero.SkillMgr.CurCastSkill is { SkillCompelete: false }}, led by {HeroControl.Instance.ControlSource}, "
                + $"trip {MapTransferUtility.Instance.MapTransferDoType} to {MapTransferUtility.Instance.NpcID}, gathers {PrepareHandler.Instance.isPreparing}");
    }

    void Act()
    {
        if (StageLoad.Instance.isLoading || PlayerDatas.Instance.hero is not { } hero) { controls.Wait(0.5); return; }
        if (prompts.TryAnswer(hero)) return;
        if (hero.aiHandler.IsAuto() && !IsFree(hero) || IsHurt()) Fight();
        else if (hero.IsIdle() && (busy += 0.5) > 1.5) ContinueStory(hero);
        else controls.Wait(0.5);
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
            controls.TryClick("m_FlyingShoesTaskButton");
            controls.Wait(WindowSeconds);
            if (!controls.TryClick("HangUpButton")) hero.Behaviour.StartHandupAI();
        }
        // The player must choose between several people, so he takes the first.
        else if (Tasks.IsChoice(Tasks.currentMission)) Tasks.TaskMove(Tasks.currentMission);
        else if (!prompts.TryAcceptCard() && !controls.TryClick("m_FlyingShoesTaskButton")) controls.Key(Key.Escape);
        controls.Wait(0.5);
    }

    bool IsHurt()
    {
        uint now = PlayerDatas.Instance.baseData.HP;
        bool less = now < health;
        health = now;
        return less;
    }

    void Fight()
    {
        controls.Key(skills[skillTurn++ % skills.Length]);
        controls.Wait(1.5);
    }
}
