using Vexal.UI;

/// <summary>Damage ranking of a boss: players or teams, and players who help others.</summary>
public struct BossHurtRankInfo()
{
    public uint npcObjID;
    public List<BossHurt> bossHurtInfo = [];
    public List<AssistBossHurt> assistBossHurtInfo = [];
    public ulong hurtValueSelf;
    /// <summary>Rank from 1; 0 if the hero isn't in the ranking.</summary>
    public int hurtRankSelf;

    /// <summary>Name of the boss. Empty if he isn't near.</summary>
    public readonly string BossName => (GAMgr.Instance.GetBySID(npcObjID) as GActorNpcFight)?.NpcConfig?.charName ?? "";

    /// <param name="HurtType">1 for a player, 2 for a team.</param>
    public record struct BossHurt(string HurtName, uint HurtID, int HurtType, ulong totalHurt);
    public record struct AssistBossHurt(string playerName, uint playerID, long totalHurt);
}

public partial class DungeonModel
{
    const int Player = 1, Team = 2;
    const ulong HigherPartFactor = 100_000_000;

    BossHurtRankInfo hurtRank = new();

    /// <summary>A copy, so that callers can change its lists.</summary>
    public BossHurtRankInfo BossHurtRank =>
        hurtRank with { bossHurtInfo = [.. hurtRank.bossHurtInfo], assistBossHurtInfo = [.. hurtRank.assistBossHurtInfo] };
    /// <summary>The selected list of the window: damage or help.</summary>
    public int selectHurtModel { get; set; }
    public event Action? UpdateBossHurtRankEvent;

    public void UpdateBossHurtRank(HB415_tagMCBossHurtValueRankInfo record)
    {
        int boss = (GAMgr.Instance.GetBySID(record.ObjID) as GActorNpcFight)?.NpcConfig?.NPCID ?? 0;
        bool isRebornBoss = boss != 0 && boss == BossRebornModel.Instance.MWBossID;
        OpenIfClosed(isRebornBoss ? "BossRebornHurtRankWin" : "DemonJarDamageRankWin");

        var (heroId, team) = (Data.PlayerId, (uint)TeamModel.Instance.myTeam.teamId);
        var rank = new BossHurtRankInfo { npcObjID = record.ObjID };
        foreach (var hurtValue in record.HurtValueList ?? [])
        {
            ulong total = hurtValue.HurtValueEx * HigherPartFactor + hurtValue.HurtValue;
            rank.bossHurtInfo.Add(new(UIHelper.ServerStringTrim(hurtValue.HurtName), hurtValue.HurtID, hurtValue.HurtType, total));
            if ((hurtValue.HurtType, hurtValue.HurtID) != (Player, heroId) && (hurtValue.HurtType != Team || team == 0 || hurtValue.HurtID != team))
                continue;
            (rank.hurtRankSelf, rank.hurtValueSelf) = (rank.bossHurtInfo.Count, total);
        }
        foreach (var hurtValue in record.AssistHurtValueList ?? [])
        {
            ulong total = hurtValue.HurtValueEx * HigherPartFactor + hurtValue.HurtValue;
            rank.assistBossHurtInfo.Add(new(UIHelper.ServerStringTrim(hurtValue.PlayerName), hurtValue.PlayerID, (long)total));
            if (hurtValue.PlayerID == heroId) rank.hurtValueSelf = total;
        }
        hurtRank = rank;
        Signals.RaiseEach(UpdateBossHurtRankEvent);
    }
}
