using Client.Tests;
using Vexal.UI;

/// <summary>
/// Plays the main story with a new hero, without a window and many times faster than a person. Prints levels, quests, deaths, standstills and
/// exceptions.
/// </summary>
sealed class StoryTour
{
    readonly StoryOptions options;
    readonly Player player = new(fromTheStart: true);
    readonly Controls controls;
    readonly Diary diary;

    StoryTour(StoryOptions options)
    {
        this.options = options;
        player.Play.FrameLength = 0.1;
        Chance.Seed(options.Seed);
        controls = new(player.Play, player.Sees);
        diary = new(controls);
    }

    /// <param name="words">The words of the command line after "story".</param>
    public static int Run(string[] words)
    {
        if (StoryOptions.Parse(words) is not { } options)
        {
            Console.Error.WriteLine(StoryOptions.Usage);
            return 2;
        }
        LogBook.WritesToConsole = false;
        new StoryTour(options).Play();
        return 0;
    }

    void Play()
    {
        CreateHero();
        LogBook.AddListener((message, trace, kind) => { if (kind == LogKind.Exception) diary.Write($"EXCEPTION {message}\n{trace}"); });
        var log = new StoryLog(controls, diary);
        var hero = new StoryPlayer(options, controls, diary, log);
        var habits = options.IsRestless ? new RestlessHabits(controls, diary, player.World, options.Seed) : null;
        while (controls.Played < options.Minutes * 60 && !hero.HasFinished)
        {
            log.Update();
            if (options.MovesMouse) player.Play.Move(new Vector2(500 + (float)(controls.Played * 40 % 300), 300));
            habits?.Act();
            hero.Act();
        }
        log.WriteSummary();
    }

    /// <summary>Logs in with a new account and creates its hero, as a player does.</summary>
    void CreateHero()
    {
        WaitFor("the login", static () => LaunchPostProcess.Instance.completed && UITestDriver.CanClick("m_EnterGame"), 120);
        // An account named like ann@60 creates heroes of level 60.
        player.Play.Wait(1).Type("m_Account", options.Level > 1 ? $"ann@{options.Level}" : "ann").Click("m_EnterGame");
        WaitFor("the choice of a hero", static () => WindowCenter.Instance.IsOpen<CreateRoleWin>(), 60);
        player.Play.Wait(2).Click($"m_JobSelect{options.Job}").Wait(1);
        WaitFor("the field for the name", static () => UITestDriver.CanClick("m_NameInput"), 30);
        player.Play.Type("m_NameInput", "Lin").Click("m_Create");
        WaitFor("the world", static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && PlayerDatas.Instance.hero?.Body is not null, 60);
    }

    void WaitFor(string what, Func<bool> isThere, double seconds)
    {
        if (!player.Sees(isThere, seconds)) throw new InvalidOperationException($"Waited {seconds} seconds for {what}");
    }
}
