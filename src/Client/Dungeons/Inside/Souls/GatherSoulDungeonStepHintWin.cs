namespace Vexal.UI;

/// <summary>Something can still be built, but not where the hero stands.</summary>
public class GatherSoulDungeonStepHintWin : Window
{
    TreeObject m_Container;

    protected override void OnPreOpen()
    {
        GatherSoulBuildBehaviour.defendBuildRefresh += Draw;
        Draw();
    }

    protected override void OnPreClose() => GatherSoulBuildBehaviour.defendBuildRefresh -= Draw;
    void Draw() => m_Container.Active = !GatherSoulBuildBehaviour.satisfyBuild;
}
