namespace Vexal.UI;

/// <summary>Hides its object in dungeons, where there is no space for the buttons of features.</summary>
public class HiddenInDungeons : Component, IMainInterfacePart
{
    public void Init() => Owner.Active = MainInterfaceWin.IsOutside;
    public void UnInit() { }
}
