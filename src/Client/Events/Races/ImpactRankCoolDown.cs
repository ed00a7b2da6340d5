namespace Vexal.UI;

/// <summary>Label with the number of days since the server's opening.</summary>
[PublicApi] public class ImpactRankCoolDown : Component
{
    Label? Text => field ??= Owner.Get<Label>();

    protected override void OnEnabled()
    {
        TimeUtility.OnServerOpenDayRefresh += Show;
        Show();
    }

    protected override void OnDisabled() => TimeUtility.OnServerOpenDayRefresh -= Show;

    void Show() => Text.Write(Language.Get("SignIn_4", TimeUtility.OpenDay + 1));
}
