using Vexal.UI;

/// <summary>Base of all actors that look like players, except for the hero.</summary>
public abstract partial class GActorOtherPlayer : GActorPlayerBase, IOtherSelectable
{
    const float BodyHeight = 1.2f, BodyRadius = 0.4f;

    /// <summary>Orders of the server. Null for actors that this client controls.</summary>
    protected CmdManager? m_CmdManager;

    /// <summary>Raises the events of <see cref="GA_Player"/>, which are shared by all actors that look like players.</summary>
    protected void NotifySelected(bool on) => GA_Player.RaiseSelected(ServerInstID, on);
    protected void NotifyHealth() => GA_Player.RaiseLife(ServerInstID, ActorInfo.RealHp, ActorInfo.RealMaxHp);

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnUnit()
    {
        base.OnUnit();
        m_CmdManager = null;
    }

    /// <summary>The base class updates the skills; then the server's orders continue.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        m_CmdManager?.Update();
    }

    /// <summary>Called when the server reports a skill of this actor.</summary>
    public void Cmd_0614(H0614_tagUseSkillPos cast) => EnqueueCommand<Cmd0614>(cast);

    protected void EnqueueCommand<T>(GameNetPackBasic order) where T : CmdBase, new()
    {
        if (m_CmdManager is null) return;
        var cmd = new T();
        cmd.Init(order);
        m_CmdManager.Enqueue(cmd);
    }

    /// <summary>Drops all orders that haven't started yet.</summary>
    public void ClearAllCMD() => m_CmdManager?.Clear();

    /// <summary>Copies the player's data. Level and health are at least 1.</summary>
    protected void CopyInfo(PlayerInfo info)
    {
        var actorInfo = ActorInfo;
        JobSetup = JobSetupConfig.Get(info.job);
        (actorInfo.Job, actorInfo.LV, actorInfo.titleID) = (info.job, Math.Max((ushort)1, info.level), 0);
        (actorInfo.PlayerName, actorInfo.familyName, actorInfo.familyID) = (info.name, info.FamilyName, info.FamilyID);
        actorInfo.Hp = Math.Max(1, info.hp);
        actorInfo.HpEx = 0;
        actorInfo.MaxHp = Math.Max(1, info.maxHp);
        actorInfo.MaxHpEx = 0;
        (actorInfo.SyncServerHp, actorInfo.SyncServerHpEx) = (actorInfo.Hp, 0);
    }

    /// <summary>Puts on these items. Basic equipment of the job fills the other slots.</summary>
    protected void PutOnItems(IEnumerable<int> items)
    {
        foreach (int item in items) if (item > 0) PutonEquip((uint)item);
        SwitchSuit();
    }

    /// <summary>Only the first item for each slot counts. The guard appears at once; the mount is only stored.</summary>
    protected void PutOnItems(CEquipInfo[]? items)
    {
        const int guardSlot = 14, mountSlot = 19;
        var first = (items ?? []).DistinctBy(static one => one.place).ToDictionary(static one => one.place, static one => one.id);
        PutOnItems(first.Where(static one => one.Key is 1 or 2 or 4 or 13).Select(static one => one.Value));
        ActorInfo.horseItemID = (uint)first.GetValueOrDefault(mountSlot);
        if (first.TryGetValue(guardSlot, out int guardId)) SwitchGuard((uint)guardId);
    }

    protected override void RefreshLifeBar(ulong hp) { if (Hero is { } hero && hero.SelectTarget == this) NotifyHealth(); }

    /// <summary>Makes the actor clickable, so that the player can select it.</summary>
    protected void AddClickArea() => NpcFigure.AddClickArea(this, BodyHeight, BodyRadius);

    public virtual bool CanBeSelected() => !ActorInfo.serverDie && DungeonOpenTimeConfig.CanSelectPlayers;
    public void OnClick() { if (!ActorInfo.serverDie && Hero is { } hero) hero.LockTarget = hero.SelectTarget = this; }

    public void OnSelect()
    {
        SelectionManager.Request(CanAtked() ? SelectionManager.E_Type.Red : SelectionManager.E_Type.Green, this, 1);
        NotifySelected(true);
    }

    public void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Green);
        SelectionManager.Release(SelectionManager.E_Type.Red);
        NotifySelected(false);
    }

    /// <summary>Position in front of the actor at the skill's range, or at the first wall.</summary>
    protected Vector3 GetPositionAhead(SkillConfig row)
    {
        var goal = Pos + Forward * (row.AtkDist * 0.5f);
        if (WalkRay.IsBlocked(Pos with { Y = 0 }, goal with { Y = 0 }, out var edge)) goal = edge;
        return goal with { Y = Pos.Y };
    }

    int m_ComAtkIndex;
    /// <summary>Returns the next common attack. After the last one it starts again.</summary>
    protected Skill? GetNextCommonSkill()
    {
        if (JobSetup?.ComAtkIdList is not { Length: > 0 } chain) return null;
        if (m_ComAtkIndex >= chain.Length) m_ComAtkIndex = 0;
        return SkillMgr.Get(chain[m_ComAtkIndex++]);
    }
}
