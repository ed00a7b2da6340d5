using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Events;

/// <summary>Beasts in the mood, all day long.</summary>
sealed class MultipleExpWinShow : WindowShow
{
    public override void Open(string window)
    {
        Player.World.Do(() => Player.World.Get<Campaigns>().Set(Operation.MultipleExp, 3, "12:00-13:00", "20:00-21:30"));
        Player.Sees(static () => ModelCenter.Instance.GetModel<MultipleExpModel>().IsOpen);
        WindowCenter.Instance.Open<OpenServerActivityWin>(false, 5);
    }
}
