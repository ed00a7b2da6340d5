using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>What a player does for his skills.</summary>
public class SkillRaisingTests
{
    const int Leaf = 12000, Good = 8901, PackMother = 10102, Normal = 1;

    static TreasureSkillModel Raised => ModelCenter.Instance.GetModel<TreasureSkillModel>();
    static int LevelOf(int skill) => Raised.TryGetSkill(skill, out var own) ? own.level : 0;
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);
    static bool Dot(int id) => RedpointCenter.Instance.GetRedpointState(id) != RedPointState.None;

    /// <summary>A swordsman beside the Pack Mother, who has raised nothing yet.</summary>
    static Player Begin()
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.Do(() =>
        {
            PracticeWorld.Hero hero = new() { ID = 7, Name = "Ann", Job = 1, Level = 14, MapID = 10010, X = 160, Y = 36 };
            player.World.Accounts.Of("Ann").Hero = hero;
            Skills.LevelsOf(hero)[Leaf] = 1;
        });
        Enter(player);
        return player;
    }

    static void Enter(Player player)
    {
        player.TypeAccount();
        Assert.True(player.Sees(static () => Stepper.Find("Enter the world") is not null));
        player.Play.Run(5).Click("Enter the world");
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && IsOpen("MainInterfaceWin")));
    }

    static void Press(Player player, string button)
    {
        Assert.True(player.Sees(() => Stepper.Find(button) is not null, 5), $"no {button}");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
    }

    /// <summary>One plain hit: neither a miss nor a hard one.</summary>
    static uint Strike(Player player)
    {
        uint hit = 0;
        void Note(uint by, uint on, byte type, uint value) { if (by == PlayerDatas.Instance.PlayerId && type == Normal) hit = value; }
        AttackHandler.OnAttackTarget += Note;
        var beast = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == PackMother);
        for (int i = 0; i < 20 && hit == 0; i++)
        {
            int skill = SkillHelper.Instance.GetSkillID(Leaf);
            Player.Net.SendInfo(new CB405_tagCMSuperAtk { SkillID = (ushort)skill, HurtList = [new() { ObjID = beast.ServerInstID }] });
            player.Sees(() => hit > 0, 5);
            player.World.Do(() => player.World.Get<Life>().Wake(player.World.Heroes.First()));
        }
        AttackHandler.OnAttackTarget -= Note;
        return hit;
    }

    [Fact]
    public void EarnedCopperMakesASkillHitHarder() => Fresh.Run(static () =>
    {
        using var player = Begin();
        Assert.Equal(1, LevelOf(Leaf));
        uint before = Strike(player);
        ulong copper = UIHelper.GetMoneyCnt(3);
        player.World.Do(() =>
        {
            var hero = player.World.Heroes.First();
            for (int i = 0; i < 15; i++) player.World.Get<Spoils>().Leave(hero, PracticeWorld.Rules<NPCConfig>.Get(PackMother)!, PracticeWorld.Place.Of(hero));
        });
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) > copper));
        // What else they leave is picked up first.
        player.Sees(static () => false, 6);
        ulong earned = UIHelper.GetMoneyCnt(3);
        Player.Net.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = Good, BuyCount = 5 });
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) == earned - 5 * 40 && Dot(103) && Dot(10301)), "nothing says that he can raise a skill");

        player.World.Do(() => player.World.Get<PracticeWorld.Features.Packs>().Give(player.World.Heroes.First(), 89001, 30));
        WindowCenter.Instance.Open("SkillWin", false, 1);
        Press(player, "m_LevelUp");
        Assert.True(player.Sees(static () => IsOpen("TreasureSkillLevelUpWin"), 5));
        int pages = ModelCenter.Instance.GetModel<PackModel>().GetItemCountByID(PackType.Item, 89001, true);
        for (int level = 2; level <= 3; level++)
        {
            int costs = SkillConfig.Get(Leaf + level - 1)!.ExAttr5;
            Press(player, "m_LevelUp");
            Assert.True(player.Sees(() => LevelOf(Leaf) == level, 5), $"never reached level {level}");
            player.Sees(static () => false, 1);
            Assert.Equal(pages - costs, ModelCenter.Instance.GetModel<PackModel>().GetItemCountByID(PackType.Item, 89001, true));
            pages -= costs;
        }
        // 140% of attack before, 180% now; an attack is a tenth more or less.
        Assert.InRange(Strike(player), before * 1.04, before * 1.7);
        Assert.Equal(Leaf + 2, PlayerDatas.Instance.skill.GetQuickSkillByPos(0)?.id);

        Player.Net.Disconnect();
        player.Sees(static () => false, 1);
        player.World.Do(() => Assert.Equal(3, Skills.LevelsOf(player.World.Accounts.Of("Ann").Hero!)[Leaf]));
    });
}
