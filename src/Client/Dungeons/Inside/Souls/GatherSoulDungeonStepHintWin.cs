namespace Vexal.UI;

/// <summary>Tells the player to go to a build point. It is shown while defenders can be built and the hero isn't at such a point.</summary>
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
