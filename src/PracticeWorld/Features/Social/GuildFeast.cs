namespace PracticeWorld.Features;

/// <summary>
/// The guild feast each evening. A hero who sits down beside somebody gets experience, everybody can take a plate from the pot, and there is a
/// quiz. Players who were away get a smaller reward by mail.
/// </summary>
sealed class GuildFeast : GuildDungeon
{
    internal const int PotNpc = 8010;
    const int Tokens = 2115, FoodItem = 3120, TokensForPlate = 10, MaxQuizRows = 10, QuizWinnerTitle = 8020;
    const byte SitAction = 0, StandUpAction = 1;
    const int TokensForCompany = 2;
    const double SecondsBetweenQuestions = 45, SecondsAfterEnd = 10;
    /// <summary>Distance in server cells between the hero and the player beside whom he sits.</summary>
    const float SeatDistance = 3;
    internal static readonly TimeSpan OpeningTime = new(20, 30, 0);
    static TimeSpan FirstQuestion => TimeSpan.Parse(ServerTables.Text("FamilyPartyQuestions"), System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>The last feast of the hero's guild: whether he came, sat down and took a plate.</summary>
    sealed class FeastAttendance { public DateTime Day; public bool Came, Sat, Ate; }

    /// <summary>The words that count as a correct answer, in the order of the questions.</summary>
    internal static readonly string[] Answers = ["pack", "lantern", "flower", "landlord", "hear", "tiger", "letter", "10", "ship", "mo fan"];

    sealed class Quiz
    {
        /// <summary>The answer to the open question, and that of the last question that was answered or replaced.</summary>
        internal string? CurrentAnswer, LastAnswer;
        internal double NextQuestionAt;
        internal readonly Dictionary<uint, (string Name, int Right)> Score = [];
    }

    readonly Dictionary<uint, Quiz> quizzes = [];
    /// <summary>Heroes who are sitting, with the id of the player or NPC beside them.</summary>
    readonly Dictionary<uint, uint> partnerByHero = [];

    protected override int Map => MapIds.GuildFeast;
    protected override int FirstInstanceId => 2_000_000;
    /// <summary>Seats of the simulated members, beside the stream.</summary>
    protected override Place GetGuestPosition(int guest) => ((float X, float Y)[])[(16, 34), (20, 35), (25, 38), (26, 43), (34, 35)] is var seats
        ? new(MapIds.GuildFeast, seats[guest].X, seats[guest].Y) : default;

    static bool IsOpen => Clocks.Now.TimeOfDay is var now && now >= OpeningTime && now < OpeningTime + TimeSpan.FromMinutes(15);
    protected override string? GetGuildError(GuildData guild) => IsOpen ? null : "Guild_NoSupper";

    protected override void OnInstanceCreated(Instance instance)
    {
        double left = (OpeningTime + TimeSpan.FromSeconds(Durations.Duration) - Clocks.Now.TimeOfDay).TotalSeconds;
        (instance.BeginsAt, instance.EndsAt) = (Clocks.ExactReal, Clocks.ExactReal + left);
        quizzes[instance.Key] =
            new() { NextQuestionAt = Clocks.ExactReal + Math.Max(SecondsBetweenQuestions, (FirstQuestion - Clocks.Now.TimeOfDay).TotalSeconds) };
    }

    protected override void OnStarted(Instance instance) => SendMission(instance);

    static FeastAttendance GetAttendance(Hero hero, DateTime day)
    {
        var known = hero.Saved<FeastAttendance>();
        if (ClockChanges.IsNewDay(known.Day, day)) (known.Day, known.Came, known.Sat, known.Ate) = (day, false, false, false);
        return known;
    }

    static FeastAttendance GetToday(Hero hero) => GetAttendance(hero, Clocks.Now.Date);

    /// <summary>Sends half of the reward by mail if the hero had a guild but missed the last feast.</summary>
    public override void OnLogin(Hero hero)
    {
        var last = hero.Saved<FeastAttendance>();
        if (World.Get<Guilds>().GetGuild(hero) is null) return;
        if (last.Day != default && last.Day < Clocks.Now.Date && !last.Came)
            World.Get<Mail>().Send(hero, "Family_Feast", [new(Tokens, TokensForPlate / 2), new(FoodItem)]);
        GetToday(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    public override void OnMapEntered(Hero hero)
    {
        // A hero who comes from another map isn't sitting.
        partnerByHero.Remove(hero.ID);
        if (GetInstance(hero) is { } instance)
        {
            GetToday(hero).Came = true;
            SendMission(instance);
        }
        base.OnMapEntered(hero);
    }

    public override IEnumerable<(int Kind, Place At)> GetGatherables(Hero hero) =>
        GetInstance(hero) is not null ? [(PotNpc, NpcTalk.GetPoint(PotNpc, (ushort)Map)!.Value with { InstanceId = hero.InstanceId })] : [];

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        // The pot stays until the guests are sent home, some seconds after the end.
        if (activity != HeroActivity.Gathered || targetId != PotNpc || GetInstance(hero) is not { } instance) return;
        if (GetToday(hero).Ate) { Guilds.SendNotice(hero, "Guild_HadPlate"); return; }
        GetToday(hero).Ate = true;
        World.Get<Mail>().GiveOrMail(hero, [new(Tokens, TokensForPlate), new(FoodItem)]);
        SendMission(instance);
    }

    void Answer(Hero hero, CA508_tagCMDoFBAction request)
    {
        if (GetInstance(hero) is not { } instance) return;
        // The feast can end while the hero is sitting. His client has already shown him the experience.
        if (request.ActionType != SitAction) GetUp(hero, instance);
        else if (instance.Over) Notices.Send(hero, "Guild_NoSupper");
        else SitDown(hero, request.ActionInfo, instance);
    }

    /// <summary>A hero who has just left the feast may still have a partner.</summary>
    internal bool IsSitting(Hero hero) => GetInstance(hero) is not null && partnerByHero.ContainsKey(hero.ID);

    /// <summary>Seats the hero beside a player or simulated member.</summary>
    void SitDown(Hero hero, uint partner, Instance instance)
    {
        var friend = GetHeroes(instance).FirstOrDefault(one => one != hero && one.ID == partner);
        if (friend is null && !instance.Guests.Any(guest => guest.Person.ID == partner)) { Notices.Send(hero, "PartySitFail"); return; }
        if (GetToday(hero).Sat) { Notices.Send(hero, "Guild_HasSat"); return; }
        if (!partnerByHero.TryAdd(hero.ID, partner)) return;
        if (friend is not null)
        {
            World.Get<Login>().Travel(hero, Place.Of(friend).MoveTowards(Place.Of(hero), SeatDistance));
            Notices.Send(friend, "Guild_SitsWithYou", hero.Name);
        }
        SendToAll(instance, new H0411_tagPlayerSit { PlayerID = hero.ID, Type = SitAction });
    }

    /// <summary>Ends sitting: the hero gets experience, and the player beside whom he sat gets some tokens.</summary>
    void GetUp(Hero hero, Instance instance)
    {
        if (!partnerByHero.Remove(hero.ID, out uint partner)) return;
        SendToAll(instance, new H0411_tagPlayerSit { PlayerID = hero.ID, Type = StandUpAction });
        GetToday(hero).Sat = true;
        World.ReportActivity(hero, HeroActivity.SatAtGuildFeast);
        World.Get<Experience>().AddExp(hero, GetExp(hero));
        if (GetHeroes(instance).FirstOrDefault(one => one.ID == partner) is { } friend)
        {
            World.Get<Packs>().TryAdd(friend, Tokens, TokensForCompany);
            Notices.Send(friend, "Guild_GoodCompany", hero.Name, $"{TokensForCompany}");
        }
        SendMission(instance);
    }

    /// <summary>The experience that the client has already shown.</summary>
    uint GetExp(Hero hero) => (uint)Math.Min(uint.MaxValue, FairyFeastModel.GetTransmitExp(hero.Level, World.Get<WorldLevel>().Level,
        ServerTables.Number("FamilyPartySitAward", 2), ServerTables.Text("FamilyPartySitAward"), ServerTables<PlayerLVConfig>.All));

    protected override void OnInstanceUpdate(Instance instance, double now)
    {
        var quiz = quizzes[instance.Key];
        if (now < quiz.NextQuestionAt) return;
        quiz.NextQuestionAt = now + SecondsBetweenQuestions;
        int number = Chance.Int(0, Answers.Length);
        quiz.LastAnswer = quiz.CurrentAnswer ?? quiz.LastAnswer;
        quiz.CurrentAnswer = Answers[number];
        SendToAll(instance, new H0212_tagNotifyCode { Msg = $"Guild_Question{number + 1}" });
    }

    /// <summary>The first member who writes the answer in the guild chat gets a point. Members who are too late for a question are told so.</summary>
    void Answer(Hero hero, C0203_tagCTalkBang message)
    {
        if (GetInstance(hero) is not { } instance || !quizzes.TryGetValue(instance.Key, out var quiz)) return;
        if (quiz.CurrentAnswer is not { } answer || !message.Content.Contains(answer, StringComparison.OrdinalIgnoreCase))
        {
            // Only the bare word, because the members also chat about other things.
            if (message.Content.Trim().Equals(quiz.LastAnswer, StringComparison.OrdinalIgnoreCase)) Notices.Send(hero, "Guild_LateAnswer");
            return;
        }
        (quiz.CurrentAnswer, quiz.LastAnswer) = (null, answer);
        quiz.Score[hero.ID] = (hero.Name, quiz.Score.GetValueOrDefault(hero.ID).Right + 1);
        World.Get<Packs>().TryAdd(hero, Tokens, 2);
        SendMission(instance);
    }

    protected override void OnTimeOver(Instance instance)
    {
        if (quizzes.Remove(instance.Key, out var quiz) && GetHeroes(instance).Where(hero => quiz.Score.ContainsKey(hero.ID))
            .MaxBy(hero => quiz.Score[hero.ID].Right) is { } best)
            World.Get<Titles>().GiveTitle(best, QuizWinnerTitle);
        EndInstance(instance, SecondsAfterEnd);
    }

    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero)
    {
        var score = quizzes.GetValueOrDefault(instance.Key)?.Score.Values.OrderByDescending(static one => one.Right).Take(MaxQuizRows).ToArray()
            ?? [];
        var (first, right) = score.FirstOrDefault();
        return new()
        {
            ["lineID"] = 0, ["step"] = 1, ["npcTotal"] = GetHeroes(instance).Count() + instance.Guests.Length,
            ["hasSit"] = GetToday(hero).Sat ? 1 : 0, ["hasCollect"] = GetToday(hero).Ate ? 1 : 0,
            ["familyPartyPlayer"] = GetHeroes(instance).Select(static one =>
                one.ID).Concat(instance.Guests.Select(static one => one.Person.ID)).ToArray(),
            ["familyPartyRank"] = score.Select(static (one, i) =>
                new Dictionary<string, object> { ["rank"] = i + 1, ["name"] = one.Name, ["cnt"] = one.Right }).ToArray(),
            ["familyPartyTop"] = new Dictionary<string, object> { ["name"] = first ?? "", ["cnt"] = right },
        };
    }
}
