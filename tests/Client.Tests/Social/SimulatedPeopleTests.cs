using Newtonsoft.Json.Linq;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Social;

public class SimulatedPeopleTests
{
    /// <summary>She helps in dungeons, asks for help against a boss, and is a member of the first guild.</summary>
    const uint SaltSparrow = 9103;

    [Fact]
    public void Somebody_has_one_level_and_one_power_wherever_the_player_meets_him()
    {
        using var world = new TestWorld(160);
        world.Do(() => world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0], GuildData.MemberDuty));
        var (levels, powers) = GetValues(world);
        Assert.Single(levels.Distinct());
        Assert.Single(powers.Distinct());
        // Neither the hero's next levels nor a new login change anything.
        world.Hero.Level = 190;
        world.Restart();
        Assert.Equal((levels[0], powers[0]), (GetValues(world).Levels[0], GetValues(world).Powers[0]));
    }

    static (long[] Levels, long[] Powers) GetValues(TestWorld world)
    {
        world.Ask(new CA212_tagCMViewPlayerInfo { PlayerID = SaltSparrow });
        var profile = JObject.Parse(world.Last<HA705_tagSCQueryPlayerCacheResult>()!.PropData);
        Assert.Equal("Gatecrashers", (string?)profile["FamilyName"]);
        world.Ask(new C0F07_tagCGetFamilyInfo());
        long inGuild = world.Last<H0F03_tagRoleFamilyInfo>()!.Member.Single(static one => one.PlayerID == SaltSparrow).LV;
        world.Do(() => world.Get<BossAssist>().OnLevelUp(world.Hero));
        long inRequest = world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList.Single(static one => one.PlayerID == SaltSparrow).LV;
        return ([(long)profile["LV"]!, inGuild, inRequest, GetRankingValue(world, RankType.Level)],
            [(long)profile["FightPower"]!, GetRankingValue(world, RankType.FightPower), GetRankingValue(world, RankType.OpenServerFightPower)]);
    }

    static long GetRankingValue(TestWorld world, RankType ranking)
    {
        world.Ask(new C1001_tagCWatchBillboard { Type = (byte)ranking });
        return world.Last<H1001_tagBillboard>()!.Billboard.Single(static one => one.ID == SaltSparrow).CmpValue;
    }

    [Fact]
    public void Questions_get_answers_and_no_two_are_the_same()
    {
        using var world = new TestWorld();
        world.Do(() => world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0], GuildData.MemberDuty));
        HashSet<string> answers = [];
        for (int i = 0; i < 5; i++)
        {
            world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = Travellers.All[0].ID, Content = $"What about number {i}" });
            world.Wait(5);
            Assert.True(answers.Add(world.Sent.OfType<H0206_tagTalkMi>().Single(static one => one.PlayerID == Travellers.All[0].ID).Content));
        }
        world.Ask(new C0201_tagCTalkGong { Content = "Does anybody know the ferryman?" });
        world.Wait(5);
        Assert.Contains(world.Sent.OfType<H0201_tagTalkGong>(), one => one.PlayerID != world.Hero.ID);
        world.Ask(new C0203_tagCTalkBang { Content = "Is the soup ready?" });
        world.Wait(5);
        Assert.Contains(world.Sent.OfType<H0203_tagTalkBang>(), one => one.PlayerID != world.Hero.ID);
    }
}
