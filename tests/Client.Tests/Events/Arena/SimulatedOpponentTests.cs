using Vexal.UI;

namespace Client.Tests.Events;

public class SimulatedOpponentTests
{
    const int StrongSkillId = 12000;

    /// <summary>Describes what an opponent with this habit does at this many seconds after an attack at 0.</summary>
    static string Describe(string habit, double now, float far = 2, float health = 1, bool dazed = false, double struck = -1, int skill = 22000)
    {
        var mind = new DuelOpponentAI(new() { Npc = 1, Job = 1, PreferredDistance = 3, Likes = $"{StrongSkillId}", Trait = habit }, 1, 0);
        mind.OnSkillUsed(0, DuelOpponentAI.NormalAttack, hit: true);
        var sight = new DuelSituation(now, far, health, struck, skill, dazed, false);
        float mends = mind.GetHealShare(sight);
        if (mends == 0 && health < 0.5f) mends = mind.GetHealShare(sight with { Now = now + 4 });
        int next = mind.ChooseSkill(sight, static _ => true);
        var deed = mind.IsHidden(now) ? "hides" : mind.IsIdle(now) ? "stands" : next switch
        {
            DuelOpponentAI.Nothing => "waits", DuelOpponentAI.NormalAttack => "strikes", StrongSkillId => "his great one", _ => $"{next}",
        };
        return $"{deed}, {mind.GetPreferredDistance(now)} steps" + (mends > 0 ? $", mends {mends:0.0}" : "");
    }

    [Fact]
    public void Each_simulated_opponent_has_its_own_habit() => Assert.Equal(
    [
        "his great one, 3 steps",
        "stands, 3 steps", "his great one, 3 steps",
        "hides, 3 steps", "waits, 3 steps", "his great one, 3 steps",
        "waits, 3 steps", "his great one, 3 steps",
        "strikes, 3 steps", "12500, 3 steps",
        "his great one, 7 steps", "his great one, 2 steps",
        "stands, 3 steps, mends 0.2", "stands, 3 steps",
    ],
    [
        Describe("-", 1),
        Describe("Bows 1000", 0.5), Describe("Bows 1000", 1.5),
        Describe("Hides 3000", 2), Describe("Hides 3000", 4), Describe("Hides 3000", 7),
        Describe("Answers 1000", 5), Describe("Answers 1000", 5, struck: 4.5),
        Describe("Echoes", 5), Describe("Echoes", 5, struck: 4, skill: 22500),
        Describe("Tides 4000 2 7", 1), Describe("Tides 4000 2 7", 5),
        Describe("Eats 50 20 2000", 1, health: 0.4f), Describe("Eats 50 20 2000", 1, health: 0.4f, dazed: true),
    ]);

    // Results are saved as one list. Older versions saved objects separated by ";", which may also occur in a name.
    [Theory]
    [InlineData("""[{"VsPlayerName":"A;B","AddScore":20},{"VsPlayerName":"C","AddScore":5}]""", "A;B 20, C 5")]
    [InlineData("""{"VsPlayerName":"A;B","AddScore":20};{"VsPlayerName":"C","AddScore":5}""", "A;B 20, C 5")]
    [InlineData("""{"VsPlayerName":"{","AddScore":20};{"VsPlay""", "{ 20")]
    [InlineData("nothing", "")]
    public void Saved_match_results_of_both_formats_are_read(string text, string read) =>
        Assert.Equal(read, string.Join(", ", CrossServerOneVsOneModel.ReadResults(text).Select(static one => $"{one.VsPlayerName} {one.AddScore}")));
}
