using System.Globalization;
using System.Runtime.CompilerServices;
using PracticeWorld;
using Vexal.UI;

// Plays a scripted route through the game in a real window and takes pictures on the way, so that one can see what a player sees. dotnet run
// --project tests/Tour -- [ROUTE] [FOLDER] [WIDTHxHEIGHT]; without a display: SDL_VIDEO_DRIVER=offscreen SDL_AUDIO_DRIVER=dummy.
// "story" plays the main story without a window instead, see StoryOptions.

if (args is ["story", .. var words]) return StoryTour.Run(words);

var road = args is [var text, ..] ? text : Path.Combine(AppContext.BaseDirectory, "first-minute.txt");
int[] size = args is [_, _, var shape, ..] ? [.. shape.Split('x').Select(int.Parse)] : [(int)ScreenSpace.DesignWidth, (int)ScreenSpace.DesignHeight];
var pictures = args is [_, var folder, ..] ? folder : Path.Combine("artifacts", "tour", Path.GetFileNameWithoutExtension(road));
RuntimeHelpers.RunModuleConstructor(typeof(UILoader).Module.ModuleHandle);

using var window = new WindowHost("Vexal", size[0], size[1]);
var play = new UITestDriver(new(size[0], size[1])) { FrameLength = 1 / 12.0 };
// The opening date of the world is taken from the game's clock, so the client above must be created first.
using var world = new PracticeServer();
world.Web.UseForClient();
new TreeObject("Launch").Add<Launch>();
var account = "Ann";
var controls = new Controls(play, Until);
var newcomer = new Newcomer(controls, new(controls), Show);

try
{
    foreach (var line in File.ReadLines(road).Select(static line => line.Trim()).Where(static line => line is not ("" or ['#', ..]))) Execute(line);
    return 0;
}
catch (InvalidOperationException failure)
{
    window.SavePicture(Path.Combine(pictures, "stopped.png"));
    Console.Error.WriteLine($"{failure.Message}\nOn the screen: {string.Join(" | ", ScreenProbe.Texts.Select(static text => text.Text))}");
    return 1;
}

