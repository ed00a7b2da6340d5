/// <summary>A pooled model that an actor uses for a while. It always returns to the pool of the template from which it was made.</summary>
sealed class PooledModel
{
    TreeObject? m_Template, m_Model;

    internal TreeObject? Model => m_Model.IfAlive();
    internal AnimationStateMachine? Machine { get; private set; }

    /// <summary>Replaces the current model with one from the pool. Returns false if there is none; the old model is released in any case.</summary>
    internal bool UseModel(TreeObject? template)
    {
        Release();
        return template.IfAlive() is { } from && UseModel(from, GameObjectPoolManager.Instance.RequestGameObject(from));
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
        if (Model is { } model)
        {
            if (Machine.IfAlive() is { } machine) (machine[GAStaticDefine.Param_Action], machine.Enabled) = (GAStaticDefine.Act_Idle, false);
            if (m_Template.IfAlive() is { } from) GameObjectPoolManager.Instance.ReleaseGameObject(from, model); else model.Destroy();
        }
        (m_Template, m_Model, Machine) = (null, null, null);
    }

    /// <summary>Attaches the model to a point. Without a point the model is moved out of sight.</summary>
    internal void AttachTo(Transform? parent, bool isShown = true)
    {
        if (Model is not { At: var transform }) return;
        transform.SetParent(parent, false);
        (transform.LocalPosition, transform.LocalRotation) =
            (isShown && parent is not null ? default : Constants.Special_Hide_Position, Quaternion.Identity);
        transform.Scale = Vector3.One;
    }

    internal void Show(bool show) { if (Model is { } model) model.At.LocalPosition = show ? default : Constants.Special_Hide_Position; }
}
