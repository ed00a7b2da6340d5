using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests;

/// <summary>The festival is running, and the hero has progress in its tasks.</summary>
sealed class BossRebornWinShow : WindowShow
{
    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            var (world, hero) = (Player.World, Player.World.Heroes.First());
            world.Get<Campaigns>().Set(Operation.BossReborn, 2);
            world.ReportActivity(hero, HeroActivity.AnsweredLetter, 8);
            world.ReportActivity(hero, HeroActivity.WonDungeon, 1, MapIds.KylinHalls);
            for (int i = 0; i < 10; i++) world.ReportActivity(hero, HeroActivity.KilledBoss, targetId: 14001);
            for (int i = 0; i < 5; i++) world.Handle(hero, new CA504_tagCMPlayerGetReward { RewardType = 12, DataEx = 1 });
        });
        Player.Sees(static () => OpenServerActivityCenter.Instance.IsActivityOpen(9), 5);
        base.Open(window);
    }
}

/// <summary>Four players attack the festival boss.</summary>
sealed class BossRebornHurtRankWinShow : WindowShow
{
    const int FestivalBoss = 14420;

    public override void Open(string window)
    {
        string[] names = ["Su Qing Meadow", "Meremaid", "Yan Luo Willow", "Mo Fan Mammoth"];
        uint[] ids = [9001, PlayerDatas.Instance.PlayerId, 9002, 9003];
        DungeonModel.Instance.UpdateBossHurtRank(new()
        {
            ObjID = Dungeons.Bosses.DemonJarDamageRankWinShow.ShowBoss(FestivalBoss),
            HurtValueList = [.. names.Select((name, i) => new HB415_tagMCBossHurtValueRankInfo.tagHurtValue
            {
                HurtType = 1, HurtID = ids[i], HurtName = name, HurtValue = (uint)(1_240_000 / (i + 1)),
            })],
        });
        base.Open(window);
    }

    public override void End() => Dungeons.Bosses.DemonJarDamageRankWinShow.HideBoss(FestivalBoss);

    /// <summary>If the festival isn't running, the ranking of other bosses has opened as well.</summary>
    public override void Ready() => WindowCenter.Instance.CloseImmediately("DemonJarDamageRankWin");
}

/// <summary>The hero has killed two bosses and claimed the reward of one.</summary>
sealed class BossFirstBloodWinShow : WindowShow
{
    public override void Open(string window)
    {
        Player.World.RunAndWait(() =>
        {
            var (world, hero) = (Player.World, Player.World.Heroes.First());
            foreach (int kind in (int[])[13017, 14001]) world.Get<BossFirstKills>().OnNpcKilled(hero, kind);
            for (byte what = 0; what < 2; what++) world.Handle(hero, new CA901_tagCGGetBossFirstKillAward { NPCID = 14001, AwardType = what });
        });
        Player.Sees(static () => BossFirstBloodModel.Instance.IsAlreadyFirstKill(14001), 5);
        base.Open(window);
    }

    public override void Ready() => Player.Play.Click(NPCConfig.Get(14001)!.charName);
}
