using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Quests;

/// <summary>The daily letters, and the errands of a guild, are drawn by chance. Whatever is drawn can be done.</summary>
public class DrawnTaskTests
{
    const int TasksPerDay = 20, TasksPerRound = 10, Days = 25;

    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(45)]
    [InlineData(62)]
    [InlineData(100)]
    [InlineData(150)]
    public void Each_letter_and_errand_can_be_done(ushort level)
    {
        const int letterBox = 12015, taskBoard = 9201, openGuild = 501;
        using var world = new TestWorld(level);
        world.Do(() =>
        {
            world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 1_000_000);
            world.Get<PracticeWorld.Features.Quests>().OnLogin(world.Hero);
        });
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = openGuild });
        var broken = new SortedSet<string>();
        for (int day = 0; day < Days; day++)
        {
            // The experience of earlier days must not raise him to the next map.
            world.Hero.Level = level;
            PlayDay(world, letterBox, 7, broken);
            if (level >= 30) PlayDay(world, taskBoard, 12, broken);
            world.RunAfter(TimeSpan.FromDays(1).TotalSeconds, static () => { });
        }
        Assert.Empty(broken);
    }

    /// <summary>The player does ten letters in the evening and closes the game before he takes their reward.</summary>
    [Fact]
    public void A_complete_round_is_paid_the_next_day()
    {
        const int saved = 5000;
        using var world = new TestWorld();
        world.Do(() =>
        {
            var round = world.Hero.Saved<LetterTasks.LetterRound>();
            (round.Day, round.Today, round.DoneInRound, round.Saved) = (Clocks.Now.Date, TasksPerRound, TasksPerRound, saved);
        });
        world.RunAfter(TimeSpan.FromDays(1).TotalSeconds, () => world.Get<LetterTasks>().OnLogin(world.Hero));
        Assert.Contains(world.Sent.OfType<HB405_tagMCAddExp>(), static one => one.Exp == saved);
    }

    /// <summary>Does all tasks of a day: goes to everybody whom they name, and pays for the others.</summary>
    static void PlayDay(TestWorld world, int board, byte round, SortedSet<string> broken)
    {
        if (!TryTalk(world, board, 0)) { broken.Add($"{board} offers nothing"); return; }
        for (int done = 1; done <= TasksPerDay; done++)
        {
            var values = world.Sent.OfType<H0820_tagMissionDict>().ToArray();
            if (values.LastOrDefault(static one => one.DictKey is "visit_npc_id" or "kill_npc_id") is not { } target)
            {
                broken.Add("no task");
                return;
            }
            int who = (int)target.DictValue;
            bool isVisit = target.DictKey == "visit_npc_id";
            bool works = isVisit ? TryTalk(world, who, (int)target.MissionID)
                : QuestDataTests.GetMaps(who).Any(map => QuestDataTests.CanEnter(map, world.Hero.Level));
            if (!works) broken.Add($"{(isVisit ? "talk to" : "find")} {ServerTables<NPCConfig>.Get(who)?.charName} ({who})");
            if (!works || !isVisit) world.Ask(new CA206_tagCMQuickFinishMission { MissionID = target.MissionID });
            if (done % TasksPerRound == 0) ClaimRound(world, round);
        }
    }

    /// <summary>The next task was sent before the reward, so its records are kept.</summary>
    static void ClaimRound(TestWorld world, byte round)
    {
        var next = world.Sent.ToArray();
        world.Ask(new CA221_tagCMGetRunTaskEndAward { Type = round });
        foreach (var record in next) world.Sent.Add(record);
    }

    /// <summary>Goes to the person and talks until it is about this task. Somebody may speak of his own quests first.</summary>
    static bool TryTalk(TestWorld world, int npc, int task)
    {
        if (QuestDataTests.GetMaps(npc).FirstOrDefault(map => QuestDataTests.CanEnter(map, world.Hero.Level)) is not (> 0 and var map)) return false;
        for (int talks = 0; talks < 8; talks++)
        {
            if (Meet(world, npc, (ushort)map) is not { } person) return false;
            world.Ask(new C0801_tagCNPCTalk { NPCID = person, PosX = world.Hero.X, PosY = world.Hero.Y });
            var offered = world.Last<H0801_tagEventTalk>()?.Answer.Select(static one => one.Msg).FirstOrDefault() ?? "";
            if (offered.Split('_') is not [var kind, var quest]) return false;
            foreach (var answer in (string[])[quest, "OK"]) world.Ask(new C0802_tagCNPCAnswer { Answer = answer });
            if (kind == "letter" && (task == 0 || quest == $"{task}")) return true;
        }
        return false;
    }

    /// <summary>Puts the hero beside the person. Returns the person's id on the map, or null if nobody is there.</summary>
    static uint? Meet(TestWorld world, int npc, ushort map)
    {
        var (hero, at) = (world.Hero, NpcTalk.GetNpcPlace(npc, map)!.Value);
        world.Do(() =>
        {
            (hero.MapID, hero.X, hero.Y) = (map, at.CellX, at.CellY);
            hero.IsInWorld = true;
            world.Sent.Clear();
            world.Get<NpcTalk>().OnMapEntered(hero);
        });
        return world.Sent.OfType<H0406_tagNPCAppear>().FirstOrDefault(one => one.NPCID == npc)?.ObjID;
    }
}
