using Vexal.UI;

namespace Client.Tests;

sealed class RealmPropertyUpWinShow : WindowShow
{
    public override void Open(string window) => ActivateShow.RealmActivate(6);
}