void Execute(string line)
{
    Console.WriteLine(line);
    var (what, rest) = line.Split(' ', 2) is [var first, var more] ? (first, more) : (line, "");
    switch (what)
    {
        case "wait": Until(static () => false, Number(rest)); break;
        case "until": if (!Until(() => UITestDriver.Find(rest) is not null, 60)) throw new InvalidOperationException($"'{rest}' never came"); break;
        case "stands": Until(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.IsOpen("LoadingWin")
            && !StageLoad.Instance.isLoading && PlayerDatas.Instance.hero is not null, 60); break;
        // Otherwise an idle hero continues his story automatically.
        case "patient": typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(TaskModel.Instance, 0); break;
        case "click" when rest.Split(' ') is [var x, var y] && int.TryParse(x, out int left)
            && int.TryParse(y, out int up): play.Click(new Vector2(left, up)); break;
        case "click": play.Click(rest); break;
        case "point": play.Move(rest); break;
        case "drag": { var at = rest.Split(' ').Select(Number).ToArray(); play.Drag(new Vector2(at[0], at[1]), new(at[2], at[3])); break; }
        case "type":
            var into = rest.Split(' ', 2);
            if (into is ["m_Account", var who]) account = who;
            play.Type(into[0], into.ElementAtOrDefault(1) ?? "");
            break;
        case "hold": { var key = rest.Split(' '); InputFeed.KeyDown(Enum.Parse<Key>(key[0])); Until(static () => false, Number(key[1])); InputFeed.KeyUp(Enum.Parse<Key>(key[0])); break; }
        case "key": play.Key(Enum.Parse<Key>(rest)); break;
        case "hero" when rest.Split(' ') is [var name, var job, var level, var map, var east, var north]:
            world.RunAndWait(() => world.Accounts.GetOrCreate(account).Hero = new()
            {
                ID = world.Accounts.NewID(), Name = name, Job = byte.Parse(job), Level = ushort.Parse(level), StartLevel = ushort.Parse(level),
                MapID = ushort.Parse(map), X = ushort.Parse(east), Y = ushort.Parse(north),
            });
            break;
        case "learn": world.RunAndWait(() => world.Get<PracticeWorld.Features.Experience>()
            .AddExp(world.Accounts.GetOrCreate(account).Hero!, uint.Parse(rest))); break;
        case "honour": world.RunAndWait(() => { for (int day = 0; day < 500; day++) world.Get<PracticeWorld.Features.Vip>().GrantFullDay(world.Accounts.GetOrCreate(account).Hero!); }); break;
        case "enter":
            var hall = rest.Split(' ');
            DungeonModel.Instance.SingleChallenge(int.Parse(hall[0]), hall is [_, var degree] ? int.Parse(degree) : 0);
            break;
        case "wear":
            var (bag, item) = (PackModel.Instance, int.Parse(rest));
            world.RunAndWait(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Accounts.GetOrCreate(account).Hero!, item));
            if (Until(() => bag.GetItemsById(PackType.Item, item) is [_, ..], 5))
                ItemOperateUtility.Instance.PutOnItem(bag.GetItemsById(PackType.Item, item)![0].guid);
            break;
        case "fall": world.RunAndWait(() => world.Get<PracticeWorld.Features.HeroHealth>()
            .Damage(world.Accounts.GetOrCreate(account).Hero!, uint.MaxValue, byNpc: int.Parse(rest))); break;
        case "give" when rest.Split(' ').Select(int.Parse).ToArray() is [var thing, var pieces]:
            world.RunAndWait(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Accounts.GetOrCreate(account).Hero!, thing, pieces));
            break;
        case "find":
            world.RunAndWait(() =>
            {
                var hero = world.Accounts.GetOrCreate(account).Hero!;
                world.Get<PracticeWorld.Features.GroundItems>().Drop(hero, int.Parse(rest), 1, new(hero.MapID, hero.X + 8, hero.Y + 3));
            });
            break;
        case "felled": world.RunAndWait(() => { var hero = world.Accounts.GetOrCreate(account).Hero!; world.ForEachFeature(feature => feature.OnNpcKilled(hero, int.Parse(rest))); }); break;
        case "die": world.RunAndWait(() => world.Get<PracticeWorld.Features.HeroHealth>()
            .Damage(world.Accounts.GetOrCreate(account).Hero!, uint.MaxValue)); break;
        case "quest" when rest.Split(' ').Select(int.Parse).ToArray() is [var quest, var step]:
            world.RunAndWait(() => StartQuest(quest, step));
            break;
        case "guild": world.RunAndWait(() => world.Get<PracticeWorld.Features.Guilds>()
            .AddHero(world.Accounts.GetOrCreate(account).Hero!, world.Get<PracticeWorld.Features.Guilds>().All[0], byte.Parse(rest))); break;
        case "grown": world.RunAndWait(() => world.Get<PracticeWorld.Features.Guilds>().GetGuild(world.Accounts.GetOrCreate(account).Hero!)!.Level =
            ushort.Parse(rest)); break;
        case "hour": play.Host.Clock.Start = play.Host.Clock.Start.Date.AddHours(Number(rest)); break;
        case "later": play.Host.Clock.Start += TimeSpan.FromDays(Number(rest)); break;
        case "day": play.Host.Clock.Start = DateTime.Parse(rest, CultureInfo.InvariantCulture); break;
        case "campaign" when rest.Split(' ') is [var kind, var days]:
            world.RunAndWait(() => world.Get<PracticeWorld.Features.Campaigns>().Set(Enum.Parse<Operation>(kind), int.Parse(days)));
            break;
        case "did" when rest.Split(' ') is [var deed, var times, var with]:
            world.RunAndWait(() => world.ReportActivity(world.Accounts.GetOrCreate(account).Hero!, Enum.Parse<HeroActivity>(deed), int.Parse(times),
                int.Parse(with)));
            break;
        case "mist": world.RunAndWait(() => OpenHazyRegion([.. rest.Split(' ').Select(int.Parse)])); break;
        case "fell": world.RunAndWait(() => world.Get<PracticeWorld.Features.Monsters>()
            .KillAround(world.Accounts.GetOrCreate(account).Hero!)); break;
        case "jump": WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)int.Parse(rest)); break;
        case "open": WindowCenter.Instance.Open(rest); break;
        case "meet": MapTransferUtility.Instance.MoveToNPC(int.Parse(rest), 0, false); break;
        case "listen": while (Until(static () => UITestDriver.Find("markRay") is not null, 1)) play.Click(new Vector2(667, 160)); break;
        case "browse": new Browser(play, Until, Show).Walk(rest); break;
        case "evening" when rest.Split(' ').Select(int.Parse)
            .ToArray() is [var seed, var rounds]: new Evening(window, world, play.Host.Clock, seed).Play(rounds); break;
        case "newcomer": world.Prologue = true; break;
        case "go" when rest.Split(' ').Select(Number)
            .ToArray() is [var x, var z]: PlayerDatas.Instance.hero?.MoveToPosition(new((float)x, 0, (float)z), 0, true); break;
        case "strike": for (double left = Number(rest); left > 0; left -= 0.5) { PlayerDatas.Instance.hero?.ComAtk(); Until(static () => false, 0.5); } break;
        case "show": BossShowModel.Instance.Start(PlayerDatas.Instance.baseData.MapID, int.Parse(rest)); break;
        case "cut": NetworkFaults.Drop(world); break;
        // From here on only frames for pictures are drawn, which makes the route several times as fast.
        case "quick": window.SkipsDrawing = true; break;
        case "picture" when window.SkipsDrawing: Show(rest); break;
        case "picture": window.SavePicture(Path.Combine(pictures, rest + ".png")); break;
        case "live" when rest.Split(' ').Select(Number).ToArray() is [var minutes, var every]: newcomer.Play(minutes, every); break;
        case "film": for (int i = 0; i < 10; i++) { Until(static () => false, play.FrameLength); window.SavePicture(Path.Combine(pictures, $"{rest}-{i}.png")); } break;
        default: throw new InvalidOperationException($"What is '{line}'?");
    }
}

