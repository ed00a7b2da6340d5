/// <summary>A pooled model that an actor uses for a while. It always returns to the pool of the template from which it was made.</summary>
sealed class PooledModel
{
    TreeObject? m_Template, m_Model;

    internal TreeObject? Model => m_Model.OrNullIfDestroyed();
    internal AnimationStateMachine? Machine { get; private set; }

    /// <summary>Replaces the current model with one from the pool. Returns false if there is none; the old model is released in any case.</summary>
    internal bool UseModel(TreeObject? template)
    {
        Release();
        return template.OrNullIfDestroyed() is { } from && UseModel(from, GameObjectPoolManager.Instance.RequestGameObject(from));
    }

    internal bool UseModel(TreeObject template, TreeObject? model)
    {
        Release();
        (m_Template, m_Model) = (template, model);
        Machine = Model?.FindBelow<AnimationStateMachine>(true);
        if (Machine is { } machine) machine.Enabled = true;
        return Model is not null;
    }

    /// <summary>Returns the model to the pool. If the model was destroyed with its map, there is nothing to return.</summary>
    internal void Release()
    {
        if (Model is { } back)
        {
            if (Machine.OrNullIfDestroyed() is { } machine) (machine[GAStaticDefine.Param_Action], machine.Enabled) = (GAStaticDefine.Act_Idle, false);
            if (m_Template.OrNullIfDestroyed() is { } from) GameObjectPoolManager.Instance.ReleaseGameObject(from, back); else back.Destroy();
        }
        (m_Template, m_Model, Machine) = (null, null, null);
    }

    /// <summary>Attaches the model to a point. Without a point the model is moved out of sight.</summary>
    internal void AttachTo(Transform? parent, bool shown = true)
    {
        if (Model is not { At: var place }) return;
        place.SetParent(parent, false);
        (place.LocalPosition, place.LocalRotation) = (shown && parent is not null ? default : Constants.Special_Hide_Position, Quaternion.Identity);
        place.Scale = Vector3.One;
    }

    internal void Show(bool show) { if (Model is { } model) model.At.LocalPosition = show ? default : Constants.Special_Hide_Position; }
}
