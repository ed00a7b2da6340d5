namespace Vexal.UI;

/// <summary>A part of the main interface that follows the game while the interface is open.</summary>
public interface IMainInterfacePart
{
    void Init();
    void UnInit();
}

/// <summary>What the player always has before him: his hero, his quests, his skills, and what is said.</summary>
public partial class MainInterfaceWin : Window
{
    List<IMainInterfacePart> parts = [];

    protected override void BindController() => parts = Owner.AllBelow<IMainInterfacePart>(inactiveToo: true);
    protected override void OnPreOpen() { foreach (var part in parts) part.Init(); }
    protected override void OnPreClose() { foreach (var part in parts) part.UnInit(); }
}
