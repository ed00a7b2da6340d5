// Polymorph: a spell gives the actor the model of an NPC for a while.
public abstract partial class GActorFight
{
    readonly PooledModel m_PolymorphModel = new();

    /// <summary>True while the actor has the model of an NPC.</summary>
    public bool IsPolyMorph { get; protected set; }

    /// <summary>Gives the actor the model of an NPC, or its own model again.</summary>
    public virtual void Polymorph(bool doOrNo, int npcID)
    {
        IsPolyMorph = doOrNo;
        if (doOrNo) ShowPolymorphModel(npcID); else RestoreOwnModel();
    }

    void ShowPolymorphModel(int npcID)
    {
        const InstanceResourcesLoader.Default defaultModel = InstanceResourcesLoader.Default.FightNpc;
        if (NPCConfig.Get(npcID) is not { } npc) return;
        var npcTemplate = InstanceResourcesLoader.LoadNpc(npcID);
        if ((npcTemplate ?? InstanceResourcesLoader.Load(defaultModel)) is not { } template
            || !NpcFigure.AttachModel(m_PolymorphModel, this, npc, template, npcTemplate is null, defaultModel)) return;
        ReplaceOwnModel();
        InterruptSkills();
    }

    /// <summary>Shows the NPC's model instead of the actor's own. Also called after the own model has changed or has been shown again.</summary>
    private protected void ReplaceOwnModel()
    {
        if (m_PolymorphModel.Model is null) return;
        ChangeBinderToRoot();
        if (Body is { } body) body.At.LocalPosition = Constants.Special_Hide_Position;
        m_PolymorphModel.Show(ShowOrHide);
        if (Animator is { } machine && machine != m_PolymorphModel.Machine) machine.Enabled = false;
        SetAnimator(m_PolymorphModel.Machine);
    }

    public override void ShowOrHideModel(bool show)
    {
        base.ShowOrHideModel(show);
        ReplaceOwnModel();
    }

    void RestoreOwnModel()
    {
        if (m_PolymorphModel.Model is null) return;
        m_PolymorphModel.Release();
        if (Body is not { } body) return;
        body.At.LocalPosition = ShowOrHide ? default : Constants.Special_Hide_Position;
        ChangeBinderToClothes();
        SetAnimator(body.FindBelow<AnimationStateMachine>(true));
        if (Animator is { } machine) machine.Enabled = true;
        InterruptSkills();
    }
}
