namespace Vexal.UI;

/// <summary>Damage ranking during a sablecrest boss fight, with a button that calls for help.</summary>
public class SablecrestDamageRankWin : HurtRankWin
{
    DungeonRankBehaviour m_RankBehaviour;

    protected override uint BossInstanceId => GAMgr.Instance.GetAll().OfType<GActorNpcFight>()
        .FirstOrDefault(static one => SablecrestBossConfig.Has(one.NpcConfig?.NPCID ?? 0))?.ServerInstID ?? 0;

    protected override void OnPreOpen() =>
        m_RankBehaviour.IfAlive()?.Init(DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID));
}
