namespace Vexal.UI;

/// <summary>Celebrates whoever has joined the hero, or has learned something.</summary>
public class RidingAndPetActivationWin : Window
{
}
