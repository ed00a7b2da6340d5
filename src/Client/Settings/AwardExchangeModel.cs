namespace Vexal.UI;

/// <summary>Items that the last gift code has brought.</summary>
public class AwardExchangeModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    /// <summary>Mails that arrive during the login are old ones, so they are ignored.</summary>
    bool isLogin = true;

    public IReadOnlyList<MailItemModel> getItems { get; private set; } = [];

    public void OnBeforePlayerDataInitialize() => isLogin = true;
    public void OnPlayerLoginOk() => isLogin = false;

    public void SetAwardExchangeModel(IReadOnlyList<MailItemModel>? items)
    {
        getItems = [];
        if (items is not { Count: > 0 } || isLogin) return;
        getItems = items;
        if (!WindowCenter.Instance.IsOpen<ExchangeGetItemWin>()) WindowCenter.Instance.Open<ExchangeGetItemWin>();
    }
}