// All main quests before this one are done, and the hero is at this step of it.
void StartQuest(int quest, int step)
{
    var hero = world.Accounts.GetOrCreate(account).Hero!;
    var quests = PracticeWorld.Features.Quests.GetQuests(hero);
    foreach (int running in quests.Running.Keys) hero.Send(new H0823_tagDelMission { MissionID = (uint)running });
    quests.Running.Clear();
    quests.Done.Clear();
    quests.Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main.Where(one => one < quest));
    quests.Running[quest] = new() { Step = step };
    world.Get<PracticeWorld.Features.Quests>().SendQuest(hero, quest);
    world.Get<PracticeWorld.Features.NpcTalk>().UpdateNpcs(hero);
    world.Get<PracticeWorld.Features.Gatherings>().UpdateFor(hero);
}

// Opens today's hazy region for the hero, with these events.
void OpenHazyRegion(List<int> incidents)
{
    PracticeWorld.Features.HazyRegion.StartIncidents(world.Accounts.GetOrCreate(account).Hero!, incidents);
    world.Get<PracticeWorld.Features.HazyRegion>().OnLogin(world.Accounts.GetOrCreate(account).Hero!);
}

// Only frames for pictures are drawn.
void Show(string name)
{
    window.SkipsDrawing = false;
    play.Run(6);
    window.SavePicture(Path.Combine(pictures, name + ".png"));
    window.SkipsDrawing = true;
}

// The world and its web services run in real time, so each frame gives them some.
bool Until(Func<bool> so, double seconds)
{
    for (double left = seconds; !so(); left -= play.FrameLength)
    {
        if (left <= 0) return false;
        play.Run();
        world.RunAndWait(static () => { });
        Thread.Sleep(WebCall.ActiveCount > 0 || StageLoad.Instance.isLoading ? (int)(play.FrameLength * 1000) : 1);
    }
    return true;
}

static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
