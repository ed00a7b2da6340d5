/// <summary>Runs the script of a monster: one step after another, at most one per frame.</summary>
public partial class ProcessManager
{
    const string SoProcessNode_Suffix = "SoProcessNode_";

    readonly Queue<ProcessNode> m_NodeQueue = [];

    /// <summary>The step that is running.</summary>
    public ProcessNode? Current { get; set; }

    /// <summary>Most monsters have no script.</summary>
    public void Load(GA_NpcClientFightNorm npc)
    {
        m_NodeQueue.Clear();
        Current = null;
        var name = $"{SoProcessNode_Suffix}{npc.NpcConfig?.NPCID}";
        if (!AssetBundleUtility.Instance.ContainsAsset(ScriptableObjectLoader.bundleName, name)
            || AssetPacks.Load<SoProcessNode>(ScriptableObjectLoader.bundleName, name) is not { } script) return;
        foreach (var step in script.nodeList) if (CreateStep(step.nodeType, npc, step.param) is { } node) m_NodeQueue.Enqueue(node);
    }

    static ProcessNode? CreateStep(ProcessNode.E_ProcessType kind, GA_NpcClientFightNorm npc, int param) => kind switch
    {
        ProcessNode.E_ProcessType.CommonAttack => new PN_CommonAttack(npc, param),
        ProcessNode.E_ProcessType.CastSkill => new PN_CastSkill(npc, param),
        ProcessNode.E_ProcessType.AutoAI => new PN_AutoAI(npc, param),
        ProcessNode.E_ProcessType.Die => new PN_Die(npc, param),
        ProcessNode.E_ProcessType.BeAttackCount => new PN_BeAttackCount(npc, param),
        ProcessNode.E_ProcessType.AttackCount => new PN_AttackCount(npc, param),
        ProcessNode.E_ProcessType.HpPer => new PN_HpPer(npc, param),
        ProcessNode.E_ProcessType.LockHp => new PN_LockHp(npc, param),
        ProcessNode.E_ProcessType.OpenDialog => new PN_OpenDialog(npc, param),
        ProcessNode.E_ProcessType.ShowMotion => new PN_ShowMotion(npc, param),
        ProcessNode.E_ProcessType.WaitTime => new PN_WaitTime(npc, param),
        ProcessNode.E_ProcessType.StopAI => new PN_StopAI(npc, param),
        ProcessNode.E_ProcessType.PlayEffect => new PN_PlayEffect(npc, param),
        ProcessNode.E_ProcessType.StopEffect => new PN_StopEffect(npc, param),
        ProcessNode.E_ProcessType.StartPlayerAI => new PN_StartPlayerAI(npc, param),
        ProcessNode.E_ProcessType.ShowSkillTip => new PN_ShowSkillTip(npc, param),
        ProcessNode.E_ProcessType.DieNoFall => new PN_DieNoFall(npc, param),
        ProcessNode.E_ProcessType.FallAndRelease => new PN_FallAndRelease(npc, param),
        ProcessNode.E_ProcessType.ChangeHitSound => new PN_ChangeHitSound(npc, param),
        _ => null,
    };

    public void Update()
    {
        if (!m_NodeQueue.TryPeek(out var step)) return;
        if (step != Current)
        {
            Current = step;
            step.Init();
        }
        step.Update();
        // The step may have removed the monster together with its script.
        if (Current != step || !step.IsOver()) return;
        step.UnInit();
        if (m_NodeQueue.Count > 0) m_NodeQueue.Dequeue();
    }

    /// <summary>Only a step that has been started needs to be ended.</summary>
    public void UnLoad()
    {
        var running = m_NodeQueue.TryPeek(out var step) && step == Current ? step : null;
        Current = null;
        m_NodeQueue.Clear();
        running?.UnInit();
    }
}
