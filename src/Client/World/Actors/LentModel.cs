/// <summary>A model that an actor has on loan from the pool. It goes back to the template that it came from, whatever its bearer is by then.</summary>
sealed class LentModel
{
    TreeObject? m_Template, m_Model;

    internal TreeObject? Model => m_Model.Live();
    internal MotionMachine? Machine { get; private set; }

    /// <summary>In place of the one before. False when there is none to be had; the one before is gone all the same.</summary>
    internal bool Take(TreeObject? template)
    {
        GiveBack();
        return template.Live() is { } from && Take(from, GameObjectPoolManager.Instance.RequestGameObject(from));
    }

    internal bool Take(TreeObject template, TreeObject? model)
    {
        GiveBack();
        (m_Template, m_Model) = (template, model);
        Machine = Model?.Below<MotionMachine>(true);
        if (Machine is { } machine) machine.Enabled = true;
        return Model is not null;
    }

    /// <summary>A model whose map has ended is gone with its template.</summary>
    internal void GiveBack()
    {
        if (Model is { } back)
        {
            if (Machine.Live() is { } machine) (machine[GAStaticDefine.Param_Action], machine.Enabled) = (GAStaticDefine.Act_Idle, false);
            if (m_Template.Live() is { } from) GameObjectPoolManager.Instance.ReleaseGameObject(from, back); else back.Destroy();
        }
        (m_Template, m_Model, Machine) = (null, null, null);
    }

    /// <summary>Upright in the middle of that place; without one it waits out of sight.</summary>
    internal void Hang(Placement? parent, bool shown = true)
    {
        if (Model is not { At: var place }) return;
        place.SetParent(parent, false);
        (place.LocalPosition, place.LocalRotation) = (shown && parent is not null ? default : Constants.Special_Hide_Position, Quaternion.Identity);
        place.Scale = Vector3.One;
    }

    internal void Show(bool show) { if (Model is { } model) model.At.LocalPosition = show ? default : Constants.Special_Hide_Position; }
}
