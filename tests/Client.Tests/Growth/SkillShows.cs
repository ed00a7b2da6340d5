using PracticeWorld.Features;
using Client.Tests.World;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>A mage who has upgraded some skills and has skill pages for more.</summary>
class SkillShow : WindowShow
{
    const int SkillPageId = 89001, FrostSkill = 22000, Fire = 22100;

    protected void Prepare()
    {
        Player.World.RunAndWait(() =>
        {
            var hero = Player.World.Heroes.First();
            var skills = Player.World.Get<Skills>();
            foreach (var (kind, level) in new[] { (FrostSkill, 3), (Fire, 2) })
            {
                int before = kind + Skills.GetLevels(hero)[kind] - 1;
                Skills.GetLevels(hero)[kind] = level;
                skills.SendSkill(hero, before, kind + level - 1);
            }
            Player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, SkillPageId, 40);
        });
        Player.Sees(static () => false, 0.5);
    }

    protected void Open(int tab, string window)
    {
        WindowCenter.Instance.Open("SkillWin", false, tab);
        Player.Sees(() => WindowCenter.Instance.IsOpen(window), 5);
    }
}

sealed class SkillAccordWinShow : SkillShow
{
    public override void Ready() => Prepare();
}

/// <summary>The hero has unlocked a form of his first skill and uses it.</summary>
sealed class TreasureSkillWinShow : WindowShow
{
    const int FrostSkill = 22000, FrostForm = 89200;

    public override void Ready()
    {
        for (int i = 0; i < 2; i++) Player.Net.SendInfo(new CA516_tagCMSelectSkillElement { SkillTypeID = FrostForm });
        TreasureSkillModel.Instance.selectSkill = FrostSkill;
        Player.Sees(static () => false, 1);
    }
}

/// <summary>Some points are spent in the first branch.</summary>
sealed class TalentWinShow : WindowShow
{
    public override void Ready()
    {
        foreach (int talent in new[] { 27000, 27000, 27000, 27010, 27010, 27010, 27020, 27020, 27030 })
            Player.Net.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)talent });
        Player.Sees(static () => false, 1);
        TalentModel.Instance.selectSkill = 27030;
    }
}

/// <summary>The quest that unlocks the second hole for passive skills.</summary>
sealed class SkillTaskWinShow : WindowShow
{
    public override void Open(string window)
    {
        TestClient.Receive(new H0827_tagMissionDesc { MissionID = 1402, MissionState = 1 });
        PlayerMainDate.Instance.TaskSkillID = 1402;
        base.Open(window);
    }
}

sealed class TreasureSkillLevelUpWinShow : SkillShow
{
    public override void Open(string window)
    {
        Prepare();
        Open(1, "SkillAccordWin");
        TreasureSkillLevelUpWin.skillId = 22000;
        WindowCenter.Instance.Open(window);
    }
}

sealed class SkillDetailsWinShow : WindowShow
{
    public override void Open(string window) => SkillDetails.ShowSkillDetails(22300, SkillDetails.SkillSourceType.PetSkill, 126,
        ["Three bolts, one after another.", Language.Get("pet_SkillTipLv", "Old Snout", 3)]);
}

sealed class ExpertSkillSelectWinShow : WindowShow
{
    public override void Open(string window)
    {
        ExpertSkillSelectWin.skillId = 89205;
        WindowCenter.Instance.Open(window);
    }
}

sealed class ExpertSkillActiveRemindWinShow : WindowShow
{
    public override void Open(string window)
    {
        ExpertSkillActiveRemindWin.skillId = 89205;
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>The player has taken back the points that an extra effect of a skill needs.</summary>
sealed class ReikiResetRemindWinShow : WindowShow
{
    public override void Open(string window)
    {
        ReikiRootModel.Instance.LostExpertSkills = "Long Winter (Frost Needle)";
        base.Open(window);
    }
}

/// <summary>New points have made an extra effect available.</summary>
sealed class ReikiGotoSkillLevelUpWinShow : WindowShow
{
    public override void Open(string window)
    {
        TreasureSkillModel.Instance.newExpertSkill = 89205;
        base.Open(window);
    }
}
