namespace Vexal.UI;

/// <summary>Behind a door: who does how much, and a call for help.</summary>
public class SablecrestDamageRankWin : HurtRankWin
{
    DungeonRankBehaviour m_RankBehaviour;

    protected override uint Beast => GAMgr.Instance.GetAll().OfType<GActorNpcFight>()
        .FirstOrDefault(static one => SablecrestBossConfig.Has(one.NpcConfig?.NPCID ?? 0))?.ServerInstID ?? 0;

    protected override void OnPreOpen() =>
        m_RankBehaviour.Live()?.Init(DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID));
}
