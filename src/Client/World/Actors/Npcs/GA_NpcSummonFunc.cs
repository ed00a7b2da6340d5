/// <summary>An NPC to talk to that a player has summoned. It shows that player's name, and quests never hide it.</summary>
public partial class GA_NpcSummonFunc : GA_NpcFunc
{
    const float Height = 1.2f, ClickRadius = 0.5f;

    private protected override void InitFromRecord(GameNetPackBasic? package)
    {
        if (package is not H0408_tagPlayerSummonNPCAppear record)
        {
            DebugEx.LogErrorFormat("Npc 执行初始化时, 传入的包错误...{0}", package?.GetType().Name);
            return;
        }
        if (NpcConfig is not { } npc) return;
        TurnToTableDirection(npc.NPCID);
        ActorInfo.PlayerName = GAMgr.Instance.GetBySID(record.PlayerID)?.ActorInfo.PlayerName ?? npc.charName;
        NpcFigure.AddClickArea(this, Height, ClickRadius);
    }

    /// <summary>Clicks are ignored while the hero meditates.</summary>
    public override void OnClick() { if (Hero?.IsDaZuo() == false) base.OnClick(); }
}
